import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { extraTitle } from '#/shared/booking/extra-line';
import { type BookingExtra, type ExtraRequest, isPending, sumOf } from '#/shared/booking/extra-model';
import type { ShownBooking } from '#/shared/booking/shown-booking';
import { PriceConverter } from '#/shared/money/price-converter';
import { Button } from '#/ui/button';
import { confirm } from '#/ui/confirm';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { TextField } from '#/ui/text-field';
import { t } from '#/ui/texts';

import { CuExtraController } from './cu-extra-controller';

/** The question stays busy until the page shows what came of it, so that nothing is answered twice. */
const approve = (description: string, run: () => Promise<unknown>) =>
  confirm({ title: t('cu_extra_approve_q'), description, yes: t('cu_extra_approve'), run });

export const askToApprove = (shown: ShownBooking, extra: BookingExtra) =>
  approve(`${extraTitle(extra)} = ${PriceConverter.inFull(extra.total)}`, async () => {
    await find(CuExtraController).approve(extra.id ?? '');
    await shown.load();
  });

/** What has come behind the question was never seen: then it asks again. */
export async function askToApproveAll(shown: ShownBooking) {
  const asked = () => sumOf(shown.booking?.extras?.filter(isPending) ?? []);
  const sum = asked();
  let isOutdated = false;
  await approve(`${t('cu_extra_approve_all')}: ${PriceConverter.inFull(sum)}`, async () => {
    // The news of it may still be on its way.
    if (!(await shown.load())) return false;
    isOutdated = asked() !== sum;
    if (isOutdated) return true;
    await find(CuExtraController).approveAll(shown.booking?.id ?? '');
    await shown.load();
    return true;
  });
  if (isOutdated && asked() > 0) await askToApproveAll(shown);
}

export const askToReject = (shown: ShownBooking, extra: BookingExtra) =>
  askForReason(extraTitle(extra), async (reason) => {
    await find(CuExtraController).reject(extra.id ?? '', reason);
    await shown.load();
    return !shown.booking?.extras?.filter(isPending).some(({ id }) => id === extra.id);
  });

type Reload = () => Promise<unknown>;

/** The same about all that a chat message asks for. */
export const extraAnswers = {
  approve: (request: ExtraRequest, reload: Reload) =>
    approve(`${t('crm_total')}: ${PriceConverter.inFull(request.total)}`, async () => {
      await find(CuExtraController).respondToRequest(request, true);
      await reload();
    }),

  reject: (request: ExtraRequest, reload: Reload) =>
    askForReason(request.items?.map(extraTitle).join(', ') ?? '', async (reason) => {
      await find(CuExtraController).respondToRequest(request, false, reason);
      await reload();
    }),
};

interface ReasonProps {
  /** What the customer doesn't want. */
  about: string;
  /** False when it still waits for an answer: then what was written stays. */
  reject: (reason: string) => Promise<unknown>;
}

const askForReason = (about: string, reject: ReasonProps['reject']) =>
  navigator.dialog(<Reason about={about} reject={reject} />, { title: t('cu_extra_reject_q'), width: 420 })
    .result;

const Reason = observer(function Reason({ about, reject }: ReasonProps) {
  const layer = useLayer();
  const [reason, setReason] = useState('');
  const [busy, setBusy] = useState(false);
  const send = async () => {
    setBusy(true);
    const isAnswered = await reject(reason);
    setBusy(false);
    if (isAnswered !== false) layer.close();
  };
  return (
    <form
      className="px-5 pt-2 pb-5"
      onSubmit={(event) => {
        event.preventDefault();
        void send();
      }}
    >
      <p className="text-hint mb-4">{about}</p>
      <TextField rows={3} label={t('cu_extra_reject_reason')} value={reason} onChange={setReason} />
      <div className="mt-5 flex gap-3 *:flex-1">
        <Button look="soft" disabled={busy} onClick={() => layer.close()}>
          {t('cancel')}
        </Button>
        <Button type="submit" look="danger" busy={busy}>
          {t('cu_extra_reject')}
        </Button>
      </div>
    </form>
  );
});
