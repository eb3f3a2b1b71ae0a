import { observer } from 'mobx-react-lite';
import {
  type FormEvent,
  type ReactNode,
  type Ref,
  type SyntheticEvent,
  useImperativeHandle,
  useRef,
} from 'react';

import { useRun } from '#/ui/use-run';

import { focusFirstError } from './focus-first-error';
import { FormIsSent } from './form-is-sent';

interface FormProps {
  /** Checks the fields and sends the form. */
  send: () => unknown;
  className?: string;
  form?: Ref<HTMLFormElement>;
  children: ReactNode;
}

const blockEvent = (event: SyntheticEvent) => {
  event.preventDefault();
  event.stopPropagation();
};

/**
 * A form with its fields and button. While it is being sent, it ignores typing and taps, since such changes
 * would be lost. It focuses the first field with an error.
 */
export const Form = observer(function Form({ send, className, form, children }: FormProps) {
  const element = useRef<HTMLFormElement>(null);
  const [isSent, run] = useRun();
  useImperativeHandle(form, () => element.current as HTMLFormElement);
  const submit = (event: FormEvent) => {
    event.preventDefault();
    // If this form is in a panel, keeps React from passing the event to the form of the page below.
    event.stopPropagation();
    run(async () => {
      const sent = send();
      focusFirstError(element.current);
      await sent;
      focusFirstError(element.current);
    });
  };
  // Blocks the fields by event handlers, because `inert` would also take the focus away.
  const guards = isSent && {
    onBeforeInputCapture: blockEvent,
    onClickCapture: blockEvent,
    onPointerDownCapture: blockEvent,
  };
  return (
    <FormIsSent value={isSent}>
      <form ref={element} noValidate onSubmit={submit} className={className} {...guards}>
        {children}
      </form>
    </FormIsSent>
  );
});
