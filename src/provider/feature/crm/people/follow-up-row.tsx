/*
 * Draws one follow-up as a card and lets the user mark it done, edit it or delete it. Whether it
 * is done or overdue is not stored but worked out at each render from doneAt, dueAt and the clock.
 * With withCustomer the card also names the customer and may offer a call, for places where the
 * customer is not clear already. Editing, deleting and checking a change all rely on the records
 * defined with the follow-up sheet.
 */
import { AlarmClock, Check, CheckCheck, Pencil, Phone, Trash2 } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { clock } from '#/platform/clock';
import { pages } from '#/provider/pages';
import { whether } from '#/shared/api/change';
import { changeCrm } from '#/shared/crm/change-crm';
import { showCrmTime } from '#/shared/crm/crm-clock';
import type { CrmFollowUp } from '#/shared/crm/crm-models';
import { call, isPhone } from '#/shared/phone/call';
import { Button } from '#/ui/button';
import { PageLink } from '#/ui/page-link';
import { confirm } from '#/ui/panels/confirm';
import { MenuButton } from '#/ui/panels/menu';
import { find } from '#/ui/registry';
import { t, serverWord } from '#/ui/texts';

import { deleteRecord } from '../crm-records';
import { PvCrmRepo } from '../pv-crm-repo';
import { followUpRecords, openFollowUpSheet } from './follow-up-sheet';

interface FollowUpRowProps {
  followUp: CrmFollowUp;
  /** Whether to show the customer's name, with a link to the customer's page. */
  withCustomer?: boolean;
}

/** A follow-up: when and how to contact a customer, and what about. */
export const PvCrmFollowUpTile = observer(function PvCrmFollowUpTile({
  followUp,
  withCustomer = false,
}: FollowUpRowProps) {
  // The customer's id is taken from the follow-up itself or else from the customer inside it. If
  // both lack it, the empty string turns off the link and the edit action below.
  const {
    id = '',
    customer,
    customerId = customer?.id ?? '',
    dueAt,
    channel = 'call',
    note,
    doneAt,
  } = followUp;
  const isDone = Boolean(doneAt);
  // A follow-up due at 10:00 is overdue at 10:05 but not at 10:00 sharp. One that is done or has
  // no due time never counts as overdue.
  const isOverdue = !isDone && dueAt !== undefined && dueAt < clock.now;
  const name = withCustomer ? customer?.name : undefined;
  const phone = customer?.phone ?? '';
  // On the customer's own page this stays false even with a valid number, because withCustomer is
  // off there.
  const canCall = withCustomer && isPhone(phone);
  const Icon = isDone ? CheckCheck : AlarmClock;

  const finish = () =>
    changeCrm(find(PvCrmRepo).markFollowUpDone(id), {
      about: { crm: { id } },
      // Finds out whether the change took effect by loading the customer's follow-ups again.
      // Finding the id is not enough, since an open follow-up has it too; doneAt must also be set.
      isDone: () =>
        whether(followUpRecords(customerId).list(), (all) => all.some((one) => one.id === id && one.doneAt)),
      doneText: t('crm_follow_up_done'),
    });
  const askToDelete = () =>
    confirm({
      title: t('crm_delete_follow_up_q'),
      yes: t('delete'),
      danger: true,
      // Unlike the list call above, the removal itself uses only the follow-up's id, though the
      // records are still made for a customer.
      run: () => deleteRecord(followUpRecords(customerId), id),
    });
  // The sheet needs a customer's id to load and save. Without one this value is an empty string
  // instead of an action, and the menu then offers deletion alone.
  const change = customerId && {
    label: t('edit'),
    icon: <Pencil size={19} aria-hidden />,
    onClick: () => openFollowUpSheet({ customerId, id }),
  };
  const remove = {
    label: t('delete'),
    icon: <Trash2 size={19} aria-hidden />,
    danger: true,
    onClick: askToDelete,
  };

  // The row of buttons is left out as a whole when it would be empty, as for a finished follow-up
  // on the customer's page. Otherwise its top margin would leave a gap.
  return (
    <article className={`card flex items-start gap-3 py-3 ps-4 pe-1 ${withCustomer ? 'card-link' : ''}`}>
      <Icon
        size={22}
        strokeWidth={1.7}
        aria-hidden
        className={`mt-0.5 shrink-0 ${isOverdue ? 'text-danger' : 'text-accent'}`}
      />
      <div className="min-w-0 flex-1">
        {name &&
          (customerId ? (
            <PageLink
              to={pages.crmCustomer({ id: customerId })}
              className="card-cover block font-medium wrap-anywhere"
            >
              {name}
            </PageLink>
          ) : (
            <p className="font-medium wrap-anywhere">{name}</p>
          ))}
        <p className={`text-small ${isOverdue ? 'text-danger' : ''}`}>
          {serverWord('crm_fu_channel', channel)} • <span lang="en">{showCrmTime(dueAt)}</span>
        </p>
        {note && <p className="text-hint text-small wrap-anywhere">{note}</p>}
        {(canCall || !isDone) && (
          <div className="relative z-1 mt-2.5 flex w-fit flex-wrap gap-2">
            {canCall && (
              <Button small look="soft" icon={<Phone size={17} aria-hidden />} onClick={() => call(phone)}>
                {t('crm_call')}
              </Button>
            )}
            {!isDone && (
              <Button small look="soft" icon={<Check size={18} aria-hidden />} onClick={finish}>
                {t('crm_mark_done')}
              </Button>
            )}
          </div>
        )}
      </div>
      <div className="relative z-1 -mt-2">
        <MenuButton label={t('crm_follow_up')} actions={change ? [change, remove] : [remove]} />
      </div>
    </article>
  );
});
