/*
 * Lets the provider fill in an advertisement and send it, in three modes: new without an `id`,
 * change with one, and submission again with `isCopy`. `useDraft` supplies the
 * `AdvertisementForm`, which holds the values and their problems; `Fields` writes each input
 * straight into it and redraws from it. The screen itself keeps just the language tab and whether
 * sending was tried. Sending checks the form, then runs through the draft, the upload bar and the
 * controller, and leaves the page on success.
 */
import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';

import { clock } from '#/platform/clock';
import { Images } from '#/provider/images';
import { pages } from '#/provider/pages';
import { Loaded } from '#/shared/api/loaded';
import { useDraft } from '#/shared/form/use-draft';
import { readWallClock } from '#/shared/time/read';
import { writeDay } from '#/shared/time/write';
import { Button } from '#/ui/button';
import { CheckBox } from '#/ui/fields/check-box';
import { DateRangeField } from '#/ui/fields/date-field';
import { focusFirstError } from '#/ui/fields/focus-first-error';
import { SelectField } from '#/ui/fields/select-field';
import { TextField } from '#/ui/fields/text-field';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { Tabs } from '#/ui/tabs/tabs';
import { digits, t } from '#/ui/texts';

import { openCreated } from './ad-created-successfully-sheet';
import { AdvertisementForm, adsTypeList } from './advertisement-form';
import { CoverField, LogoField, VideoField } from './media-fields';
import { openPreview } from './preview';
import { PvAdvertisementController } from './pv-advertisement-controller';
import { SendingBar, useSending } from './sending';

const maxDescriptionLength = 100;

interface Props {
  /** Id of the advertisement to change or to submit again; absent for a new one. */
  id?: string;
  /** Whether the page submits an ended advertisement once more. */
  isCopy?: boolean;
}

/** Form to create an advertisement, to change it or to submit it again. */
export default observer(function CreateAdvertisementScreen({ id, isCopy = false }: Props) {
  const layer = useLayer<boolean>();
  const advertisements = find(PvAdvertisementController);
  // A copy has an `id` too, that of the ended advertisement, so `id` alone does not tell a change
  // from a copy.
  const isEdit = id !== undefined && !isCopy;
  // For an existing advertisement the form comes from the server through `begin`, which can also
  // give `null` when it no longer exists.
  const draft = useDraft(
    `advertisement ${id ?? ''}`,
    () => (id ? advertisements.begin(id, isCopy) : new AdvertisementForm()),
    { edits: id !== undefined },
  );
  // Stays undefined until a tab is chosen, because the languages are known only from the form.
  // `Fields` shows the first language then.
  const [language, setLanguage] = useState<string>();
  const [tried, setTried] = useState(false);
  const element = useRef<HTMLFormElement>(null);
  const sending = useSending();
  // Undefined until the draft has loaded, hence the optional chaining in the functions below.
  const form = draft.form.value;

  const send = async () => {
    // Set before the check, so that the errors become visible even though nothing is sent.
    setTried(true);
    if (!form?.isComplete) {
      // Errors for the title and description show only on the default language's tab. If the
      // provider is on another tab, say Bangla, an empty default title would block sending without
      // a visible reason, so switch back first.
      if (form?.problems.title || form?.problems.description) setLanguage(undefined);
      focusFirstError(element.current);
      return;
    }
    // An existing advertisement only needs the page to close. After a new one, the list is set to
    // "all" and the success sheet opens.
    const leave = () => {
      navigator.leave(layer, pages.advertisements({}), true);
      if (id) return;
      advertisements.tab = 'all';
      openCreated();
    };
    // `newest` is the form to send and `earlier` an older state of it. The controller needs both,
    // so that it can recognize an advertisement that an earlier attempt has created. `sending.run`
    // provides the watch with the upload's progress and its stop signal.
    await draft.save(
      (newest, earlier) => sending.run((watch) => advertisements.send(newest, watch, earlier)),
      leave,
    );
  };

  const beginAnew = async () => {
    // An existing advertisement is tied to its `id`, so sending it again can't create a second
    // one. Resetting the same form is enough.
    if (id) return form?.reset();
    // The last request may have created an advertisement. Sending this form again would change that
    // advertisement instead of creating another one, so open a new form with the same texts.
    await draft.startOver();
    // `form` is still the old form from this render, while `draft.form.value` is read after
    // `startOver` and gives the new one. That is how the texts get across; dates, files and the
    // other values are not passed on.
    return draft.form.value?.restore({ texts: form?.texts });
  };

  // While an upload runs, its bar replaces the footer's buttons and "begin anew" is disabled, so
  // the form can't be sent twice or swapped from there. The submit button stands outside the
  // `form` element and calls `send` itself.
  return (
    <Screen
      title={t(isEdit ? 'edit_advertisement' : 'create_new_advertisement')}
      actions={
        <Button look="plain" disabled={sending.isRunning} onClick={beginAnew}>
          {t('begin_anew')}
        </Button>
      }
      footer={
        sending.isRunning ? (
          <SendingBar sending={sending} />
        ) : (
          form && (
            <div className="flex gap-2.5 *:flex-1">
              <Button look="soft" onClick={() => openPreview(form)}>
                {t('see_preview')}
              </Button>
              <Button onClick={send}>{t(isEdit ? 're_submit' : 'submit')}</Button>
            </div>
          )
        )
      }
    >
      {draft.isGone ? (
        <EmptyView picture={Images.emptyAdvertisementIcon} title={t('information_not_found')} />
      ) : (
        <Loaded load={draft.form}>
          {(shown) => (
            <form
              ref={element}
              inert={draft.busy}
              className="flex flex-col gap-5 transition-opacity inert:opacity-55"
              onSubmit={(event) => {
                // Without this the browser would submit the form natively and reload the page.
                // Pressing Enter in a field thus takes the same path as the button.
                event.preventDefault();
                void send();
              }}
            >
              <Fields form={shown} language={language} onLanguage={setLanguage} tried={tried} />
            </form>
          )}
        </Loaded>
      )}
    </Screen>
  );
});

