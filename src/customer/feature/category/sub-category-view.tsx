/*
 * Requests the sub-categories of the given slug and lists them as rows that open their services.
 * The request and the list shown both go by the same slug, so a change of slug moves to the other
 * category's own `Load`.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { pages } from '#/customer/pages';
import { inOneLine } from '#/platform/plain-text';
import { Loaded } from '#/shared/api/loaded';
import { NoDataScreen } from '#/shared/images/no-data';
import { Row, Rows, RowSkeletons } from '#/ui/lists/rows';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { CategoryController } from './category-controller';

/** Rows of a category's sub-categories, each leading to its services. */
export const SubCategoryView = observer(function SubCategoryView({ slug }: { slug: string }) {
  const categories = find(CategoryController);
  // This asks again each time the view is mounted, even if the list is already there, because
  // `getSubCategoryList` has no check for that.
  useEffect(() => void categories.getSubCategoryList(slug), [categories, slug]);
  // A missing `servicesCount` leaves the row without a value, while a count of 0 is still written
  // out. An empty list gets its own notice.
  return (
    <Loaded
      load={categories.subCategoryList(slug)}
      placeholder={<RowSkeletons withNote textOnly count={6} />}
    >
      {(list) =>
        list.length > 0 ? (
          <Rows>
            {list.map(({ id, slug = '', name, description = '', servicesCount }) => (
              <Row
                key={id}
                title={name}
                note={inOneLine(description)}
                value={
                  servicesCount === undefined ? undefined : t('so_many_services', { count: servicesCount })
                }
                to={pages.services({ fromPage: slug })}
              />
            ))}
          </Rows>
        ) : (
          <NoDataScreen type="service" text="no_subcategory_found" />
        )
      }
    </Loaded>
  );
});
