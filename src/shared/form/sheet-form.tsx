import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';

import type { Outcome } from '#/shared/api/change';
import { Loaded } from '#/shared/api/loaded';
import { Button } from '#/ui/button';
import { Form } from '#/ui/fields/form';
import { useBackPress, useLayer } from '#/ui/layer';

import type { Draft, Writable } from './draft';
import { Gone } from './draft-form';
import { EarlierText } from './earlier-text';

interface SheetFormProps<Values extends Writable> {
  draft: Draft<Values>;
  /**
   * Sends the form and returns the outcome. If the outcome of an earlier attempt is unknown, `earlier` is the
   * form that was sent then.
   */
  send: (form: Values, earlier?: Values) => Promise<Outcome>;
  /** Closes the sheet once the form is sent. Needed only if the sheet returns a result. */
  leave?: (form: Values) => void;
  button: string;
  /** Content beside the submit button, such as a total. */
  beside?: (form: Values) => ReactNode;
  /** Whether all fields are valid. If not, the first wrong one gets the focus. */
  isComplete?: (form: Values) => boolean;
  /** Draws the fields. `checked` is true once the user has tried to send: then the fields show their errors. */
  children: (form: Values, checked: boolean) => ReactNode;
}

/** A form in a sheet. The sheet closes once the form is sent. */
export const SheetForm = observer(function SheetForm<Values extends Writable>({
  draft,
  send,
  leave,
  button,
  beside,
  isComplete = () => true,
  children,
}: SheetFormProps<Values>) {
  const layer = useLayer();
  const [checked, setChecked] = useState(false);
  // The sheet can't be closed while the form is being sent, or the user could open it again and send it
  // twice.
  useBackPress(() => draft.busy);
  const submit = async (form: Values) => {
    setChecked(true);
    if (isComplete(form)) await draft.save(send, () => (leave ? leave(form) : layer.close()));
  };
  if (draft.isGone) return <Gone />;
  return (
    <Loaded load={draft.form}>
      {(form) => (
        <Form send={() => submit(form)}>
          <div className="flex flex-col gap-4 px-5 pt-3 pb-4">
            <EarlierText draft={draft} onForget={() => setChecked(false)} />
            {children(form, checked)}
          </div>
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
