/*
 * Opens a sheet in which the provider writes a custom offer for the customer in a chat, and sends
 * it. useRecord takes the functions from offerRecords and returns the draft and the save function,
 * which SheetForm ties to the button. OfferFields reads form.values and puts each change back with
 * form.write, so the total beside the button follows the lines as they are edited. Both dates are
 * stored in the form as text and are parsed only for display and for the pickers.
 */
import { CalendarClock, CalendarDays, X } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { clock } from '#/platform/clock';
import type { Conversation } from '#/shared/chat/conversation';
import { crmTime, showCrmDay, showCrmTime } from '#/shared/crm/crm-clock';
import { SheetForm } from '#/shared/form/sheet-form';
import { PriceConverter } from '#/shared/money/price-converter';
import { writeDay, writeWallClock } from '#/shared/time/write';
import { pickDay } from '#/ui/fields/date-field';
import { FieldButton } from '#/ui/fields/field-button';
import { TextField } from '#/ui/fields/text-field';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';
import { word } from '#/ui/words';

import { useRecord } from '../crm-records';
import { PvCrmLineItemsEditor } from '../jobs/line-items-editor';
import { problemOfAll } from '../jobs/lines';
import { pickCrmTime } from '../pick-crm-time';
import { type OfferForm, offerRecords } from './offer-form';

export const openOfferSheet = (conversation: Conversation) =>
  navigator.sheet(<PvCrmOfferSheet conversation={conversation} />, {
    title: t('crm_send_custom_offer'),
  });

const PvCrmOfferSheet = observer(function PvCrmOfferSheet({ conversation }: { conversation: Conversation }) {
  // The text in `about` contains the chat's id, so it differs from one conversation to the next.
  const { draft, save } = useRecord(() => offerRecords(conversation), { about: `in ${conversation.id}` });
  return (
    <SheetForm
      draft={draft}
      send={save}
      button={t('crm_send_offer')}
      beside={({ total }) => (
        <p className="min-w-0 flex-1">
          <span className="text-hint text-small block">{t('crm_total')}</span>
          <b dir="ltr" className="text-extra-large wrap-anywhere">
            {PriceConverter.exactly(total)}
          </b>
        </p>
      )}
      isComplete={({ content, values }) => content.title !== '' && !problemOfAll(values.lines)}
    >
      {(form, checked) => <OfferFields form={form} checked={checked} />}
    </SheetForm>
  );
});

/**
 * Errors depend on `checked`, so an untouched form doesn't open full of complaints. A title of
 * nothing but spaces counts as empty, in line with isComplete, which looks at the trimmed title in
 * form.content.
 */
const OfferFields = observer(function OfferFields({ form, checked }: { form: OfferForm; checked: boolean }) {
  const { title, lines } = form.values;
  // Both come out as undefined if no date is set, which leaves the field blank and hides its clear
  // button.
  const [start, end] = [form.values.scheduledAt, form.values.validUntil].map(crmTime.read);
  const pickStart = async () => {
    const time = await pickCrmTime({ title: t('crm_scheduled_at'), value: start });
    // The start has a time of day, so it is written as a wall clock time; the end below is a whole
    // day and is written without one. If a picker returns nothing, the old value stays.
    if (time) form.write({ scheduledAt: writeWallClock(time) });
  };
  const pickEnd = async () => {
    // Starts the choice at today, because an offer whose last day has passed can't be accepted.
    const day = await pickDay({ title: t('crm_valid_until'), value: end, from: clock.now });
    if (day) form.write({ validUntil: writeDay(day) });
  };
  return (
    <>
      <TextField
        starred
        label={t('crm_offer_title')}
        {...form.field('title')}
        error={checked && !title.trim() ? t('crm_required') : undefined}
      />
      <TextField rows={3} label={t('crm_description')} {...form.field('description')} />
      <div>
        <h3 className="mb-2 font-bold">{t('crm_items')}</h3>
        <PvCrmLineItemsEditor lines={lines} onChange={(lines) => form.write({ lines })} checked={checked} />
      </div>
      <Clearable of={start} onClear={() => form.write({ scheduledAt: '' })}>
        <FieldButton
          label={t('crm_scheduled_at')}
          value={start && <span lang="en">{showCrmTime(start)}</span>}
          icon={<CalendarClock size={20} />}
          onClick={() => void pickStart()}
        />
      </Clearable>
      <Clearable of={end} onClear={() => form.write({ validUntil: '' })}>
        <FieldButton
          label={t('crm_valid_until')}
          value={end && <span lang="en">{showCrmDay(end)}</span>}
          icon={<CalendarDays size={20} />}
          onClick={() => void pickEnd()}
        />
      </Clearable>
    </>
  );
});

/**
 * Clearing writes an empty text into the form, which form.content sends as null, meaning no date.
 */
interface ClearableProps {
  of: Date | undefined;
  onClear: () => void;
  children: ReactNode;
}

/** A date field with a button that empties it. */
const Clearable = observer(function Clearable({ of, onClear, children }: ClearableProps) {
  // The button is there only while a date is set. It stands beside the field and not inside it,
  // since the field is a button itself.
  return (
    <div className="flex items-end">
      {children}
      {of && (
        <button type="button" aria-label={word('clear')} onClick={onClear} className="icon-button -me-2">
          <X size={20} />
        </button>
      )}
    </div>
  );
});
