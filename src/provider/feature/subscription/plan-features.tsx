import { CircleCheck } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { digits, t, type TextKey, translate } from '#/ui/texts';

import type { Feature } from './plan';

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

interface Props {
  features: readonly string[] | undefined;
  /** How much of some of them: a number, or "unlimited". */
  limits: { readonly booking?: string | undefined; readonly category?: string | undefined } | undefined;
  /** What is still to be had of it. */
  left?: { readonly booking?: number | undefined; readonly category?: number | undefined } | undefined;
}

/** What a plan allows, line by line. */
export const PlanFeatures = observer(function PlanFeatures({ features = [], limits = {}, left = {} }: Props) {
  return (
    <ul className="flex flex-col gap-2">
      {features.map((feature) => {
        const isLimited = feature === 'booking' || feature === 'category';
        const limit = isLimited ? Number(limits[feature] || Number.NaN) : 0;
        const name = isKnown(feature) ? t(names[feature]) : translate(feature);
        const remaining = isLimited && Number.isInteger(limit) ? left[feature] : undefined;
        return (
          <li key={feature} className="flex gap-2.5">
            <CircleCheck size={20} className="text-accent mt-0.5 shrink-0" aria-hidden />
            <span>
              {isLimited &&
                `${Number.isInteger(limit) ? t('pieces', { count: digits(limit) }) : t('unlimited')} `}
              {name}
              {remaining !== undefined && (
                <span className="text-hint text-small">
                  {' '}
                  ({t('plan_left', { count: digits(remaining) })})
                </span>
              )}
            </span>
          </li>
        );
      })}
    </ul>
  );
});
