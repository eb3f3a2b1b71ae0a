import { observer } from 'mobx-react-lite';
import { type ReactNode, useRef, useState } from 'react';

import { ReadFailure } from '#/shared/api/ask';
import { type Outcome } from '#/shared/api/change';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import type { BookingKind } from '#/shared/booking/shown-booking';
import type { Writable } from '#/shared/form/draft';
import { DraftForm } from '#/shared/form/draft-form';
import { useDraft } from '#/shared/form/use-draft';
import { SharedImages } from '#/shared/images/pictures';
import { useFresh } from '#/shared/news/use-fresh';
import { waitForConfiguration } from '#/shared/side/side';
import { showMessage } from '#/ui/messages';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { t } from '#/ui/texts';

import { WorkBooking } from '../work-booking';

interface BookingFormScreenProps<Form extends Writable> {
  title: string;
  kind: BookingKind;
  id: string;
  button: string;
  /** Returns whether the booking can still be changed. */
  isOpen: (work: WorkBooking) => boolean;
  begin: (work: WorkBooking, booking: BookingDetailsContent) => Form;
  /**
   * Returns the services in the form as text, to notice changes by others. Only for forms that save services.
   */
  services?: (form: Form) => string;
  /** Returns the choices in the form that are no longer possible, each with the reason. */
  tooLate?: (form: Form) => Readonly<Record<string, string>>;
  send: (form: Form, work: WorkBooking) => Promise<Outcome>;
  isComplete?: (form: Form) => boolean;
  /** Leaves the page after saving. If missing, the form stays open. */
  leave?: () => unknown;
  children: (form: Form, work: WorkBooking) => ReactNode;
}

interface Known {
  /** Id of the next visit of a repeated booking. The form changes this visit. */
  next?: string | undefined;
  /** Services as text: `stored` came from the server, `sent` was sent by this form. */
  stored?: string | undefined;
  sent?: string | undefined;
}

/** Page with a form that changes a booking. */
export const BookingFormScreen = observer(function BookingFormScreen<Form extends Writable>({
  title,
  kind,
  id,
  button,
  isOpen,
  begin,
  services,
  tooLate,
  send,
  isComplete,
  leave,
  children,
}: BookingFormScreenProps<Form>) {
  const [work] = useState(() => new WorkBooking(kind, id));
  const known = useRef<Known>({});
  const load = async () => {
    const [booking, isConfigured] = await Promise.all([work.askAnew(), waitForConfiguration()]);
    if (!booking || booking instanceof ReadFailure) return booking;
    if (!isConfigured) return undefined;
    const before = known.current.next;
    known.current.next = work.next?.id;
    // The form always changes the next visit of a repeated booking. Drop changes that were meant for an
    // earlier one.
    if (before && before !== work.next?.id && draft.isChanged) {
      showMessage(t('next_date_has_changed'), { type: 'info' });
      void draft.startOver();
      return undefined;
    }
    if (!isOpen(work)) return null;
    const form = begin(work, booking);
    const { value: shown } = draft.form;
    const now = services?.(form);
    const mine = shown && services?.(shown);
    const { stored, sent } = known.current;
    // Drop the user's change of the services if somebody else has changed them meanwhile.
    if (mine !== undefined && mine !== stored && ![stored, sent, mine].includes(now))
      draft.dropChange('lines', form, t('services_have_changed'));
    const late = shown && tooLate?.(shown);
    for (const [part, why] of Object.entries(late ?? {})) draft.dropChange(part, form, why);
    known.current.stored = now;
    return form;
  };
  const draft = useDraft(`${title} ${id}`, load, { edits: true, known });
  useFresh(() => draft.follow(), ['booking', 'line'], work.isAbout);
  return (
    <Screen bare title={title}>
      <DraftForm
        draft={draft}
        send={(form) => {
          known.current.sent = services?.(form);
          return send(form, work);
        }}
        button={button}
        gone={<EmptyView picture={SharedImages.emptyBooking} title={t('booking_cannot_be_changed')} />}
        {...(isComplete && { isComplete })}
        {...(leave && { leave })}
      >
        {(form) => children(form, work)}
      </DraftForm>
    </Screen>
  );
}) as <Form extends Writable>(props: BookingFormScreenProps<Form>) => ReactNode;
