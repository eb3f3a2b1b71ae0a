/*
 * Provides the sheet for adding or changing a follow-up, together with the functions that load,
 * save and delete follow-ups. followUpRecords bundles these for one customer, and useRecord turns
 * the bundle into the draft and the save function that SheetForm works with. Inside the form the
 * due time is wall-clock text: crmTime reads it for display and for the picker, and writeWallClock
 * turns a picked time back into text.
 */
import { CalendarClock } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { clock } from '#/platform/clock';
import { ask } from '#/shared/api/ask';
import { crmTime, showCrmTime } from '#/shared/crm/crm-clock';
import { CrmFollowUp, followUpChannels } from '#/shared/crm/crm-models';
import { Fields } from '#/shared/form/fields';
import { SheetForm } from '#/shared/form/sheet-form';
import { many } from '#/shared/records/record';
import { addDays } from '#/shared/time/calendar';
import { writeWallClock } from '#/shared/time/write';
import { FieldButton } from '#/ui/fields/field-button';
import { SelectField } from '#/ui/fields/select-field';
import { TextField } from '#/ui/fields/text-field';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { type Records, useRecord } from '../crm-records';
import { pickCrmTime } from '../pick-crm-time';
import { PvCrmRepo } from '../pv-crm-repo';

class FollowUpForm extends Fields<{ due: string; channel: string; note: string }> {
  /**
   * The data to be saved, with the field names the server call uses. The note is trimmed, so one
   * made of spaces alone is saved as empty.
   */
  get content() {
    const { due, channel, note } = this.values;
    return { due_at: due, channel, note: note.trim() };
  }
}

/** Returns the functions that load, save and delete the follow-ups with a customer. */
export function followUpRecords(customerId: string): Records<CrmFollowUp, FollowUpForm> {
  const repo = find(PvCrmRepo);
  return {
    name: 'follow-up',
    done: ['crm_follow_up_saved', 'crm_follow_up_saved'],
    // The defaults fill a new follow-up: opened on Monday at 10:00, the sheet proposes a call on
    // Tuesday at 10:00. They work field by field, so an existing follow-up that lacks only its
    // channel keeps its time and note.
    form: ({ dueAt = addDays(clock.now, 1), channel = 'call', note = '' }) =>
      new FollowUpForm({ due: writeWallClock(dueAt), channel, note }),
    // Fetches all follow-ups of the customer, not a single one. The follow-up card uses it as
    // well, to check whether marking one as done has worked.
    list: () => ask(repo.getFollowUps({ customerId }), many(CrmFollowUp).read),
    // For a new follow-up there is no known record, so the id passed on is undefined.
    save: (known, content) => repo.saveFollowUp(customerId, known?.id, content),
    remove: (id) => repo.deleteFollowUp(id),
  };
}

interface FollowUpSheetProps {
  customerId: string;
  /** Id of the follow-up to change; missing for a new one. */
  id?: string;
}

export const openFollowUpSheet = (props: FollowUpSheetProps) =>
  navigator.sheet(<FollowUpSheet {...props} />, { title: t('crm_add_follow_up') });

const FollowUpSheet = observer(function FollowUpSheet({ customerId, id }: FollowUpSheetProps) {
  // The sheet gets its record by customer and id together; the customer is also named in the about
  // text, which keeps the descriptions for different customers apart.
  const { draft, save } = useRecord(() => followUpRecords(customerId), { id, about: `for ${customerId}` });
  const pick = async (form: FollowUpForm) => {
    // The picker opens at the time now in the draft, not at the saved one. If it returns nothing,
    // the draft is left as it was.
    const time = await pickCrmTime({ title: t('crm_due_at'), value: crmTime.read(form.values.due) });
    if (time) form.write({ due: writeWallClock(time) });
  };
  return (
    <SheetForm draft={draft} send={save} button={t('save')}>
      {(form) => (
        <>
          <FieldButton
            label={t('crm_due_at')}
            value={<span lang="en">{showCrmTime(crmTime.read(form.values.due))}</span>}
            icon={<CalendarClock size={20} />}
            onClick={() => void pick(form)}
          />
          <SelectField
            label={t('crm_channel')}
            {...form.field('channel')}
            options={followUpChannels.map((value) => ({ value, label: t(`crm_fu_channel_${value}`) }))}
          />
          <TextField rows={3} label={t('crm_note')} {...form.field('note')} />
        </>
      )}
    </SheetForm>
  );
});
