import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';

import type { Outcome } from '#/shared/api/change';
import { Loaded } from '#/shared/api/loaded';
import { Button } from '#/ui/button';
import { Form } from '#/ui/fields/form';
import { useLayer } from '#/ui/layer';
import { confirm } from '#/ui/panels/confirm';
import { EmptyView } from '#/ui/status/empty-view';
import { Skeleton, Skeletons, TextSkeleton } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';

import type { Draft, Writable } from './draft';
import { EarlierText } from './earlier-text';

interface DraftFormProps<Values extends Writable> {
  draft: Draft<Values>;
  /**
   * Sends the form and returns the outcome. If the outcome of an earlier attempt is unknown, `earlier` is the
   * form that was sent then.
   */
  send: (form: Values, earlier?: Values) => Promise<Outcome>;
  /** Opens the next page after saving. Without `leave` the form stays, and loads the saved values. */
  leave?: () => unknown;
  button: string;
  /** Whether to show a second button, which undoes all changes. By default only existing records have it. */
  canStartOver?: boolean;
  /** Whether all fields are valid. If not, the first wrong one gets the focus. */
  isComplete?: (form: Values) => boolean;
  /** Draws the fields. `checked` is true once the user has tried to save: then the fields show their errors. */
  children: (form: Values, checked: boolean) => ReactNode;
  /** Shown if the record no longer exists. */
  gone?: ReactNode;
}

/** A form that fills a page or a tab. Its save button is always visible. */
export const DraftForm = observer(function DraftForm<Values extends Writable>({
  draft,
  send,
  leave,
  button,
  canStartOver = draft.edits,
  isComplete = () => true,
  children,
  gone = <Gone />,
}: DraftFormProps<Values>) {
  const layer = useLayer();
  const [checked, setChecked] = useState(false);
  const submit = async (form: Values) => {
    setChecked(true);
    if (!isComplete(form)) return;
    await draft.save(send, async () => {
      setChecked(false);
      await leave?.();
      if (layer.open) await draft.reload();
    });
  };
  const startOver = t(draft.edits ? 'start_over' : 'reset');
  const askToStartOver = () =>
    confirm({
      title: t(draft.edits ? 'undo_all_changes' : 'clear_all_written'),
      yes: startOver,
      run: () => {
        setChecked(false);
        void draft.startOver();
      },
    });
  if (draft.isGone) return gone;
  return (
    <Loaded load={draft.form} placeholder={<FormSkeleton />}>
      {(form) => (
        <Form send={() => submit(form)} className="bg-ground flex min-h-full flex-1 flex-col">
          <div className="tablet:p-6 desktop:flex-none desktop:px-0 mx-auto flex w-full max-w-[768px] flex-1 flex-col gap-3 p-4">
            <EarlierText draft={draft} onForget={() => setChecked(false)} />
            {children(form, checked)}
          </div>
          <footer className="bottom-bar bg-card border-line desktop:static desktop:border-0 desktop:bg-transparent desktop:**:scroll-mb-0! sticky bottom-0 z-5 border-t pb-(--safe-bottom)">
            <div className="desktop:max-w-none desktop:justify-end desktop:px-0 desktop:*:max-w-60 mx-auto flex max-w-[512px] gap-2.5 px-4 py-3 *:flex-1">
              {canStartOver && draft.isChanged && !draft.isRestored && !draft.busy && (
                <Button look="soft" onClick={askToStartOver}>
                  {startOver}
                </Button>
              )}
              <Button type="submit">{button}</Button>
            </div>
          </footer>
        </Form>
      )}
    </Loaded>
  );
}) as <Values extends Writable>(props: DraftFormProps<Values>) => ReactNode;

/** Message in place of a form whose record somebody else has deleted. */
export const Gone = () => <EmptyView title={t('it_is_gone')} />;

export const FormSkeleton = () => (
  <div className="bg-ground tablet:p-6 flex-1 p-4">
    <Skeletons count={5} className="card mx-auto flex max-w-[720px] flex-col gap-4 p-4">
      <TextSkeleton className="mb-1.5 w-1/3" />
      <Skeleton className="h-11.5 rounded-lg" />
    </Skeletons>
  </div>
);

interface FormCardProps {
  title: string;
  hint?: string;
  children: ReactNode;
}

/** A card with a heading, for fields that belong together. */
export const FormCard = ({ title, hint, children }: FormCardProps) => (
  <section className="card flex flex-col gap-4 p-4">
    <div>
      <h2 className="text-large font-bold">{title}</h2>
      {hint && <p className="text-hint mt-0.5">{hint}</p>}
    </div>
    {children}
  </section>
);
