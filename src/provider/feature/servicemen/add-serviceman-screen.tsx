/*
 * Collects the data of a serviceman in two steps, `general` and `account`, and either adds him or
 * updates him. The outer screen opens the draft and waits for its form, and `ServicemanFields`
 * keeps the current step, the steps whose errors are visible, and the texts of fields the server
 * refused. Submitting checks the step first, then what the other step must provide, and only then
 * saves through the draft. Phones show the steps as pages, wider layouts as tabs above one set of
 * fields.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { IdentityFields } from '#/provider/feature/business/identity-fields';
import { PictureField } from '#/provider/feature/business/picture-field';
import { Images } from '#/provider/images';
import { pages } from '#/provider/pages';
import { Loaded } from '#/shared/api/loaded';
import type { Draft } from '#/shared/form/draft';
import { EarlierText } from '#/shared/form/earlier-text';
import { useRefusals } from '#/shared/form/refusals';
import { useDraft } from '#/shared/form/use-draft';
import { Button } from '#/ui/button';
import { Form } from '#/ui/fields/form';
import { enterLeadsOn } from '#/ui/fields/next-field';
import { PhoneField } from '#/ui/fields/phone-field';
import { TextField } from '#/ui/fields/text-field';
import { useLayer } from '#/ui/layer';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { TabPages } from '#/ui/tabs/tab-pages';
import { Tabs } from '#/ui/tabs/tabs';
import { t, type TextKey } from '#/ui/texts';
import { useStep } from '#/ui/use-step';
import { layout } from '#/ui/width';

import { newServiceman } from './new-serviceman';
import { PvServicemanSetupController, type ShowRefused } from './pv-serviceman-setup-controller';
import { type Asked, type Name, ServicemanForm, type Step, steps } from './serviceman-form';

/** Form to add a serviceman, or to change an existing one. */
export default observer(function AddNewServicemanScreen({ id }: { id?: string }) {
  const team = find(PvServicemanSetupController);
  const isThere = (form: ServicemanForm) => newServiceman().isThere(form.sent({ withPassword: false }));
  // An existing serviceman is opened as an edit. Only a new one needs the check whether he has
  // been added already.
  const kind = id ? { edits: true } : { isThere };
  // Read only once, because turning the phone, such as for a photo, must not change the layout of the form.
  const [isPhone] = useState(layout.isPhone);
  // With an id, the form starts from the loaded serviceman and the draft belongs to him. Without
  // one, the form starts empty, and new servicemen share one draft key.
  const draft = useDraft(`serviceman ${id ?? ''}`, () => (id ? team.begin(id) : new ServicemanForm()), kind);
  return (
    <Screen title={t(id ? 'edit_service_man' : 'add_serviceman')} width={480} bare={isPhone}>
      {draft.isGone ? (
        <EmptyView picture={Images.serviceManImage} title={t('serviceman_is_gone')} />
      ) : (
        <Loaded load={draft.form}>
          {(form) => <ServicemanFields draft={draft} form={form} isPhone={isPhone} />}
        </Loaded>
      )}
    </Screen>
  );
});

/**
 * Because of `satisfies`, a new step without a label here doesn't compile.
 */
const names = { general: 'about_serviceman', account: 'serviceman_sign_in' } satisfies Record<Step, TextKey>;

interface ServicemanProps {
  draft: Draft<ServicemanForm>;
  form: ServicemanForm;
  isPhone: boolean;
}

