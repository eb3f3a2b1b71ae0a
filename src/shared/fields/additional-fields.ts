import type { MultipartBody } from '#/shared/api/request-client';
import { titleFormatedName } from '#/shared/form/string-parser';
import { t } from '#/ui/texts';

import { type Field, FieldAnswer } from './field-answer';

interface Stored {
  readonly type?: string | undefined;
  readonly title?: string | undefined;
  readonly value?: readonly string[] | undefined;
}

interface Settings {
  /** Dial code that phone fields start with. */
  dialCode: string;
  /** Values of the form's fields that the server has stored. */
  stored?: readonly Stored[] | undefined;
}

/** The answers to the questions that Morvane's office has added to the registration form. */
export class AdditionalFields {
  readonly answers: readonly FieldAnswer[];

  constructor(fields: readonly Field[], { dialCode, stored = [] }: Settings) {
    this.answers = fields
      .filter((field) => field.title)
      .map((field) => {
        const own = stored.filter(({ title, type }) => title === field.title && type === field.type);
        const values = field.type === 'file' ? own.flatMap(({ value = [] }) => value) : own.at(-1)?.value;
        return new FieldAnswer(field, dialCode, values);
      });
  }

  /** Error text for the first required question without an answer. */
  get problem() {
    const missing = this.answers.find((answer) => answer.isMissing);
    return missing && missingText(missing);
  }

  /** Answers to store in the form's draft, each under a key of its own. Passwords are left out. */
  get written() {
    const kept = this.answers.filter(({ field }) => field.type !== 'password');
    return Object.fromEntries(kept.map((answer) => [keyOf(answer), answer.written]));
  }

  restore(changes: Readonly<Record<string, unknown>>) {
    for (const answer of this.answers) Object.assign(answer, changes[keyOf(answer)]);
  }

  /** Returns whether the answers in the form match those that the server has stored. */
  haveArrived({ answers }: AdditionalFields) {
    return this.answers.every((answer, place) => answers[place] && answer.hasArrived(answers[place]));
  }

  /** Fields and files to send in a multipart request. */
  get sent() {
    const sent = this.answers.map((answer) => answer.sent);
    return {
      fields: Object.assign({}, ...sent.map(({ fields }) => fields)) as Record<string, string>,
      files: sent.flatMap(({ files }): MultipartBody[] => files),
    };
  }
}

const keyOf = ({ title }: FieldAnswer) => `answer ${title}`;

export const missingText = ({ title }: FieldAnswer) => `${titleFormatedName(title)} ${t('is_required')}`;
