/*
 * Picks the control that fits the type of a question and writes what the user enters straight back
 * into its `FieldAnswer`. The components are observers and keep no copy of the value: controls
 * read from the answer, and their handlers assign to its properties. `AdditionalFieldWidget` first
 * builds the props that the controls share, then goes through the types and returns at the first
 * match. Whatever matches none of them becomes a text field.
 */
import { observer } from 'mobx-react-lite';
import { useId } from 'react';

import { titleFormatedName } from '#/shared/form/string-parser';
import { readWallClock } from '#/shared/time/read';
import { writeDay } from '#/shared/time/write';
import { CheckBox } from '#/ui/fields/check-box';
import { Choice } from '#/ui/fields/choice';
import { DateField } from '#/ui/fields/date-field';
import { PhoneField } from '#/ui/fields/phone-field';
import { SelectField } from '#/ui/fields/select-field';
import { TextField } from '#/ui/fields/text-field';
import { t } from '#/ui/texts';

import { missingText } from './additional-fields';
import type { FieldAnswer } from './field-answer';
import { FileUploadField } from './file-upload-field';

interface AdditionalFieldProps {
  answer: FieldAnswer;
  /** Whether the user has tried to send the form. Missing answers are marked from then on. */
  checked?: boolean;
}

/**
 * Extra props for types that end up as a `TextField`. `inputMode` only suggests an on-screen
 * keyboard and does not check what is typed.
 */
const inputs = {
  number: { inputMode: 'decimal' },
  email: { type: 'email', inputMode: 'email', autoCapitalize: 'none' },
  password: { type: 'password' },
} as const;

/** The control for a question that Morvane's office has added to a form. */
export const AdditionalFieldWidget = observer(function AdditionalFieldWidget({
  answer,
  checked = false,
}: AdditionalFieldProps) {
  const { field, options } = answer;
  // An empty placeholder becomes undefined, which the `??` for the select below relies on: an
  // empty text would get past it, and the select would lose its hint.
  const frame = {
    label: titleFormatedName(answer.title),
    starred: answer.isNeeded,
    placeholder: field.placeholder || undefined,
    error: checked && answer.isMissing ? missingText(answer) : undefined,
  };
  // Only the label is formatted. The value stays as it is in `options`, and that is what the
  // answer stores.
  const choices = options.map((value) => ({ value, label: titleFormatedName(value) }));
  const write = (text: string) => {
    answer.text = text;
  };

  const { type } = field;
  if (type === 'file') return <FileUploadField answer={answer} {...frame} />;
  if (type === 'checkbox') return <Boxes answer={answer} choices={choices} {...frame} />;
  if (type === 'radio' || type === 'select') {
    if (choices.length === 0) return null;
    const chosen = {
      ...frame,
      value: answer.chosen[0],
      // `chosen` is a list because checkboxes use it too; here it holds one value at most. The
      // empty value of "none of these" is filtered out, so picking it leaves an empty list and not
      // a list with an empty text.
      onChange: (value: string) => {
        answer.chosen = [value].filter(Boolean);
      },
    };
    if (type === 'radio') return <Choice {...chosen} options={choices} />;
    // Only an optional question offers a way to take the choice back.
    const none = answer.isNeeded ? [] : [{ value: '', label: t('none_of_these') }];
    const placeholder = frame.placeholder ?? t('select_named', { name: frame.label });
    return <SelectField {...chosen} placeholder={placeholder} options={[...none, ...choices]} />;
  }
  // The answer keeps the day as text, so `readWallClock` must be able to read what `writeDay` has
  // written.
  if (type === 'date') {
    return (
      <DateField
        {...frame}
        value={readWallClock(answer.text)}
        onChange={(day) => write(writeDay(day))}
        farAway
      />
    );
  }
  const typed = { ...frame, value: answer.text, onChange: write };
  // The dial code has its own property in the answer, so this handler leaves `text` alone.
  if (type === 'phone') {
    return (
      <PhoneField
        {...typed}
        dialCode={answer.dialCode}
        onDialCode={(code) => {
          answer.dialCode = code;
        }}
      />
    );
  }
  // A missing or unlisted type gets no extra props. That includes "textarea", which differs only
  // in its three rows.
  const input = type && type in inputs ? inputs[type as keyof typeof inputs] : undefined;
  return <TextField {...typed} {...input} rows={type === 'textarea' ? 3 : 1} />;
});

interface BoxesProps {
  answer: FieldAnswer;
  choices: readonly { value: string; label: string }[];
  label: string;
  starred: boolean;
  error?: string | undefined;
}

/** Checkboxes for the options of a question. Without options, the question itself is a checkbox. */
const Boxes = observer(function Boxes({ answer, choices, label, starred, error }: BoxesProps) {
  const star = starred && <span className="text-danger"> *</span>;
  // Stands before the early return because hooks must run in the same order at every render, even
  // if the number of choices changes.
  const id = useId();
  // A lone checkbox stores a yes or no in `ticked`, whereas the group below stores the values
  // picked in `chosen`.
  if (choices.length === 0) {
    return (
      <div>
        <CheckBox
          checked={answer.ticked}
          error={error}
          onChange={(ticked) => {
            answer.ticked = ticked;
          }}
        >
          {label}
          {star}
        </CheckBox>
      </div>
    );
  }
  // `|| undefined` removes the attribute when there is no error; a plain false would be rendered
  // as the text "false". The description likewise refers to the message only while it exists.
  return (
    <fieldset data-invalid={Boolean(error) || undefined} aria-describedby={error && id}>
      <legend className="text-default mb-1 font-medium wrap-anywhere">
        {label}
        {star}
      </legend>
      {choices.map((option) => (
        <div key={option.value}>
          <CheckBox
            checked={answer.chosen.includes(option.value)}
            onChange={(ticked) => {
              // Taking the value out first keeps it from being listed twice. A ticked value goes
              // to the end, so the list follows the order of ticking: with A and B chosen,
              // unticking A and ticking it again gives B, A.
              const others = answer.chosen.filter((value) => value !== option.value);
              answer.chosen = ticked ? [...others, option.value] : others;
            }}
          >
            {option.label}
          </CheckBox>
        </div>
      ))}
      {error && (
        <p id={id} className="text-danger text-small mt-1">
          {error}
        </p>
      )}
    </fieldset>
  );
});
