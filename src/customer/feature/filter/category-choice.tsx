/*
 * Offers the categories as check boxes for a filter. The caller owns the selection: each tick
 * hands it a new array, so with `a` and `b` chosen, ticking `c` gives `a, b, c` and clearing `a`
 * gives `b`.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { CategoryController } from '#/customer/feature/category/category-controller';
import { CheckBox } from '#/ui/fields/check-box';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

interface CategoryChoiceProps {
  chosen: readonly string[];
  onChange: (ids: readonly string[]) => void;
}

export const CategoryChoice = observer(function CategoryChoice({ chosen, onChange }: CategoryChoiceProps) {
  const categories = find(CategoryController);
  // `void` keeps the promise from becoming the effect's return value, which React would take for a
  // clean-up function.
  useEffect(() => void categories.getCategoryList(), [categories]);
  const { value: list = [] } = categories.categoryList;
  // Also covers a list that hasn't loaded. In a `FilterPanel`, the wrapper then stays empty and is
  // hidden.
  if (list.length === 0) return null;
  return (
    <fieldset>
      <legend className="text-default mb-1.5 font-medium">{t('categories')}</legend>
      <div className="grid grid-cols-2 gap-x-4">
        {list.map(({ id = '', name }) => (
          <CheckBox
            key={id}
            checked={chosen.includes(id)}
            onChange={(isOn) => onChange(isOn ? [...chosen, id] : chosen.filter((other) => other !== id))}
          >
            {name}
          </CheckBox>
        ))}
      </div>
    </fieldset>
  );
});
