import { observer } from 'mobx-react-lite';
import { type FormEvent, type ReactNode, useEffect, useRef, useState } from 'react';

import { Loaded } from '#/shared/api/loaded';
import { FormSkeleton } from '#/shared/form/draft-form';
import type { Draft } from '#/shared/form/old-draft';
import { Button } from '#/ui/button';
import { confirm } from '#/ui/confirm';
import { focusFirstError } from '#/ui/focus-first-error';
import { t } from '#/ui/texts';

interface DraftFormProps<Form extends { readonly content: unknown }> {
  draft: Draft<Form>;
  /** Says whether it was saved; the user has been told why not. */
  save: () => Promise<boolean>;
  /** What its button says. */
  button: string;
  /** Whether everything is filled in well. Else the first wrong field comes into view. */
  isComplete?: (form: Form) => boolean;
  /** The fields; once they were tried to be saved, with what is wrong. */
  children: (form: Form, checked: boolean) => ReactNode;
}

/** A form that keeps what is typed until it is saved, with its button always in sight. It fills a page or a tab. */
export const DraftForm = observer(function DraftForm<Form extends { readonly content: unknown }>({
  draft,
  save,
  button,
  isComplete = () => true,
  children,
}: DraftFormProps<Form>) {
  const element = useRef<HTMLFormElement>(null);
  const [checked, setChecked] = useState(false);
  useEffect(() => void draft.open(), [draft]);
  const submit = async (event: FormEvent) => {
    event.preventDefault();
    const form = draft.form.value;
    if (!form || draft.busy) return;
    setChecked(true);
    if (!isComplete(form)) focusFirstError(element.current);
    else if (await save()) setChecked(false);
  };
  const askToStartOver = () =>
    confirm({
      title: t('undo_all_changes'),
      yes: t('start_over'),
      run: () => {
        setChecked(false);
        void draft.startOver();
      },
    });
  return (
    <Loaded load={draft.form} placeholder={<FormSkeleton />}>
      {(form) => (
        <form
          ref={element}
          noValidate
          onSubmit={(event) => void submit(event)}
          className="bg-ground flex min-h-full flex-1 flex-col"
        >
          {/* What is typed while it is sent would be lost when the form begins anew. */}
          <div
            inert={draft.busy}
            className="tablet:p-6 mx-auto flex w-full max-w-[768px] flex-1 flex-col gap-3 p-4"
          >
            {children(form, checked)}
          </div>
          <footer className="bottom-bar bg-card border-line sticky bottom-0 z-5 border-t pb-(--safe-bottom)">
            <div className="mx-auto flex max-w-[512px] gap-2.5 px-4 py-3 *:flex-1">
              {draft.isChanged && !draft.busy && (
                <Button look="soft" onClick={askToStartOver}>
                  {t('start_over')}
                </Button>
              )}
              <Button type="submit" busy={draft.busy}>
                {button}
              </Button>
            </div>
          </footer>
        </form>
      )}
    </Loaded>
  );
}) as <Form extends { readonly content: unknown }>(props: DraftFormProps<Form>) => ReactNode;
