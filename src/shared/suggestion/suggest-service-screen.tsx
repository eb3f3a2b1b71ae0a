/*
 * Shows the page on which users suggest a missing service. Its single submit button first unfolds
 * the fields and, once they are shown, validates and sends them. The draft owns the form and hands
 * it to the controller when it is saved, and a successful save resets the page for another
 * suggestion. The action in the title bar leads to the suggestions sent so far.
 */
import { List } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { EarlierText } from '#/shared/form/earlier-text';
import { useDraft } from '#/shared/form/use-draft';
import { SharedImages } from '#/shared/images/pictures';
import { side } from '#/shared/side/side';
import { Button } from '#/ui/button';
import { Form } from '#/ui/fields/form';
import { enterLeadsOn } from '#/ui/fields/next-field';
import { SelectField } from '#/ui/fields/select-field';
import { TextField } from '#/ui/fields/text-field';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';
import { word } from '#/ui/words';

import { SuggestionForm, SuggestServiceController } from './suggest-service-controller';
import { thank } from './thanks';

export default observer(function SuggestServiceScreen() {
  const [suggestions] = useState(() => new SuggestServiceController());
  // The role is part of the key, so a customer's draft and a provider's draft are kept apart.
  const draft = useDraft(`suggestion of a ${side().role}`, () => new SuggestionForm());
  /** Whether the fields are shown. At first the page only explains what it is for. */
  const [isOpen, setOpen] = useState(false);
  // Whether a press has asked for the fields to be sent. Until then, empty fields show no errors.
  const [checked, setChecked] = useState(false);
  // `void` makes the effect return undefined; React would otherwise take the returned promise for
  // a cleanup function.
  useEffect(() => void suggestions.getCategoryList(), [suggestions]);
  const form = draft.form.value;
  // A draft with changes shows its fields even before the first press, so text already entered is
  // never hidden behind the introduction.
  const showInputField = isOpen || draft.isChanged;

  // Handles both jobs of the button. On an untouched page `showInputField` is false, so the press
  // only unfolds the fields. On the next press it is true: with an empty service name, `checked`
  // becomes true, the error appears and nothing is sent.
  const press = async () => {
    setOpen(true);
    // `showInputField` still has its value from the last render, although `setOpen(true)` has just
    // run. The press that unfolds the fields therefore doesn't mark them as missing.
    setChecked(showInputField);
    if (!showInputField || !form?.isComplete) return;
    // Read before the save is awaited, because the user may have moved to another page by the time
    // it ends.
    const { here } = navigator;
    // Thanks the user, and empties the form for another suggestion.
    const beginAnew = () => {
      // Without this, the new empty form would show errors on all three fields at once.
      setChecked(false);
      // Only a provider who is still on this page gets the folded form and the thank-you sheet.
      // Others get a message, which also suits a page that the user has opened in the meantime.
      // For customers the fields stay unfolded.
      if (side().role === 'provider' && !here.isLeft) {
        setOpen(false);
        thank();
      } else showMessage(t('service_request_placed_successfully_to_admin'), { type: 'success' });
      return draft.startOver();
    };
    // `earlier` lets the controller recognise a suggestion that was sent from a previous form, so
    // that it doesn't go out twice.
    await draft.save((sent, earlier) => suggestions.submitNewServiceRequest(sent, earlier), beginAnew);
  };
  return (
    <Screen title={t('service_request')} actions={<SeeRequests />}>
      <div
        className="mx-auto w-full max-w-120"
        // Ignore the second click of a double click: it would send the form that the first click has just
        // opened.
        onClickCapture={(event) => {
          // `detail` counts clicks in quick succession and is 0 for a press from the keyboard, so
          // Enter and Space still work. Only the browser's default action is stopped; `onClick`
          // handlers inside still run.
          if (event.detail > 1) event.preventDefault();
        }}
      >
        <Form send={press} className="flex flex-col items-center text-center">
          <h2 className="text-extra-large mt-2 font-bold">{t('tell_us_more_about_your_service')}</h2>
          <p className="text-hint mt-1.5 text-pretty">{t('suggest_more_service_that_you_willing')}</p>
          <img
            src={SharedImages.suggestServiceIcon}
            alt=""
            className={`my-6 transition-[width] duration-500 ${showInputField ? 'w-18' : 'w-36'}`}
          />
          <div
            inert={!showInputField}
            className={`grid w-full text-start transition-[grid-template-rows,opacity] duration-500 ${showInputField ? 'grid-rows-[1fr]' : 'grid-rows-[0fr] opacity-0'}`}
          >
            <div className="min-h-0 overflow-hidden">
              {/* The padding leaves room for the focus rings around the fields. */}
              <div className="flex flex-col gap-4 p-1 pb-7">
                <EarlierText draft={draft} onForget={() => setChecked(false)} />
                {form && <SuggestServiceInputField form={form} suggestions={suggestions} checked={checked} />}
              </div>
            </div>
          </div>
          <Button type="submit" className="w-60">
            {t(showInputField ? 'send_request' : 'request_for_service')}
          </Button>
        </Form>
      </div>
    </Screen>
  );
});

const SeeRequests = observer(function SeeRequests() {
  // Without a suggestions link for this side, the button leads to the start page.
  const open = () => navigator.to(side().links.suggestions?.() ?? '/');
  if (layout.isDesktop) {
    return (
      <Button look="outlined" onClick={open}>
        {t('see_request')}
      </Button>
    );
  }
  return (
    <button type="button" aria-label={t('see_request')} onClick={open} className="icon-button size-11">
      <List size={22} />
    </button>
  );
});

/**
 * Shows the three fields of the form. The category can't be chosen until its list has loaded, and
 * the retry button appears only if loading failed with no list to fall back on.
 */
const SuggestServiceInputField = observer(function SuggestServiceInputField({
  form,
  suggestions: { categoryList, categories },
  checked,
}: {
  form: SuggestionForm;
  suggestions: SuggestServiceController;
  /** Whether fields without a value are marked. */
  checked: boolean;
}) {
  // Read again on each render, so an error goes away once its field has a value. With only the
  // name filled in, the category and the description stay marked.
  const problems: Partial<typeof form.problems> = checked ? form.problems : {};
  return (
    <>
      <SelectField
        starred
        label={t('service_category')}
        placeholder={t('select_category')}
        error={problems.category}
        disabled={!categoryList.value}
        hint={
          categoryList.failed &&
          !categoryList.value && (
            <button type="button" className="link min-h-11" onClick={() => void categoryList.retry()}>
              {word('try_again')}
            </button>
          )
        }
        options={categories}
        {...form.field('categoryId')}
      />
      <TextField
        starred
        label={t('service_name')}
        placeholder={t('service_name_hint')}
        enterKeyHint="next"
        onKeyDown={enterLeadsOn}
        maxLength={191}
        {...form.field('serviceName')}
        error={problems.name}
      />
      <TextField
        starred
        rows={2}
        label={t('provide_some_details')}
        placeholder={t('suggestion_hint')}
        {...form.field('serviceDescription')}
        error={problems.description}
      />
    </>
  );
});
