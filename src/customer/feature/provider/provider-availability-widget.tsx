/*
 * Tells whether a provider is open now and on which days and hours it usually works. A provider
 * marked as unavailable gets a short notice and nothing else. Otherwise the status line comes from
 * `isUnderTime`, and the days are worked out from `weekends`, which names the days off.
 */
import { Clock } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { isUnderTime } from '#/shared/provider/availability';
import type { ProviderData } from '#/shared/provider/provider-model';
import { readTimeOfDay } from '#/shared/time/read';
import { showTime } from '#/shared/time/show';
import { richText } from '#/ui/rich-text';
import { t } from '#/ui/texts';

import { formatDays, workingDays } from './opening-hours';

/**
 * Takes undefined too, since the status line formats `endTime` without testing it first.
 */
const time = (text: string | undefined) => showTime(readTimeOfDay(text));

/** A provider's working hours, and whether it is open now. */
export const ProviderAvailabilityWidget = observer(function ProviderAvailabilityWidget({
  provider,
}: {
  provider: ProviderData;
}) {
  // Without `weekends` all seven days count as working days and the row for days off is left out.
  const { serviceAvailability, timeSchedule, weekends = [] } = provider;
  // Compares with false itself, so a provider whose availability is missing still gets its hours.
  if (serviceAvailability === false) {
    return (
      <section>
        <h2 className="text-large font-medium">{t('provider_is_currently_unavailable')}</h2>
        <p className="text-hint mt-1">{t('unavailability_hint_text')}</p>
      </section>
    );
  }
  const isOpen = isUnderTime(provider);
  // With Friday and Saturday off, the rest is shown as "Sunday – Thursday". The days off read
  // "Saturday, Friday", because the week starts on Saturday here and the two stand at its opposite
  // ends. If all days are off, this is empty and the table is hidden.
  const days = workingDays(weekends);
  const { startTime, endTime } = timeSchedule ?? {};
  return (
    <section>
      <h2 className="text-large font-medium">{t('availability')}</h2>
      <p className="mt-1.5 flex items-center gap-2">
        <Clock size={18} aria-hidden className={`shrink-0 ${isOpen ? 'text-accent' : 'text-hint'}`} />
        <span>
          {isOpen
            ? richText(t('today_available_till'), { time: <span lang="en">{time(endTime)}</span> })
            : t('provider_is_currently_on_a_break')}
        </span>
      </p>
      {timeSchedule && days.length > 0 && (
        <dl className="text-hint mt-2 grid grid-cols-[auto_1fr] gap-x-4 gap-y-1">
          <dt>{t('usually_available_from')}</dt>
          <dd className="text-ink">
            {startTime && endTime && (
              <span lang="en" className="block">
                {time(startTime)} – {time(endTime)}
              </span>
            )}
            {formatDays(days)}
          </dd>
          {weekends.length > 0 && (
            <>
              <dt>{t('day_off')}</dt>
              <dd className="text-ink">{formatDays(weekends)}</dd>
            </>
          )}
        </dl>
      )}
    </section>
  );
});
