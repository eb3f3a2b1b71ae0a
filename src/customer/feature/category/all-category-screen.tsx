/*
 * Shows the shared list of categories in a wide grid, loading it when the page opens and again on
 * refresh.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import { CategoryController } from './category-controller';
import { CategoryGrid } from './category-grid';
import { categoryPage } from './home-category-grid';

export default observer(function AllCategoryScreen() {
  const categories = find(CategoryController);
  // Without `reload` this sends nothing if the list is already there or on its way. `void` keeps
  // the promise from being returned to React, which expects a cleanup function or nothing.
  useEffect(() => void categories.getCategoryList(), [categories]);
  return (
    <Screen title={t('all_categories')} width={1200} onRefresh={() => categories.getCategoryList(true)}>
      <CategoryGrid
        list={categories.categoryList}
        to={categoryPage}
        columns="tablet:grid-cols-5 desktop:grid-cols-8"
      />
    </Screen>
  );
});
