/*
 * Draws the sub-categories of one category as a list of cards, from which a provider opens a
 * sub-category's services or asks to offer them. The view tells a shared catalogue controller to
 * load the category and draws what that controller holds for the same id. As an observer, it is
 * drawn again when that data changes. A card takes its texts from its model, but looks up the
 * tutorial and subscription controllers itself.
 */
import { observer } from 'mobx-react-lite';
import { useId } from 'react';

import { inOneLine } from '#/platform/plain-text';
import { PvTutorialController } from '#/provider/feature/profile/pv-tutorial-controller';
import { PvBusinessSubscriptionController } from '#/provider/feature/subscription/pv-business-subscription-controller';
import { pages } from '#/provider/pages';
import { NoDataScreen } from '#/shared/images/no-data';
import { useFresh } from '#/shared/news/use-fresh';
import { Button } from '#/ui/button';
import { MoreList } from '#/ui/lists/more-list';
import { PageLink } from '#/ui/page-link';
import { Picture } from '#/ui/pictures/picture';
import { find } from '#/ui/registry';
import { Showcase } from '#/ui/showcase';
import { Skeleton, Skeletons, TextSkeleton } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { askToOffer } from './ask-to-offer';
import { offeredIn, type ServiceSubCategoryModel } from './catalogue-models';
import { PvServiceCategoryController } from './pv-service-category-controller';

interface SubCategoryViewProps {
  categoryId: string;
  /**
   * Allows the hint on the first card. Cards with an index above 0 get false whatever this says,
   * so one list never shows the hint twice.
   */
  showTutorial: boolean;
}

export const SubCategoryView = observer(function SubCategoryView({
  categoryId,
  showTutorial,
}: SubCategoryViewProps) {
  const catalogue = find(PvServiceCategoryController);
  // Nothing is returned to the view here. The result is read below through subCategoryList with
  // the same id, so both calls must use the same category.
  useFresh(() => catalogue.getSubCategoryList(categoryId), []);
  return (
    <MoreList
      list={catalogue.subCategoryList(categoryId)}
      columns={layout.isPhone ? 1 : 2}
      keyOf={({ id = '' }) => id}
      row={(subCategory, index) => (
        <SubCategoryCard subCategory={subCategory} showTutorial={showTutorial && index === 0} />
      )}
      placeholder={<SubCategoryShimmer />}
      empty={<NoDataScreen type="service" text="no_sub_category_found" />}
    />
  );
});

interface SubCategoryProps {
  subCategory: ServiceSubCategoryModel;
  /**
   * Not enough on its own: the hint also needs the tutorial controller to count
   * 'service_subscription' as new.
   */
  showTutorial: boolean;
}

const SubCategoryCard = observer(function SubCategoryCard({ subCategory, showTutorial }: SubCategoryProps) {
  // Missing ids and descriptions become empty texts. A missing isSubscribed stays undefined and
  // counts as not subscribed, so the button is enabled and offers to add the service.
  const { id = '', parentId = '', name, imageFullPath, description = '', isSubscribed } = subCategory;
  const tutorial = find(PvTutorialController);
  // Unique for each card, because several cards are on the page at once. Their buttons share the
  // same words, and this id ties a button to its own heading.
  const title = useId();
  const subscribe = () => {
    // Despite its name, this call also decides: if it returns false, the click ends here and
    // nothing is asked.
    if (!find(PvBusinessSubscriptionController).openTrialEndBottomSheet()) return;
    void askToOffer({ subCategoryId: id, categoryId: parentId, name });
  };
  // Made once and placed in one of two spots below, bare or inside the Showcase, so that both look
  // and act alike.
  const button = (
    <Button
      small
      about={title}
      disabled={isSubscribed}
      look={isSubscribed ? 'soft' : 'filled'}
      onClick={subscribe}
    >
      {t(isSubscribed ? 'already_subscribed' : 'add_to_my_services')}
    </Button>
  );
  // The span around the button is positioned with z-index 1, which keeps it above the title link
  // and its card-cover class.
  return (
    <article className="card card-link flex h-full flex-col p-3">
      <div className="mb-3 flex gap-3">
        <Picture src={imageFullPath} alt="" className="size-17.5 rounded-lg" />
        <div className="min-w-0 flex-1">
          <h2 id={title} className="line-clamp-2 leading-[1.4] font-medium">
            <PageLink
              to={pages.services({ id, categoryId: parentId, name, fromPage: 'category' })}
              className="card-cover"
            >
              {name}
            </PageLink>
          </h2>
          <p className="text-hint text-small line-clamp-3">{inOneLine(description)}</p>
        </div>
      </div>
      <div className="border-line mt-auto flex items-center justify-between gap-2 border-t pt-3">
        <span className="text-small text-hint">
          {t('so_many_services', { count: offeredIn(subCategory) })}
        </span>
        <span className="relative z-1 flex">
          {showTutorial && tutorial.isNew('service_subscription') ? (
            <Showcase
              text={t('you_can_subscribe_to_your_preferred_service')}
              onSeen={() => void tutorial.updateTutorial('service_subscription')}
            >
              {button}
            </Showcase>
          ) : (
            button
          )}
        </span>
      </div>
    </article>
  );
});

/**
 * Repeats the card's padding, picture size and dividing line, so that little moves when real cards
 * take its place.
 */
export const SubCategoryShimmer = () => (
  <Skeletons count={6} className="tablet:grid-cols-2 grid gap-3">
    <div className="card p-3">
      <div className="mb-3 flex gap-3">
        <Skeleton className="size-17.5 rounded-lg" />
        <div className="flex-1">
          <TextSkeleton className="w-3/4" />
          <TextSkeleton className="text-small" />
          <TextSkeleton className="text-small w-1/2" />
        </div>
      </div>
      <div className="border-line flex items-center justify-between border-t pt-3">
        <TextSkeleton className="text-small w-16" />
        <Skeleton className="h-9 w-20 rounded-lg" />
      </div>
    </div>
  </Skeletons>
);
