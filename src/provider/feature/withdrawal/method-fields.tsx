/*
 * Renders the inputs that a withdrawal method asks for: plain fields one below the other, then the
 * short ones in a grid of two columns. Each input reads its text from the shared `MethodAnswers`
 * and writes changes back there, so nothing is kept here. The declared type of a field selects the
 * keyboard and the cleaning that runs on input.
 */
import { observer } from 'mobx-react-lite';

import { enterLeadsOn } from '#/ui/fields/next-field';
import { TextField } from '#/ui/fields/text-field';
import { cleanInput, westernDigits } from '#/ui/fields/western-digits';

import type { MethodAnswers, NamedField } from './method-answers';
import { fieldLabel } from './withdrawal-method';

interface MethodFieldsProps {
  answers: MethodAnswers;
  /** Whether to show errors, as after the first attempt to send the form. */
  checked: boolean;
}

export const MethodFields = observer(function MethodFields(props: MethodFieldsProps) {
  const { plain, short } = props.answers;
  return (
    <>
      {plain.map((field) => (
        <FieldItemView key={field.inputName} field={field} {...props} />
      ))}
      {short.length > 0 && (
        <div className="grid grid-cols-2 items-start gap-x-5 gap-y-4">
          {short.map((field) => (
            <FieldItemView key={field.inputName} field={field} {...props} />
          ))}
        </div>
      )}
    </>
  );
});

/** Formats "122027" as "12/2027", also during typing. */
const asMonth = (text: string) => {
  // Cleaning removes the slash of the previous round before digits are counted, so "12/20" becomes
  // "1220" and then "12/20" again. The slash appears only from the third digit on; after "12" it
  // would come back each time the user deletes it.
  const typed = westernDigits(text).replace(/\D/g, '').slice(0, 6);
  return typed.length > 2 ? `${typed.slice(0, 2)}/${typed.slice(2)}` : typed;
};

const inputs = {
  number: { inputMode: 'numeric', clean: westernDigits },
  date: { inputMode: 'numeric', clean: asMonth },
  password: { type: 'password', clean: undefined },
  email: { type: 'email', clean: undefined },
  phone: { type: 'tel', clean: (text: string) => westernDigits(text).replace(/[^\d+]/g, '') },
} as const;

const FieldItemView = observer(function FieldItemView({
  field,
  answers,
  checked,
}: MethodFieldsProps & { field: NamedField }) {
  const { inputName, inputType = '', placeholder, isRequired } = field;
  const kind = inputType.toLowerCase();
  // A missing or unknown type gives an ordinary text input without cleaning. `clean` is taken out
  // here so that it isn't passed on as a prop of `TextField`.
  const { clean, ...input } = kind in inputs ? inputs[kind as keyof typeof inputs] : { clean: undefined };
  return (
    <TextField
      {...input}
      label={fieldLabel(inputName)}
      starred={isRequired === 1}
      placeholder={kind === 'date' ? '--/----' : placeholder}
      autoComplete="off"
      autoCapitalize="none"
      onKeyDown={enterLeadsOn}
      value={answers.texts[inputName] ?? ''}
      onInput={({ currentTarget }) => clean && cleanInput(currentTarget, clean)}
      onChange={(text) => answers.write(inputName, text)}
      error={checked ? answers.problemOf(field) : undefined}
    />
  );
});
