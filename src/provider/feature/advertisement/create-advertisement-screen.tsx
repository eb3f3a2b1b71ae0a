import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';

import { Images } from '#/provider/images';
import { Load } from '#/shared/api/load';
import { Loaded } from '#/shared/api/loaded';
import { Button } from '#/ui/button';
import { CheckBox } from '#/ui/check-box';
import { DateRangeField } from '#/ui/date-field';
import { EmptyView } from '#/ui/empty-view';
import { focusFirstError } from '#/ui/focus-first-error';
import { useLayer } from '#/ui/layer';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { SelectField } from '#/ui/select-field';
import { Tabs } from '#/ui/tabs';
import { TextField } from '#/ui/text-field';
import { digits, t } from '#/ui/texts';

import { openCreated } from './ad-created-successfully-sheet';
import type { AdvertisementData } from './advertisement-data';
import { AdvertisementForm, adsTypeList } from './advertisement-form';
import { leaveForList } from './leave-for-list';
import { CoverField, LogoField, VideoField } from './media-fields';
import { openPreview } from './preview';
import { PvAdvertisementController } from './pv-advertisement-controller';
import { SendingBar, useSending } from './sending';

/** Of a description. */
const mostLetters = 100;

interface Props {
  /** Of the advertisement that changes; without it a new one is written. */
  id?: string;
  /** It has ended, and is sent once more. */
  isCopy?: boolean;
}

/** Where an advertisement is written, changed, or sent again. */
export default observer(function CreateAdvertisementScreen({ id, isCopy = false }: Props) {
  const [existing] = useState(() => new Load<AdvertisementData | null>());
  useEffect(() => {
    if (id) void existing.from(() => find(PvAdvertisementController).getAdvertisementDetails(id));
  }, [existing, id]);
  if (!id) return <Form />;
  if (existing.value) return <Form existing={existing.value} isCopy={isCopy} />;
  return (
    <Screen title={t(isCopy ? 'create_new_advertisement' : 'edit_advertisement')}>
      <Loaded load={existing}>
        {() => <EmptyView picture={Images.emptyAdvertisementIcon} title={t('information_not_found')} />}
      </Loaded>
    </Screen>
  );
});

interface FormProps {
  existing?: AdvertisementData;
  isCopy?: boolean;
}

const Form = observer(function Form({ existing, isCopy = false }: FormProps) {
  const layer = useLayer<boolean>();
  const [form] = useState(() => new AdvertisementForm(existing, isCopy));
  const [language, setLanguage] = useState(form.languages[0].code);
  const [tried, setTried] = useState(false);
  const element = useRef<HTMLFormElement>(null);
  const sending = useSending();
  const isEdit = existing && !isCopy;
  useEffect(() => () => form.dispose(), [form]);

  const send = async () => {
    setTried(true);
    if (!form.isComplete) {
      const { title, description } = form.problems;
      if (title || description) setLanguage(form.languages[0].code);
      focusFirstError(element.current);
      return;
    }
    const isSent = await sending.run((watch) => find(PvAdvertisementController).send(form, watch));
    if (!isSent) return;
    leaveForList(layer, true);
    if (!existing) openCreated();
  };

  return (
    <Screen
      title={t(isEdit ? 'edit_advertisement' : 'create_new_advertisement')}
      actions={
        <Button look="plain" disabled={sending.isRunning} onClick={() => form.reset()}>
          {t('begin_anew')}
        </Button>
      }
      footer={
        sending.isRunning ? (
          <SendingBar sending={sending} />
        ) : (
          <div className="flex gap-2.5 *:flex-1">
            <Button look="soft" onClick={() => openPreview(form)}>
              {t('see_preview')}
            </Button>
            <Button onClick={() => void send()}>{t(isEdit ? 're_submit' : 'submit')}</Button>
          </div>
        )
      }
    >
      <form
        ref={element}
        inert={sending.isRunning}
        className="flex flex-col gap-5 transition-opacity inert:opacity-55"
        onSubmit={(event) => {
          event.preventDefault();
          void send();
        }}
      >
        <Fields form={form} language={language} onLanguage={setLanguage} tried={tried} />
      </form>
    </Screen>
  );
});

interface FieldsProps {
  form: AdvertisementForm;
  language: string;
  onLanguage: (code: string) => void;
  /** Only then it is time to say what is missing. */
  tried: boolean;
}

const Fields = observer(function Fields({ form, language, onLanguage, tried }: FieldsProps) {
  const { languages, problems } = form;
  const error = (field: keyof typeof problems) => {
    const problem = tried ? problems[field] : undefined;
    return problem && t(problem);
  };
  const nameOf = (one: (typeof languages)[number]) =>
    one.code === languages[0].code ? t('all_languages') : one.fullName;
  const shown = languages.find((one) => one.code === language) ?? languages[0];
  const { code } = shown;
  const isDefault = code === languages[0].code;
  const { title, description } = form.textIn(code);
  return (
    <>
      <SelectField
        starred
        label={t('ads_type')}
        value={form.adsType}
        onChange={(type) => {
          form.adsType = type;
        }}
        options={adsTypeList.map((type) => ({ value: type, label: t(type) }))}
      />
      <DateRangeField
        starred
        label={t('validation')}
        value={form.dates}
        onChange={(dates) => {
          form.dates = dates;
        }}
        from={new Date()}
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
            onChange={(text) => form.write(code, { title: text })}
            error={isDefault ? error('title') : undefined}
          />
          <TextField
            starred={isDefault}
            label={`${t('ads_description')} (${nameOf(shown)})`}
            rows={3}
            maxLength={mostLetters}
            hint={digits(`${description.length} / ${mostLetters}`)}
            value={description}
            onChange={(text) => form.write(code, { description: text })}
            error={isDefault ? error('description') : undefined}
          />
        </div>
      </section>
      {form.isVideo ? (
        <VideoField medium={form.video} label={t('upload_video')} error={error('video')} />
      ) : (
        <>
          <fieldset>
            <legend className="text-default font-medium">{t('show_review_ratings')}</legend>
            <div className="flex flex-wrap gap-x-8">
              <CheckBox
                checked={form.isReviewChecked}
                onChange={(checked) => {
                  form.isReviewChecked = checked;
                }}
              >
                {t('number_of_reviews')}
              </CheckBox>
              <CheckBox
                checked={form.isRatingChecked}
                onChange={(checked) => {
                  form.isRatingChecked = checked;
                }}
              >
                {t('ratings')}
              </CheckBox>
            </div>
          </fieldset>
          <LogoField medium={form.logo} label={t('logo/profile')} error={error('logo')} />
          <CoverField medium={form.cover} label={t('upload_cover_image')} error={error('cover')} />
        </>
      )}
    </>
  );
});
