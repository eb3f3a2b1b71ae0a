/*
 * Maps each step of the application to its title and its fields. The views keep no values of their
 * own: they read from and write to the JoinForm they are given, or hand its business part to
 * shared field components. The caller decides through checked when errors appear, so a step can be
 * opened without complaints about empty fields.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { CompanyFields, ContactFields } from '#/provider/feature/business/business-fields';
import { IdentityFields } from '#/provider/feature/business/identity-fields';
import { ConditionCheckBox } from '#/shared/auth/condition-check-box';
import { AdditionalFieldsView } from '#/shared/fields/additional-fields-view';
import { enterLeadsOn } from '#/ui/fields/next-field';
import { TextField } from '#/ui/fields/text-field';
import { t, type TextKey } from '#/ui/texts';

import type { JoinForm, Step } from './join-form';

interface StepProps {
  form: JoinForm;
  /** Whether to show errors, as after the first attempt to complete the step. */
  checked: boolean;
  /** Returns the server's error text for a refused phone number or e-mail address. */
  refused: (name: 'phone' | 'email') => string | undefined;
}

const Password = observer(function Password({ form, checked }: StepProps) {
  // Without problems to look up, the fields and the check box below show no error.
  const problems = checked ? form.passwordProblems : undefined;
  // Builds the props that both password fields share; the name selects the value as well as its
  // error.
  const textOf = (name: 'password' | 'confirmation', label: TextKey) => ({
    label: t(label),
    starred: true,
    value: form.passwords[name],
    onChange: (value: string) => {
      // Replaces the whole object, because passwords is observed by reference: changing a property
      // inside it would not update the view.
      form.passwords = { ...form.passwords, [name]: value };
    },
    error: problems?.[name],
  });
  return (
    <>
      {/* Tells password managers which user name belongs to the password. */}
      <input hidden readOnly autoComplete="username" value={form.business.contact.phone} />
      <TextField
        {...textOf('password', 'password')}
        type="password"
        autoComplete="new-password"
        onKeyDown={enterLeadsOn}
      />
      <TextField
        {...textOf('confirmation', 'confirm_password')}
        type="password"
        autoComplete="new-password"
      />
      <div>
        <ConditionCheckBox
          checked={form.acceptsTerms}
          onChange={(accepts) => {
            form.acceptsTerms = accepts;
          }}
          error={problems?.terms}
        />
      </div>
    </>
  );
});

interface StepView {
  title: TextKey;
  view: (props: StepProps) => ReactNode;
}

/**
 * The Record type demands an entry for each Step, so a new step doesn't compile until it has a
 * title and a view.
 */
export const stepViews: Record<Step, StepView> = {
  business: {
    title: 'about_your_business',
    // The rest holds checked and refused. The fields get the business part as their form, since
    // they don't need the passwords or the place.
    view: ({ form, ...props }) => <CompanyFields form={form.business} {...props} />,
  },
  contact: {
    title: 'whom_do_we_call',
    view: ({ form, ...props }) => <ContactFields form={form.business} {...props} />,
  },
  identity: {
    title: 'show_who_you_are',
    // Leaves out refused, which knows errors for the phone number and e-mail address only.
    view: ({ form, checked }) => <IdentityFields form={form.business} checked={checked} />,
  },
  questions: {
    title: 'a_few_more_questions',
    // The title is empty because the step's own heading already stands above the fields.
    view: ({ form, checked }) => (
      <AdditionalFieldsView fields={form.business.more} title="" checked={checked} />
    ),
  },
  password: { title: 'choose_a_password', view: (props) => <Password {...props} /> },
};