const ServicemanFields = observer(function ServicemanFields({ draft, form, isPhone }: ServicemanProps) {
  const team = find(PvServicemanSetupController);
  const layer = useLayer();
  const [step, setStep] = useState<Step>('general');
  // Steps whose errors are shown. A step may be in here twice, which does no harm because the
  // array is only searched with `includes`.
  const [tried, setTried] = useState<readonly Step[]>([]);
  const head = useStep(step);
  const { email, phone, dialCode } = form.values;
  // The phone number includes the dial code, so that changing only the code also counts as a
  // different number.
  const refusals = useRefusals({ email, phone: dialCode + phone });
  const isNew = !form.serviceman;
  // An existing serviceman can be saved from either step. A new one can't be saved from `general`,
  // where submitting leads on to `account`.
  const isLast = !isNew || step === 'account';

  const show = (wrong: Step) => {
    setTried((before) => [...before, wrong]);
    setStep(wrong);
  };
  // Unlike `show`, this doesn't add the step to `tried`: the server's texts appear through
  // `refusals.of`, even while the form's own errors are still hidden.
  const refuse: ShowRefused = (wrong, texts) => {
    refusals.keep(texts);
    setStep(wrong);
  };
  // The order matters: the visible step is checked before the form leads on or saves, so the user
  // first sees the errors of the fields in front of him.
  const submit = async () => {
    if (!form.isComplete(step)) return show(step);
    if (!isLast) return setStep('account');
    // The password is sent only from the step that shows it. A new serviceman is always saved from
    // there, so his password is always included.
    const withPassword = step === 'account';
    // Check the e-mail address even if its field is on the other tab, because it is always sent.
    if (!withPassword && form.problemOf('email')) return show('account');
    // The tabs can be changed without submitting, so `account` may be complete while `general`
    // isn't.
    if (withPassword && !form.isComplete('general')) {
      showMessage(t('fill_in_all_required_field'), { type: 'info' });
      return show('general');
    }
    // When an existing serviceman is saved from `general`, a password typed in the other step
    // wasn't sent. Stay on the form and open that step, because leaving would drop the password
    // without a word.
    const leave = () => {
      if (!withPassword && form.values.password) {
        setStep('account');
        return showMessage(t('password_not_saved_yet'), { type: 'info' });
      }
      return navigator.leave(layer, pages.servicemen({}));
    };
    // `earlier` matters only when adding: it lets the new request recognize a serviceman whom a
    // previous attempt has already added.
    return draft.save(
      (newest, earlier) =>
        isNew ? team.add(newest, refuse, earlier) : team.update(newest, { withPassword }, refuse),
      leave,
    );
  };
  // Takes the part as a parameter instead of reading `step`, because the phone layout builds both
  // parts at once. Each then has its own button: for a new serviceman, `general` says `next_step`
  // and `account` says `save`.
  const fieldsOf = (part: Step) => {
    const Fields = part === 'general' ? GeneralFields : AccountFields;
    return (
      <>
        <Fields form={form} checked={tried.includes(part)} refused={refusals.of} />
        <Button type="submit" wide className="mt-2">
          {t(isNew && part === 'general' ? 'next_step' : 'save')}
        </Button>
      </>
    );
  };
  const tabs = steps.map((value) => ({ value, label: t(names[value]) }));
  const chosen = { label: t('serviceman_details'), value: step, onChange: setStep };
  // Forgetting the earlier text also hides the errors, so that the fields don't complain before
  // the next attempt to submit.
  const earlier = <EarlierText draft={draft} onForget={() => setTried([])} />;
  if (isPhone) {
    return (
      <Form send={submit} className="flex flex-1 flex-col">
        <div className="px-4 pt-4 empty:hidden">{earlier}</div>
        <div ref={head} className="flex flex-1 flex-col">
          <TabPages
            {...chosen}
            pages={tabs.map((tab) => ({
              ...tab,
              view: <div className="paper gap-4">{fieldsOf(tab.value)}</div>,
            }))}
          />
        </div>
      </Form>
    );
  }
  return (
    <Form send={submit} className="flex flex-1 flex-col gap-4">
      <div ref={head} className="-mx-4 -mt-4 mb-1">
        <Tabs {...chosen} wide tabs={tabs} />
      </div>
      {earlier}
      {fieldsOf(step)}
    </Form>
  );
});

interface FieldsProps {
  form: ServicemanForm;
  /** Whether to show errors. */
  checked: boolean;
  /** Returns the server's error text for a field that it has refused. */
  refused: (name: string) => string | undefined;
}

const errorOf = ({ form, checked }: FieldsProps, name: Asked) => (checked ? form.problemOf(name) : undefined);

/**
 * The form's own error comes before the server's refusal, which is shown regardless of `checked`.
 * `error` and `onKeyDown` follow the spread, so they win over properties of the same name from
 * `field`.
 */
const textOf = (props: FieldsProps, name: Name & Asked, label: TextKey) => ({
  label: t(label),
  starred: true,
  ...props.form.field(name),
  error: errorOf(props, name) ?? props.refused(name),
  onKeyDown: enterLeadsOn,
});

/**
 * `textOf` covers only the typed fields. The picture and the dial code write their values to the
 * form themselves.
 */
const GeneralFields = observer(function GeneralFields(props: FieldsProps) {
  const { form } = props;
  return (
    <>
      <PictureField
        label={t('his_picture')}
        shape="1:1"
        starred
        stored={form.serviceman?.user.profileImageFullPath}
        picked={form.values.portrait}
        onPick={(portrait) => form.write({ portrait })}
        error={errorOf(props, 'portrait')}
      />
      <div className="tablet:grid-cols-2 grid gap-4">
        <TextField {...textOf(props, 'firstName', 'first_name')} autoCapitalize="words" autoComplete="off" />
        <TextField {...textOf(props, 'lastName', 'last_name')} autoCapitalize="words" autoComplete="off" />
      </div>
      <PhoneField
        {...textOf(props, 'phone', 'phone_number')}
        dialCode={form.values.dialCode}
        onDialCode={(code) => form.write({ dialCode: code })}
        placeholder="1712 345678"
      />
      <IdentityFields form={form} checked={props.checked} />
    </>
  );
});

/**
 * The provider fills this in for somebody else. The `autoComplete` values ask the browser not to
 * offer the provider's own e-mail address or saved password.
 */
const AccountFields = observer(function AccountFields(props: FieldsProps) {
  return (
    <>
      <p className="text-hint">{t('serviceman_sign_in_hint')}</p>
      <TextField {...textOf(props, 'email', 'email_address')} type="email" autoComplete="off" />
      <TextField {...textOf(props, 'password', 'password')} type="password" autoComplete="new-password" />
      <TextField
        {...textOf(props, 'confirmation', 'confirm_password')}
        type="password"
        autoComplete="new-password"
      />
    </>
  );
});
