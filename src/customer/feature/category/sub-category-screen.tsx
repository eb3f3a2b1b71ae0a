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

/** What a campaign's category is made of. */
export default observer(function SubCategoryScreen({
  categoryName,
  categorySlug = '',
}: SubCategoryScreenProps) {
  const categories = find(CategoryController);
  // A link and a reload bring only the slug.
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