interface FieldsProps {
  form: AdvertisementForm;
  /** Code of the selected language; `undefined` for the default text. */
  language: string | undefined;
  /**
   * Gets the code of the chosen tab, also for the default language, so that one can be selected
   * either by its code or by `undefined`.
   */
  onLanguage: (code: string) => void;
  /** Whether the user has tried to send the form. Errors only show after that. */
  tried: boolean;
}

/**
 * The first language is the default one: its tab is called "all languages", and only its title and
 * description are starred and show errors. The type decides which media fields appear: a video, or
 * the review options with a logo and a cover.
 */
const Fields = observer(function Fields({ form, language, onLanguage, tried }: FieldsProps) {
  const { languages, problems, values } = form;
  // Turns a problem's text key, such as "enter_title", into the message for a field. Before the
  // first try it returns undefined, so an untouched form does not open full of errors.
  const error = (field: keyof typeof problems) => {
    const problem = tried ? problems[field] : undefined;
    return problem && t(problem);
  };
  const nameOf = (one: (typeof languages)[number]) =>
    one.code === languages[0].code ? t('all_languages') : one.fullName;
  // Falls back to the default language when no tab was chosen or the code is not in the list.
  const shown = languages.find((one) => one.code === language) ?? languages[0];
  // The form keeps days as written text, while the date field works with values read from it. The
  // field gets a range only if both ends can be read. On a change the days are written back as
  // text, and a cleared range is stored as undefined.
  const [start, end] = [values.dates?.start, values.dates?.end].map(readWallClock);
  const { code } = shown;
  const isDefault = code === languages[0].code;
  const { title, description } = form.textIn(code);
  return (
    <>
      <SelectField
        starred
        label={t('ads_type')}
        value={values.adsType}
        onChange={(adsType) => form.write({ adsType })}
        options={adsTypeList.map((type) => ({ value: type, label: t(type) }))}
      />
      <DateRangeField
        starred
        label={t('validation')}
        value={start && end && { start, end }}
        onChange={(dates) =>
          form.write({ dates: dates && { start: writeDay(dates.start), end: writeDay(dates.end) } })
        }
        from={clock.today}
        error={error('dates')}
      />
      <section className="card overflow-hidden">
        <Tabs
          label={t('language')}
          tabs={languages.map((one) => ({ value: one.code, label: nameOf(one) }))}
          value={code}
          onChange={onLanguage}
        />
        <div className="flex flex-col gap-4 p-4">
          {isDefault && <p className="text-hint text-small">{t('default_text_hint')}</p>}
          <TextField
            starred={isDefault}
            label={`${t('title')} (${nameOf(shown)})`}
            value={title}
            onChange={(text) => form.writeText(code, { title: text })}
            error={isDefault ? error('title') : undefined}
          />
          <TextField
            starred={isDefault}
            label={`${t('ads_description')} (${nameOf(shown)})`}
            rows={3}
            maxLength={maxDescriptionLength}
            hint={digits(`${description.length} / ${maxDescriptionLength}`)}
            value={description}
            onChange={(text) => form.writeText(code, { description: text })}
            error={isDefault ? error('description') : undefined}
          />
        </div>
      </section>
      {form.isVideo ? (
        <VideoField
          medium={values.video}
          onChange={(video) => form.write({ video })}
          label={t('upload_video')}
          error={error('video')}
        />
      ) : (
        <>
          <fieldset>
            <legend className="text-default font-medium">{t('show_review_ratings')}</legend>
            <div className="flex flex-wrap gap-x-8">
              <CheckBox checked={values.review} onChange={(review) => form.write({ review })}>
                {t('number_of_reviews')}
              </CheckBox>
              <CheckBox checked={values.rating} onChange={(rating) => form.write({ rating })}>
                {t('ratings')}
              </CheckBox>
            </div>
          </fieldset>
          <LogoField
            medium={values.logo}
            onChange={(logo) => form.write({ logo })}
            label={t('logo/profile')}
            error={error('logo')}
          />
          <CoverField
            medium={values.cover}
            onChange={(cover) => form.write({ cover })}
            label={t('upload_cover_image')}
            error={error('cover')}
          />
        </>
      )}
    </>
  );
});
