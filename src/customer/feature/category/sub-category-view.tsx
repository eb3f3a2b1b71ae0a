import { ChevronRight } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { pages } from '#/customer/pages';
import { plainText } from '#/platform/plain-text';
import { Loaded } from '#/shared/api/loaded';
import { NoDataScreen } from '#/shared/images/no-data-screen';
import type { CategoryModel } from '#/shared/service/category-model';
import { PageLink } from '#/ui/page-link';
import { find } from '#/ui/registry';
import { Skeleton, Skeletons } from '#/ui/skeleton';
import { digits, t } from '#/ui/texts';

import { CategoryController } from './category-controller';

/** What a category is made of; each row leads to its services. */
export const SubCategoryView = observer(function SubCategoryView({ slug }: { slug: string }) {
  const categories = find(CategoryController);
  useEffect(() => void categories.getSubCategoryList(slug), [categories, slug]);
  return (
    <Loaded
      load={categories.subCategoryList(slug)}
      placeholder={
        <Skeletons count={6} className="card divide-line divide-y">
          <div className="flex flex-col gap-2.5 p-4">
            <Skeleton className="h-4 w-40" />
            <Skeleton className="h-3 w-20" />
          </div>
        </Skeletons>
      }
    >
      {(list) =>
        list.length > 0 ? (
          <ul className="card divide-line divide-y overflow-hidden">
            {list.map((category) => (
              <SubCategoryWidget key={category.id} category={category} />
            ))}
          </ul>
        ) : (
          <NoDataScreen type="service" text="no_subcategory_found" />
        )
      }
    </Loaded>
  );
});

const SubCategoryWidget = observer(function SubCategoryWidget({
  category: { slug = '', name, description = '', servicesCount },
}: {
  category: CategoryModel;
}) {
  const text = plainText(description).replace(/\s+/g, ' ');
  return (
    <li>
      <PageLink
        to={pages.services({ fromPage: slug })}
        className="hover:bg-hover flex items-center gap-3 p-4"
      >
        <span className="min-w-0 flex-1">
          <span className="block font-medium wrap-anywhere">{name}</span>
          {text && <span className="text-hint text-small mt-0.5 line-clamp-3">{text}</span>}
          {servicesCount !== undefined && (
            <span className="text-hint text-small mt-0.5 block">
              {digits(servicesCount)} {t('services')}
            </span>
          )}
        </span>
        <ChevronRight size={18} aria-hidden className="text-hint/60 shrink-0" />
      </PageLink>
    </li>
  );
});
