import { CalendarClock } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type FormEvent, useState } from 'react';

import { ask } from '#/shared/api/ask';
import { NewEntry } from '#/shared/api/new-entry';
import { changeCrm } from '#/shared/crm/crm-answer';
import { crmNow, crmTime, showCrmTime } from '#/shared/crm/crm-clock';
import { CrmFollowUp, followUpChannels } from '#/shared/crm/crm-models';
import { many } from '#/shared/records/record';
import { writeWallClock } from '#/shared/time/write';
import { Button } from '#/ui/button';
import { FieldButton } from '#/ui/field-button';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { SelectField } from '#/ui/select-field';
import { TextField } from '#/ui/text-field';
import { t } from '#/ui/texts';

import { SheetWriting } from '../kept-writing';
import { pickCrmTime } from '../pick-crm-time';
import { PvCrmRepo } from '../pv-crm-repo';

interface FollowUpSheetProps {
  customerId: string;
  /** The one to change. */
  followUp?: CrmFollowUp;
}

/** Plans when to get in touch with a customer again. */
export const openFollowUpSheet = (props: FollowUpSheetProps) =>
  navigator.sheet(<FollowUpSheet {...props} />, { title: t('crm_add_follow_up') });

function tomorrow() {
  const time = crmNow();
  time.setDate(time.getDate() + 1);
  return time;
}

const FollowUpSheet = observer(function FollowUpSheet({ customerId, followUp }: FollowUpSheetProps) {
  const layer = useLayer();
  const repo = find(PvCrmRepo);
  const [writing] = useState(
    () =>
      new SheetWriting(`follow-up ${followUp?.id ?? `for ${customerId}`}`, {
        due: writeWallClock(followUp?.dueAt ?? tomorrow()),
        channel: followUp?.channel ?? 'call',
        note: followUp?.note ?? '',
      }),
  );
  const [entry] = useState(
    () =>
      new NewEntry(
        {
          send: (arrived, body) => repo.saveFollowUp(customerId, arrived?.id, body),
          list: () => ask(repo.getFollowUps({ customerId }), many(CrmFollowUp).read),
          isSame: ({ dueAt, note: text = '' }, sent) =>
            dueAt !== undefined && writeWallClock(dueAt) === sent.due_at && text === sent.note,
        },
        writing.isOld,
      ),
  );
  const { due, channel, note } = writing.values;
  const [busy, setBusy] = useState(false);

  const pick = async () => {
    const time = await pickCrmTime({ title: t('crm_due_at'), value: crmTime.read(due) });
    if (time) writing.write({ due: writeWallClock(time) });
  };
  const save = async (event: FormEvent) => {
    event.preventDefault();
    if (busy) return;
    setBusy(true);
    const planned = { due_at: due, channel, note: note.trim() };
    const request = followUp ? repo.saveFollowUp(customerId, followUp.id, planned) : entry.send(planned);
    const isSaved = await changeCrm(request, 'crm_follow_up_saved');
    setBusy(false);
    if (!isSaved) return;
    writing.forget();
    layer.close();
  };

  return (
    <form noValidate onSubmit={(event) => void save(event)} className="flex flex-col gap-4 px-5 pt-3 pb-5">
      <FieldButton
        label={t('crm_due_at')}
        value={showCrmTime(crmTime.read(due))}
        icon={<CalendarClock size={20} />}
        onClick={() => void pick()}
      />
      <SelectField
        label={t('crm_channel')}
        value={channel}
        options={followUpChannels.map((value) => ({ value, label: t(`crm_fu_channel_${value}`) }))}
        onChange={(chosen) => writing.write({ channel: chosen })}
      />
      <TextField
        rows={3}
        label={t('crm_note')}
        value={note}
        onChange={(text) => writing.write({ note: text })}
      />
      <Button type="submit" wide busy={busy}>
        {t('save')}
      </Button>
    </form>
  );
});
