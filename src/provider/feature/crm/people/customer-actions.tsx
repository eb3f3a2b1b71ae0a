/*
 * Shows five shortcuts for one customer side by side. Each is an Action, which becomes a link when
 * it gets a URL and a button when it gets a callback. Only the new job opens a page by URL; call,
 * message, follow-up and note run callbacks. The message sheet gets the whole customer, the other
 * two sheets just the id.
 */
import {
  AlarmClock,
  BriefcaseBusiness,
  type LucideIcon,
  MessageCircle,
  Phone,
  StickyNote,
} from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { pages } from '#/provider/pages';
import type { CrmCustomer } from '#/shared/crm/crm-models';
import { call, isPhone } from '#/shared/phone/call';
import { showMessage } from '#/ui/messages';
import { PageLink } from '#/ui/page-link';
import { t } from '#/ui/texts';

import { openFollowUpSheet } from './follow-up-sheet';
import { openNoteSheet } from './note-sheet';
import { openMessageSheet } from './send-message-sheet';

/** Buttons for what providers do most often with a customer, such as a call. */
export const CustomerActions = observer(function CustomerActions({ customer }: { customer: CrmCustomer }) {
  const { id: customerId = '', phone = '' } = customer;
  // The number is checked at the tap, so the button stays usable without a valid one and explains
  // why no call starts.
  const ring = () => (isPhone(phone) ? call(phone) : showMessage(t('crm_no_phone')));
  return (
    <section className="card grid grid-cols-5 px-1 py-2">
      <Action icon={Phone} label={t('crm_call')} opens={ring} />
      <Action icon={MessageCircle} label={t('crm_message')} opens={() => openMessageSheet(customer)} />
      <Action icon={BriefcaseBusiness} label={t('crm_new_job')} opens={pages.crmJobForm({ customerId })} />
      <Action icon={AlarmClock} label={t('crm_follow_up')} opens={() => openFollowUpSheet({ customerId })} />
      <Action icon={StickyNote} label={t('crm_note')} opens={() => openNoteSheet({ customerId })} />
    </section>
  );
});

interface ActionProps {
  icon: LucideIcon;
  /**
   * The only name a screen reader gets, as the icon is hidden from it.
   */
  label: string;
  /** URL of the page to open, or a callback. */
  opens: string | (() => unknown);
}

function Action({ icon: Icon, label, opens }: ActionProps) {
  // Shared by link and button, so that both look alike in the grid. The text follows --size-small
  // only up to 16px, because five labels share the width.
  const look =
    'flex min-w-0 flex-col items-center gap-1 rounded-lg px-0.5 py-2 text-center text-[min(var(--size-small),16px)]';
  const content = (
    <>
      <span className="bg-soft text-brand grid size-11 place-items-center rounded-full">
        <Icon size={21} strokeWidth={1.7} aria-hidden />
      </span>
      <span className="max-w-full leading-normal wrap-anywhere">{label}</span>
    </>
  );
  return typeof opens === 'string' ? (
    <PageLink to={opens} className={look}>
      {content}
    </PageLink>
  ) : (
    <button type="button" onClick={opens} className={look}>
      {content}
    </button>
  );
}
