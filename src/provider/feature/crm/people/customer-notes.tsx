/*
 * Draws the notes and the follow-ups of a customer as two sections, both fed by the OpenCustomer
 * they are given. In each, the add button stands outside Loaded, so it can be used before the list
 * has arrived. Adding and editing open a sheet, and deleting a note goes through a question to
 * deleteRecord. Neither section keeps a copy of its data.
 */
import { AlarmClock, Pencil, Pin, Plus, StickyNote, Trash2 } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { Loaded } from '#/shared/api/loaded';
import { showCrmTime } from '#/shared/crm/crm-clock';
import type { CrmCustomer, CrmFollowUp, CrmNote } from '#/shared/crm/crm-models';
import { Button } from '#/ui/button';
import { Chip } from '#/ui/chip';
import { confirm } from '#/ui/panels/confirm';
import { MenuButton } from '#/ui/panels/menu';
import { EmptyView } from '#/ui/status/empty-view';
import { t, serverWord } from '#/ui/texts';

import { deleteRecord } from '../crm-records';
import { PvCrmFollowUpTile } from './follow-up-row';
import { openFollowUpSheet } from './follow-up-sheet';
import { noteRecords, openNoteSheet } from './note-sheet';
import type { OpenCustomer } from './open-customer';

export const Notes = observer(function Notes({ open }: { open: OpenCustomer }) {
  const { id: customerId, notes } = open;
  return (
    <>
      <AddButton label={t('crm_add_note')} onClick={() => openNoteSheet({ customerId })} />
      <Loaded load={notes}>
        {(all) =>
          all.length === 0 ? (
            <EmptyView picture={<StickyNote />} title={t('crm_no_notes')} />
          ) : (
            <ul className="flex flex-col gap-3">
              {all.map((note) => (
                <NoteCard key={note.id} customerId={customerId} note={note} />
              ))}
            </ul>
          )
        }
      </Loaded>
    </>
  );
});

const AddButton = ({ label, onClick }: { label: string; onClick: () => unknown }) => (
  <div className="mb-3 flex justify-end">
    <Button small look="outlined" icon={<Plus size={18} aria-hidden />} onClick={onClick}>
      {label}
    </Button>
  </div>
);

/**
 * A pinned note only gets a pin icon here. Its place among the cards is the one it has in
 * open.notes.
 */
const NoteCard = observer(function NoteCard({ customerId, note }: { customerId: string; note: CrmNote }) {
  const { id = '', type = 'note', body, isPinned, createdAt } = note;
  // The deletion is passed to confirm as a function, so the click on the menu entry does not
  // itself delete anything.
  const askToDelete = () =>
    confirm({
      title: t('crm_delete_note_q'),
      yes: t('delete'),
      danger: true,
      // Both parts are needed: the records say whose notes are meant and how to remove one, and
      // the id says which.
      run: () => deleteRecord(noteRecords(customerId), id),
    });
  return (
    <li className="card py-2 ps-4 pe-1">
      <div className="flex items-center gap-2">
        <Chip tone="brand">{serverWord('crm_note_type', type)}</Chip>
        {isPinned && <Pin size={16} aria-label={t('crm_pin_on_top')} className="text-warning" />}
        <span lang="en" className="text-hint text-small ms-auto text-end">
          {showCrmTime(createdAt)}
        </span>
        <MenuButton
          label={t('crm_note')}
          actions={[
            {
              label: t('edit'),
              icon: <Pencil size={19} aria-hidden />,
              // The id is what tells this call from the one behind the add button, which passes
              // the customer alone.
              onClick: () => openNoteSheet({ customerId, id }),
            },
            {
              label: t('delete'),
              icon: <Trash2 size={19} aria-hidden />,
              danger: true,
              onClick: askToDelete,
            },
          ]}
        />
      </div>
      <p className="pe-3 pb-1 wrap-anywhere whitespace-pre-line">{body}</p>
    </li>
  );
});

/**
 * The page hands both values to whichever section is chosen. Notes gets by with open, whereas the
 * follow-ups also need the customer for what they show while loading.
 */
interface FollowUpsProps {
  open: OpenCustomer;
  customer: CrmCustomer;
}

/**
 * Until the full list is there, the placeholder shows the upcoming follow-ups that came with the
 * customer, so the user can already work with them. Once loaded, open.followUps takes their place.
 */
export const FollowUps = observer(function FollowUps({ open, customer }: FollowUpsProps) {
  const { id: customerId, followUps } = open;
  return (
    <>
      <AddButton label={t('crm_add_follow_up')} onClick={() => openFollowUpSheet({ customerId })} />
      <Loaded load={followUps} placeholder={<FollowUpList followUps={customer.upcomingFollowUps} />}>
        {(all) => <FollowUpList followUps={all} />}
      </Loaded>
    </>
  );
});

/**
 * The default makes a customer without any upcomingFollowUps field look the same as one with an
 * empty list. The tiles are drawn without withCustomer, since the page around them already names
 * the customer, so they show neither the name nor a call button.
 */
const FollowUpList = ({ followUps = [] }: { followUps: readonly CrmFollowUp[] | undefined }) =>
  followUps.length === 0 ? (
    <EmptyView picture={<AlarmClock />} title={t('crm_no_follow_ups')} />
  ) : (
    <div className="flex flex-col gap-3">
      {followUps.map((followUp) => (
        <PvCrmFollowUpTile key={followUp.id} followUp={followUp} />
      ))}
    </div>
  );
