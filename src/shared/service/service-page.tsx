/*
 * Lays out the page of a service: a head, and below it a set of tabs. `ServicePage` draws just the
 * frame and takes both from its caller, who can fill the tabs with the views for description,
 * questions and reviews. Those views share the padding in `tabSpace`, while the tabs and the
 * loading placeholder share the box in `views`.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { Html } from '#/shared/html/html';
import { RatingSummary } from '#/shared/review/rating-summary';
import type { ReviewList } from '#/shared/review/review-list';
import { Expandable } from '#/ui/lists/expandable';
import { Skeleton } from '#/ui/status/skeleton';
import { TabPages } from '#/ui/tabs/tab-pages';
import { t } from '#/ui/texts';

import type { Faqs, Service } from './service-model';

/**
 * From tablet width the box is 545px high and clips what exceeds it. `flex-none` is for the
 * placeholder, whose `flex-1` would otherwise override that height in a flex column.
 */
const views =
  'bg-card tablet:mt-4 mt-3 tablet:h-[545px] tablet:flex-none tablet:rounded-xl tablet:overflow-hidden';
export const tabSpace = 'tablet:p-6 p-4';

interface ServicePageProps {
  /** Header with the name and price of the service. */
  head: ReactNode;
  tabs: readonly { value: string; label: string; view: ReactNode }[];
}

export const ServicePage = observer(function ServicePage({ head, tabs }: ServicePageProps) {
  return (
    <>
      {head}
      <TabPages label={t('service_details')} className={views} pages={tabs} />
    </>
  );
});

export const ServiceOverview = ({ service: { description = '' } }: { service: Service }) => (
  <Html className={tabSpace}>{description}</Html>
);

/**
 * An entry without an id uses its question as key, so such questions have to differ.
 * `whitespace-pre-line` keeps the line breaks of an answer, which is shown as plain text and not
 * as HTML.
 */
export const ServiceFaqs = ({ faqs }: { faqs: readonly Faqs[] }) => (
  <div className={`divide-line divide-y ${tabSpace}`}>
    {faqs.map(({ id, question, answer }) => (
      <Expandable key={id ?? question} sign="plus" title={question}>
        <p className="text-hint ps-8 whitespace-pre-line">{answer}</p>
      </Expandable>
    ))}
  </div>
);

interface ServiceReviewsProps {
  reviews: ReviewList;
  children: ReactNode;
}

/**
 * The summary and its dividing line appear only if `reviews.isRated`. `children` are drawn in
 * either case, so a note for an empty list is up to the caller.
 */
export const ServiceReviews = observer(function ServiceReviews({ reviews, children }: ServiceReviewsProps) {
  return (
    <div className={`flex flex-1 flex-col ${tabSpace}`}>
      {reviews.isRated && (
        <div className="border-line mb-6 border-b pb-6">
          <RatingSummary rating={reviews.rating} />
        </div>
      )}
      {children}
    </div>
  );
});

/**
 * The head comes from the caller here too. The two bars stand for tab labels, however many tabs
 * the page will have.
 */
export const ServiceDetailsShimmer = ({ head }: { head: ReactNode }) => (
  <>
    {head}
    <div className={`flex-1 ${views}`}>
      <div className="border-line flex gap-8 border-b px-4 py-3">
        <Skeleton className="h-5 flex-1" />
        <Skeleton className="h-5 flex-1" />
      </div>
      <div className={`flex flex-col gap-3 ${tabSpace}`}>
        <Skeleton />
        <Skeleton />
        <Skeleton className="h-4 w-3/4" />
      </div>
    </div>
  </>
);
