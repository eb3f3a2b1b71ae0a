/*
 * Shows four totals from the controller's top cards as buttons, each with an action that opens the
 * matching page. The cards are present even before the dashboard has loaded, because missing
 * figures have fallbacks.
 */
import { observer } from 'mobx-react-lite';

import { openRequests } from '#/provider/feature/requests/open-requests';
import { PvBusinessSubscriptionController } from '#/provider/feature/subscription/pv-business-subscription-controller';
import { pages } from '#/provider/pages';
import { PriceConverter } from '#/shared/money/price-converter';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { digits, t } from '#/ui/texts';

import { PvDashboardController } from './pv-dashboard-controller';

/** Totals of the business, each with a link to its details. */
export const FigureCards = observer(function FigureCards() {
  const { topCards = {} } = find(PvDashboardController);
  // The three counts fall back to 0, while the earnings go to the converter as they are, possibly
  // undefined.
  const { totalEarning, totalBookingServed = 0, totalSubscribedServices = 0, totalServiceMan = 0 } = topCards;
  const { plan } = find(PvBusinessSubscriptionController);
  // The plan decides where the earnings lead: to the business report if it includes reports,
  // otherwise to the plain earnings page.
  const income = plan.allows('reports_&_analytics') ? pages.businessReport({}) : pages.earnings({});
  // Each entry holds the figure, its label and its action, in that order. The constant assertion
  // keeps them as tuples, so that taking them apart gives each part its own type. The labels also
  // serve as React keys, so they must differ from each other.
  const figures = [
    [PriceConverter.exactly(totalEarning), t('total_earning'), () => navigator.to(income)],
    [digits(totalBookingServed), t('total_booking_served'), () => openRequests('completed')],
    [
      digits(totalSubscribedServices),
      t('total_subscribed_services'),
      () => navigator.to(pages.mySubscription({})),
    ],
    [digits(totalServiceMan), t('total_service_man'), () => navigator.to(pages.servicemen({}))],
  ] as const;
  return (
    <ul className="tablet:grid-cols-4 grid grid-cols-2 gap-3">
      {figures.map(([figure, label, open]) => (
        <li key={label} className="flex">
          <button
            type="button"
            onClick={open}
            className="card card-link flex flex-1 flex-col-reverse justify-end p-4 text-start"
          >
            <span className="text-hint text-small">{label}</span>
            <b dir="ltr" className="text-extra-large leading-snug">
              {figure}
            </b>
          </button>
        </li>
      ))}
    </ul>
  );
});
