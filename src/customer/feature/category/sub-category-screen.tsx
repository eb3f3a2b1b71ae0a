import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import { CategoryController } from './category-controller';
import { SubCategoryView } from './sub-category-view';

interface SubCategoryScreenProps {
  categoryName?: string;
  categorySlug?: string;
}

/** Page of a category's sub-categories, opened from a campaign or a banner. */
export default observer(function SubCategoryScreen({
  categoryName,
  categorySlug = '',
}: SubCategoryScreenProps) {
  const categories = find(CategoryController);
  // After a reload or from a link only the slug is known, so load the categories to get the name.
  useEffect(() => {
    if (!categoryName) void categories.getCategoryList();
  }, [categories, categoryName]);
  const category = categories.categoryList.value?.find(({ slug }) => slug === categorySlug);
  return (
    <Screen title={categoryName ?? category?.name ?? t('sub_categories')} cards width={720}>
      <SubCategoryView slug={categorySlug} />
    </Screen>
  );
});
