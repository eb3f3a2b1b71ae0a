import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { type Outcome, whenDone } from '#/shared/api/change';
import { extraTitle } from '#/shared/booking/extra-line';
import {
  type BookingExtra,
  type ExtraRequest,
  extrasOf,
  isPending,
  totalOf,
} from '#/shared/booking/extra-model';
import type { ShownBooking } from '#/shared/booking/shown-booking';
import { PriceConverter } from '#/shared/money/price-converter';
import { Button } from '#/ui/button';
import { Form } from '#/ui/fields/form';
import { TextField } from '#/ui/fields/text-field';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { confirm } from '#/ui/panels/confirm';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { CuExtraController } from './cu-extra-controller';

/**
 * Asks the customer to approve a price. The dialog stays busy until the booking has been reloaded, so that
 * the customer can't approve twice.
 */
const approve = (description: string, run: () => Promise<unknown>, isOver?: () => boolean) =>
  confirm({ title: t('cu_extra_approve_q'), description, yes: t('cu_extra_approve'), run, isOver });

const pendingOf = ({ booking }: ShownBooking) => extrasOf(booking).filter(isPending);

/** Whether the extra work still waits for the customer's answer. The provider may have withdrawn it. */
const waits = (shown: ShownBooking, extra: BookingExtra) =>
  pendingOf(shown).some(({ id }) => id === extra.id);

export const askToApprove = (shown: ShownBooking, extra: BookingExtra) =>
  approve(
    `${extraTitle(extra)} = ${PriceConverter.exactly(extra.total)}`,
    async () => {
      await find(CuExtraController).respond(shown.booking?.id ?? '', [extra], true);
      await shown.load();
    },
    () => !waits(shown, extra),
  );

/** Asks the customer to approve all extra work, and asks again if the total has changed meanwhile. */
export async function askToApproveAll(shown: ShownBooking) {
  const asked = () => totalOf(pendingOf(shown));
  const sum = asked();
  let isOutdated = false;
  await approve(
    `${t('cu_extra_approve_all')}: ${PriceConverter.exactly(sum)}`,
    async () => {
      // Reload first: the provider may have just added extra work that this page doesn't show yet.
      if (!(await shown.load())) return false;
      isOutdated = asked() !== sum;
      if (isOutdated) return true;
      await find(CuExtraController).approveAll(shown.booking?.id ?? '');
      await shown.load();
      return true;
    },
    () => asked() === 0,
  );
  if (isOutdated && asked() > 0) await askToApproveAll(shown);
}

export const askToReject = (shown: ShownBooking, extra: BookingExtra) =>
  askForReason(extraTitle(extra), async (reason) => {
    const outcome = await find(CuExtraController).respond(shown.booking?.id ?? '', [extra], false, reason);
    await shown.load();
    return !waits(shown, extra) || outcome;
  });

type Reload = () => Promise<unknown>;

/** Dialogs to approve or reject the pending extra work that a chat message lists. */
export const extraAnswers = {
  approve({ bookingId = '', items = [], total }: ExtraRequest, reload: Reload) {
    const open = items.filter(isPending);
    const sum = open.length > 0 ? totalOf(open) : total;
    return approve(`${t('crm_total')}: ${PriceConverter.exactly(sum)}`, async () => {
      await find(CuExtraController).respond(bookingId, open, true);
      await reload();
    });
  },

  reject({ bookingId = '', items = [] }: ExtraRequest, reload: Reload) {
    const open = items.filter(isPending);
    return askForReason(open.map(extraTitle).join(', '), async (reason) => {
      const outcome = await find(CuExtraController).respond(bookingId, open, false, reason);
      await reload();
      return outcome;
    });
  },
};

interface ReasonProps {
  /** Names of the extra work that the customer rejects. */
  about: string;
  /** Sends the rejection of the extra work. The dialog closes once this has succeeded. */
  reject: (reason: string) => Promise<Outcome>;
}

const askForReason = (about: string, reject: ReasonProps['reject']) =>
  navigator.dialog(<Reason about={about} reject={reject} />, { title: t('cu_extra_reject_q'), width: 420 })
    .result;

const Reason = observer(function Reason({ about, reject }: ReasonProps) {
  const layer = useLayer();
  const [reason, setReason] = useState('');
  const send = () => whenDone(reject(reason), () => layer.close());
  return (
    <Form send={send} className="px-5 pt-2 pb-5">
      <p className="text-hint mb-4">{about}</p>
      <TextField rows={3} label={t('cu_extra_reject_reason')} value={reason} onChange={setReason} />
      <div className="mt-5 flex gap-3 *:flex-1">
        <Button look="soft" onClick={() => layer.close()}>
          {t('cancel')}
        </Button>
        <Button type="submit" look="danger">
          {t('cu_extra_reject')}
        </Button>
      </div>
    </Form>
  );
});
