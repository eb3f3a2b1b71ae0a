import { observable, observableRef } from 'mobx';

import type { MultipartBody } from '#/shared/api/request-client';
import type {
  AdditionalFieldModel,
  AdditionalFieldType,
} from '#/shared/configuration/additional-field-model';
import { haveArrived } from '#/shared/files/have-arrived';
import { readPhone, splitPhone } from '#/shared/phone/phone';
import { westernDigits } from '#/ui/fields/western-digits';

/** A question that Morvane's office has added to a form. */
export interface Field extends Omit<AdditionalFieldModel, 'type'> {
  readonly type?: AdditionalFieldType | 'password' | undefined;
}

const ofText = (field: Field) => !['checkbox', 'radio', 'select', 'file'].includes(field.type ?? 'text');

/** The user's answer to a question that Morvane's office has added. */
export class FieldAnswer {
  @observable accessor text = '';
  /** Dial code, if the answer is a phone number. */
  @observable accessor dialCode: string;
  /** Selected options, if the question has options. */
  @observableRef accessor chosen: readonly string[] = [];
  /** Whether the checkbox is ticked, if the question is a checkbox without options. */
  @observable accessor ticked = false;
  /** New files, and the names of files that are stored on the server. */
  @observableRef accessor files: readonly (File | string)[] = [];

  constructor(
    readonly field: Field,
    dialCode: string,
    private readonly stored: readonly string[] = [],
  ) {
    const [first = ''] = stored;
    this.dialCode = dialCode;
    if (field.type === 'file') this.files = stored;
    else if (field.type === 'checkbox' && this.options.length === 0) this.ticked = first === '1';
    else if (field.type === 'checkbox') this.chosen = stored;
    else if (!ofText(field)) this.chosen = first ? [first] : [];
    else if (field.type === 'phone' && first)
      ({ dialCode: this.dialCode, number: this.text } = splitPhone(first, dialCode));
    else this.text = first;
  }

  get title() {
    return this.field.title ?? '';
  }

  get options() {
    return this.field.options ?? [];
  }

  get mostFiles() {
    return this.field.quantity || 1;
  }

  /** Whether an answer is required. It never is for a choice without options, which nobody could answer. */
  get isNeeded() {
    const empty = ['radio', 'select'].includes(this.field.type ?? '') && this.options.length === 0;
    return Boolean(this.field.isRequired) && !empty;
  }

  get isMissing() {
    if (!this.isNeeded) return false;
    if (this.field.type === 'file') return this.files.length === 0;
    if (ofText(this.field)) return !this.text.trim();
    return this.chosen.length === 0 && !this.ticked;
  }

  /** The answer as it is stored in a form draft. */
  get written() {
    const { text, dialCode, chosen, ticked, files } = this;
    return { text, dialCode, chosen, ticked, files };
  }

  /** Returns whether the user's answer matches `now`, the answer stored on the server. */
  hasArrived(now: FieldAnswer) {
    return this.field.type === 'file'
      ? haveArrived(this.files, this.stored, now.stored)
      : JSON.stringify(this.sent.fields) === JSON.stringify(now.sent.fields);
  }

  /** The answer as a single text. */
  get value() {
    if (!ofText(this.field)) return this.chosen[0] ?? '';
    const text = this.text.trim();
    if (this.field.type === 'number') return westernDigits(text);
    if (this.field.type !== 'phone' || !text) return text;
    return readPhone(text, this.dialCode).international || this.dialCode + text;
  }

  get sent(): { fields: Record<string, string>; files: MultipartBody[] } {
    const name = `additional_data[${this.title}]`;
    const listed = (key: string, values: readonly string[]) =>
      Object.fromEntries(values.map((value, index) => [`${key}[${index}]`, value]));
    if (this.field.type === 'checkbox')
      return { fields: this.ticked ? { [name]: '1' } : listed(name, this.chosen), files: [] };
    if (this.field.type !== 'file') return { fields: { [name]: this.value }, files: [] };
    const kept = this.files.filter((file) => typeof file === 'string');
    const added = this.files.filter((file) => typeof file !== 'string');
    return {
      fields: listed(`existing_${name}`, kept),
      files: added.map((file) => ({ key: `${name}[]`, file })),
    };
  }
}
