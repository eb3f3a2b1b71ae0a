import { CircleCheck } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { t, type TextKey, translate } from '#/ui/texts';

import type { Feature } from './plan';
import type { SubscriptionPackage } from './subscription-package';

const names: Record<Feature, TextKey> = {
  booking: 'plan_bookings',
  category: "subcategory's_subscription",
  bidding: 'plan_bidding',
  chat: 'plan_chat',
  review: 'plan_reviews',
  service_request: 'plan_service_request',
  advertisement: 'plan_advertisements',
  'reports_&_analytics': 'plan_reports',
};
const isKnown = (feature: string): feature is Feature => Object.hasOwn(names, feature);

const nameOf = (feature: string) => (isKnown(feature) ? t(names[feature]) : translate(feature));

type Allowance = Pick<SubscriptionPackage, 'featureList' | 'featureLimit'>;

/** Returns the limit of a feature. Any value but a number means "unlimited". */
const limitIn = ({ featureLimit }: Allowance, feature: 'booking' | 'category') =>
  Number(featureLimit?.[feature]) || Infinity;

/**
 * Returns the features that the provider has `now` and would lose with `plan`. Without `now`, the provider
 * pays a commission and has all features.
 */
export function missingIn(plan: Allowance, now: Allowance = {}) {
  const { featureList: offered = [] } = plan;
  const { featureList: known = Object.keys(names) } = now;
  const fewer = (['booking', 'category'] as const).filter(
    (feature) => offered.includes(feature) && limitIn(plan, feature) < limitIn(now, feature),
  );
  return [
    ...known.filter((feature) => !offered.includes(feature)).map(nameOf),
    ...fewer.map((feature) =>
      t('more_than_pieces', { count: limitIn(plan, feature), name: nameOf(feature) }),
    ),
  ];
}

interface Props {
  features: readonly string[] | undefined;
  /** Limits for bookings and sub-categories: a number as text, or "unlimited". */
  limits: { readonly booking?: string | undefined; readonly category?: string | undefined } | undefined;
  /** Numbers of bookings and sub-categories that the provider can still add. */
  left?: { readonly booking?: number | undefined; readonly category?: number | undefined } | undefined;
}

export const PlanFeatures = observer(function PlanFeatures({ features = [], limits = {}, left = {} }: Props) {
  return (
    <ul className="flex flex-col gap-2">
      {features.map((feature) => {
        const isLimited = feature === 'booking' || feature === 'category';
        const limit = isLimited ? Number(limits[feature] || Number.NaN) : 0;
        const remaining = isLimited && Number.isInteger(limit) ? left[feature] : undefined;
        return (
          <li key={feature} className="flex gap-2.5">
            <CircleCheck size={20} className="text-accent mt-0.5 shrink-0" aria-hidden />
            <span>
              {isLimited && `${Number.isInteger(limit) ? t('pieces', { count: limit }) : t('unlimited')} `}
              {nameOf(feature)}
              {remaining !== undefined && (
                <span className="text-hint text-small"> ({t('plan_left', { count: remaining })})</span>
              )}
            </span>
          </li>
        );
      })}
    </ul>
  );
});
