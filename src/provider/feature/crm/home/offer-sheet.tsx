import { CalendarClock, CalendarDays, X } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type FormEvent, type ReactNode, useEffect, useRef, useState } from 'react';

import type { Conversation } from '#/shared/chat/conversation';
import { crmNow, showCrmDay, showCrmTime } from '#/shared/crm/crm-clock';
import { PriceConverter } from '#/shared/money/price-converter';
import { Button } from '#/ui/button';
import { pickDay } from '#/ui/date-field';
import { FieldButton } from '#/ui/field-button';
import { focusFirstError } from '#/ui/focus-first-error';
import { useLayer } from '#/ui/layer';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { TextField } from '#/ui/text-field';
import { t } from '#/ui/texts';
import { word } from '#/ui/words';

import { PvCrmLineItemsEditor } from '../jobs/line-items-editor';
import { pickCrmTime } from '../pick-crm-time';
import { OfferForms } from './offer-form';

/** Writes an offer with its price into a chat. */
export const openOfferSheet = (conversation: Conversation) =>
  navigator.sheet(<PvCrmOfferSheet conversation={conversation} />, {
    title: t('crm_send_custom_offer'),
  });

const PvCrmOfferSheet = observer(function PvCrmOfferSheet({ conversation }: { conversation: Conversation }) {
  const layer = useLayer();
  const element = useRef<HTMLFormElement>(null);
  const [form] = useState(() => find(OfferForms).of(conversation.id));
  const [checked, setChecked] = useState(false);
  const { state } = form;
  // Also when it was sent from a sheet that was closed before this one.
  useEffect(() => {
    if (state === 'sent') layer.close();
  }, [state, layer]);

  const send = async (event: FormEvent) => {
    event.preventDefault();
    setChecked(true);
    if (form.titleProblem) return focusFirstError(element.current);
    if (form.lines.problem) return showMessage(form.lines.problem);
    if (await find(OfferForms).send(conversation)) void conversation.refresh();
  };
  const pickStart = async () => {
    const time = await pickCrmTime({ title: t('crm_scheduled_at'), value: form.scheduledAt });
    if (time) form.scheduledAt = time;
  };
  const pickEnd = async () => {
    const day = await pickDay({ title: t('crm_valid_until'), value: form.validUntil, from: crmNow() });
    if (day) form.validUntil = day;
  };
  return (
    <form ref={element} noValidate onSubmit={(event) => void send(event)}>
      <div className="flex flex-col gap-4 px-5 pt-3 pb-4">
        <TextField
          starred
          label={t('crm_offer_title')}
          value={form.title}
          onChange={(text) => (form.title = text)}
          error={checked ? form.titleProblem : undefined}
        />
        <TextField
          rows={3}
          label={t('crm_description')}
          value={form.description}
          onChange={(text) => (form.description = text)}
        />
        <div>
          <h3 className="mb-2 font-bold">{t('crm_items')}</h3>
          <PvCrmLineItemsEditor lines={form.lines} checked={checked} />
        </div>
        <Clearable of={form.scheduledAt} onClear={() => (form.scheduledAt = undefined)}>
          <FieldButton
            label={t('crm_scheduled_at')}
            value={form.scheduledAt && showCrmTime(form.scheduledAt)}
            icon={<CalendarClock size={20} />}
            onClick={() => void pickStart()}
          />
        </Clearable>
        <Clearable of={form.validUntil} onClear={() => (form.validUntil = undefined)}>
          <FieldButton
            label={t('crm_valid_until')}
            value={form.validUntil && showCrmDay(form.validUntil)}
            icon={<CalendarDays size={20} />}
            onClick={() => void pickEnd()}
          />
        </Clearable>
      </div>
      <div className="bg-card border-line sticky bottom-0 z-1 flex items-center gap-4 border-t px-5 pt-3 pb-5">
        <p className="min-w-0 flex-1">
          <span className="text-hint text-small block">{t('crm_total')}</span>
          <b dir="ltr" className="text-extra-large wrap-anywhere">
            {PriceConverter.inFull(form.total)}
          </b>
        </p>
        <Button type="submit" busy={state === 'underway'}>
          {t('crm_send_offer')}
        </Button>
      </div>
    </form>
  );
});

interface ClearableProps {
  of: Date | undefined;
  onClear: () => void;
  children: ReactNode;
}

/** A time that can be taken back. */
const Clearable = observer(function Clearable({ of, onClear, children }: ClearableProps) {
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
