import { observer } from 'mobx-react-lite';
import { type FormEvent, useEffect, useRef, useState } from 'react';

import { IdentityFields } from '#/provider/feature/business/identity-fields';
import { PictureField } from '#/provider/feature/business/picture-field';
import { Images } from '#/provider/images';
import { pages } from '#/provider/pages';
import { Refusal } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { Loaded } from '#/shared/api/loaded';
import { Button } from '#/ui/button';
import { EmptyView } from '#/ui/empty-view';
import { focusFirstError } from '#/ui/focus-first-error';
import { forThisPage } from '#/ui/for-this-page';
import { useLayer } from '#/ui/layer';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { PhoneField } from '#/ui/phone-field';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { Tabs } from '#/ui/tabs';
import { TextField } from '#/ui/text-field';
import { t, type TextKey } from '#/ui/texts';

import { PvServicemanSetupController } from './pv-serviceman-setup-controller';
import { type Asked, type Name, ServicemanForm, type Step, steps } from './serviceman-form';

/** Takes somebody into the team, or changes what is known of one who is in it. */
export default observer(function AddNewServicemanScreen({ id }: { id?: string }) {
  const [form] = useState(() => new Load<ServicemanForm | null>());
  const team = find(PvServicemanSetupController);
  const { newForm } = team;
  useEffect(() => {
    if (!id) form.set(newForm);
  }, [form, id, newForm]);
  useEffect(() => {
    if (!id) return;
    void form.from(async () => {
      const serviceman = await team.getServiceman(id);
      return serviceman && !(serviceman instanceof Refusal) ? new ServicemanForm(serviceman) : serviceman;
    });
  }, [form, id, team]);
  return (
    <Screen title={t(id ? 'edit_service_man' : 'add_serviceman')} width={480}>
      <Loaded load={form}>
        {(shown) =>
          shown ? (
            <ServicemanFields form={shown} />
          ) : (
            <EmptyView picture={Images.serviceManImage} title={t('serviceman_is_gone')} />
          )
        }
      </Loaded>
    </Screen>
  );
});

const names = { general: 'about_serviceman', account: 'serviceman_sign_in' } satisfies Record<Step, TextKey>;

const ServicemanFields = observer(function ServicemanFields({ form }: { form: ServicemanForm }) {
  const layer = useLayer();
  const element = useRef<HTMLFormElement>(null);
  const [step, setStep] = useState<Step>('general');
  const [tried, setTried] = useState<readonly Step[]>([]);
  const isNew = !form.serviceman;
  const isLast = !isNew || step === 'account';

  const show = (wrong: Step) => {
    setTried((before) => [...before, wrong]);
    setStep(wrong);
    focusFirstError(element.current);
  };
  const submit = async (event: FormEvent) => {
    event.preventDefault();
    if (form.busy) return;
    if (!form.isComplete(step)) return show(step);
    if (!isLast) return setStep('account');
    const withPassword = step === 'account';
    // The e-mail address stands on the other page, and goes along all the same.
    if (!withPassword && form.problemOf('email')) return show('account');
    if (withPassword && !form.isComplete('general')) {
      showMessage(t('fill_in_all_required_field'), { type: 'info' });
      return show('general');
    }
    form.busy = true;
    const saving = find(PvServicemanSetupController).save(form, { withPassword });
    const isSaved = await forThisPage(saving.finally(() => (form.busy = false)));
    if (!isSaved && form.refusedStep) setStep(form.refusedStep);
    if (!isSaved) return;
    if (navigator.canGoBack) layer.close();
    else navigator.replaceAll(pages.servicemen({}));
  };
  const Fields = step === 'general' ? GeneralFields : AccountFields;
  return (
    <form
      ref={element}
      noValidate
      onSubmit={(event) => void submit(event)}
      className="flex flex-1 flex-col gap-4"
    >
      <Tabs
        wide
        label={t('serviceman_details')}
        tabs={steps.map((value) => ({ value, label: t(names[value]) }))}
        value={step}
        onChange={setStep}
        className="-mx-4 -mt-4 mb-1"
      />
      <Fields form={form} checked={tried.includes(step)} />
      <Button type="submit" wide busy={form.busy} className="mt-2">
        {t(isLast ? 'save' : 'next_step')}
      </Button>
    </form>
  );
});

interface FieldsProps {
  form: ServicemanForm;
  /** What is missing or wrong shows. */
  checked: boolean;
}

const errorOf = ({ form, checked }: FieldsProps, name: Asked) => (checked ? form.problemOf(name) : undefined);

const textOf = (props: FieldsProps, name: Name & Asked, label: TextKey) => ({
  label: t(label),
  starred: true,
  value: props.form.values[name],
  onChange: (value: string) => props.form.write(name, value),
  error: errorOf(props, name),
});

const GeneralFields = observer(function GeneralFields(props: FieldsProps) {
  const { form } = props;
  return (
    <>
      <PictureField
        label={t('his_picture')}
        shape="1:1"
        starred
        stored={form.serviceman?.user.profileImageFullPath}
        picked={form.portrait}
        onPick={(picture) => {
          form.portrait = picture;
        }}
        error={errorOf(props, 'portrait')}
      />
      <div className="tablet:grid-cols-2 grid gap-4">
        <TextField {...textOf(props, 'firstName', 'first_name')} autoCapitalize="words" autoComplete="off" />
        <TextField {...textOf(props, 'lastName', 'last_name')} autoCapitalize="words" autoComplete="off" />
      </div>
      <PhoneField
        {...textOf(props, 'phone', 'phone_number')}
        dialCode={form.values.dialCode}
        onDialCode={(code) => form.write('dialCode', code)}
        placeholder="1712 345678"
      />
      <IdentityFields form={form} checked={props.checked} />
    </>
  );
});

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
