import { observer } from 'mobx-react-lite';

import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import { SubCategoryView } from './sub-category-view';

interface SubCategoryScreenProps {
  categoryName?: string;
  categorySlug?: string;
}

/** What a campaign's category is made of. */
export default observer(function SubCategoryScreen({
  categoryName = t('sub_categories'),
  categorySlug = '',
}: SubCategoryScreenProps) {
  return (
    <Screen title={categoryName} cards width={720}>
      <SubCategoryView slug={categorySlug} />
    </Screen>
  );
});
