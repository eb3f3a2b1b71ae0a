import { observer } from 'mobx-react-lite';
import { type ReactNode, useRef, useState } from 'react';

import { Refusal } from '#/shared/api/ask';
import { type Outcome } from '#/shared/api/change';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import type { BookingKind } from '#/shared/booking/shown-booking';
import type { Writable } from '#/shared/form/draft';
import { DraftForm } from '#/shared/form/draft-form';
import { useDraft } from '#/shared/form/use-draft';
import { SharedImages } from '#/shared/images/pictures';
import { useFresh } from '#/shared/news/use-fresh';
import { EmptyView } from '#/ui/empty-view';
import { showMessage } from '#/ui/messages';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import { WorkBooking } from '../work-booking';

interface BookingFormScreenProps<Form extends Writable> {
  title: string;
  kind: BookingKind;
  id: string;
  button: string;
  /** Whether that can still be changed. */
  isOpen: (work: WorkBooking) => boolean;
  begin: (work: WorkBooking, booking: BookingDetailsContent) => Form;
  /** The services, where they are saved as a whole: if others change them meanwhile, the form begins with theirs. */
  whole?: (form: Form) => string;
  send: (form: Form, work: WorkBooking) => Promise<Outcome>;
  isComplete?: (form: Form) => boolean;
  /** Where the user goes once it is saved. Else the form stays. */
  leave?: () => unknown;
  children: (form: Form, work: WorkBooking) => ReactNode;
}

/** Changes something about an open booking. */
export const BookingFormScreen = observer(function BookingFormScreen<Form extends Writable>({
  title,
  kind,
  id,
  button,
  isOpen,
  begin,
  whole,
  send,
  isComplete,
  leave,
  children,
}: BookingFormScreenProps<Form>) {
  const [work] = useState(() => new WorkBooking(kind, id));
  const next = useRef<string>(undefined);
  /** What the server has of `whole`, and what went there from here. */
  const known = useRef<{ begun?: string | undefined; sent?: string | undefined }>({});
  const load = async () => {
    const booking = await work.askAnew();
    if (!booking || booking instanceof Refusal) return booking;
    const before = next.current;
    next.current = work.next?.id;
    // What was meant for one date of a series must not move on to the next.
    if (before && before !== next.current && draft.isChanged) {
      showMessage(t('next_date_has_changed'), { type: 'info' });
      void draft.startOver();
      return undefined;
    }
    if (!isOpen(work)) return null;
    const form = begin(work, booking);
    const stored = whole?.(form);
    const shown = draft.form.value && whole?.(draft.form.value);
    const { begun, sent } = known.current;
    // What was saved from here is no change by others, also where nobody answered.
    if (shown !== undefined && shown !== begun && ![begun, sent, shown].includes(stored)) {
      showMessage(t('services_have_changed'), { type: 'info' });
      void draft.startOver();
      return undefined;
    }
    known.current.begun = stored;
    return form;
  };
  const draft = useDraft(`${title} ${id}`, load, { edits: true });
  useFresh(() => draft.follow(), ['booking', 'line'], work.isAbout);
  return (
    <Screen bare title={title}>
      <DraftForm
        draft={draft}
        send={(form) => {
          known.current.sent = whole?.(form);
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
