import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';

import { Loaded } from '#/shared/api/loaded';
import { Button } from '#/ui/button';
import { Form } from '#/ui/form';
import { useBackPress, useLayer } from '#/ui/layer';

import type { Draft, Writable } from './draft';

interface SheetFormProps<Values extends Writable> {
  draft: Draft<Values>;
  /** Says whether the server took it; the user has been told why not. */
  send: (form: Values) => Promise<boolean>;
  /** What its button says. */
  button: string;
  /** What stays in sight beside the button, such as a total. */
  beside?: (form: Values) => ReactNode;
  /** Whether everything is filled in well. Else the first wrong field gets the focus. */
  isComplete?: (form: Values) => boolean;
  /** The fields; once they were tried to be sent, with what is wrong. */
  children: (form: Values, checked: boolean) => ReactNode;
}

/** A form in a sheet, which closes once it is sent. */
export const SheetForm = observer(function SheetForm<Values extends Writable>({
  draft,
  send,
  button,
  beside,
  isComplete = () => true,
  children,
}: SheetFormProps<Values>) {
  const layer = useLayer();
  const [checked, setChecked] = useState(false);
  // Whoever opened it again meanwhile could send it a second time.
  useBackPress(() => draft.busy);
  const submit = async (form: Values) => {
    setChecked(true);
    if (isComplete(form)) await draft.save(send, () => layer.close());
  };
  return (
    <Loaded load={draft.form}>
      {(form) => (
        <Form send={() => submit(form)}>
          <div className="flex flex-col gap-4 px-5 pt-3 pb-4">{children(form, checked)}</div>
          <footer className="bg-card border-line sticky bottom-0 z-1 flex items-center gap-4 border-t px-5 pt-3 pb-5">
            {beside?.(form)}
            <Button type="submit" className={beside ? '' : 'flex-1'}>
              {button}
            </Button>
          </footer>
        </Form>
      )}
    </Loaded>
  );
}) as <Values extends Writable>(props: SheetFormProps<Values>) => ReactNode;
