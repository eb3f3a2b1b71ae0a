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
  /** With which phone fields start. */
  dialCode: string;
  /** What was answered before; an answer belongs to the question with the same title and type. */
  stored?: readonly Stored[] | undefined;
}

/** The business's own questions in a form, with what has been answered so far. */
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

  /** Names the first question that needs an answer and has none. */
  get problem() {
    const missing = this.answers.find((answer) => answer.isMissing);
    return missing && missingText(missing);
  }

  /** What a draft keeps of them, each by itself. */
  get written() {
    const kept = this.answers.filter(({ field }) => field.type !== 'password');
    return Object.fromEntries(kept.map((answer) => [keyOf(answer), answer.written]));
  }

  restore(changes: Readonly<Record<string, unknown>>) {
    for (const answer of this.answers) Object.assign(answer, changes[keyOf(answer)]);
  }

  /** Whether the server has all answers now. */
  areIn({ answers }: AdditionalFields) {
    return this.answers.every((answer, place) => answers[place] && answer.isIn(answers[place]));
  }

  /** The answers as a form takes them. */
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
