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
  /** Checks and sends it. */
  send: () => unknown;
  className?: string;
  form?: Ref<HTMLFormElement>;
  children: ReactNode;
}

const hold = (event: SyntheticEvent) => {
  event.preventDefault();
  event.stopPropagation();
};

/**
 * Fields and their button. While they are sent nothing in them changes: it would be lost. The first one with an error
 * takes the focus.
 */
export const Form = observer(function Form({ send, className, form, children }: FormProps) {
  const element = useRef<HTMLFormElement>(null);
  const [isSent, run] = useRun();
  useImperativeHandle(form, () => element.current as HTMLFormElement);
  const submit = (event: FormEvent) => {
    event.preventDefault();
    // A panel lies within the page's form for React alone.
    event.stopPropagation();
    run(async () => {
      const sent = send();
      focusFirstError(element.current);
      await sent;
      focusFirstError(element.current);
    });
  };
  // Not `inert`: that would take the focus away.
  const guards = isSent && { onBeforeInputCapture: hold, onClickCapture: hold, onPointerDownCapture: hold };
  return (
    <FormIsSent value={isSent}>
      <form ref={element} noValidate onSubmit={submit} className={className} {...guards}>
        {children}
      </form>
    </FormIsSent>
  );
});
