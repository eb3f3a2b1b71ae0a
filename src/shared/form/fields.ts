import { observableRef } from 'mobx';

import type { Writable } from './draft';

/** A form whose fields are plain values, mostly texts. */
export class Fields<Values extends object> implements Writable {
  @observableRef accessor values: Values;

  constructor(private readonly begun: Values) {
    this.values = begun;
  }

  write(change: Partial<Values>) {
    this.values = { ...this.values, ...change };
  }

  /** Returns the value and the change handler for a field's control. */
  field<Name extends keyof Values>(name: Name) {
    const onChange = (value: Values[Name]) => this.write({ [name]: value } as unknown as Partial<Values>);
    return { value: this.values[name], onChange };
  }

  get written(): object {
    return this.values;
  }

  restore(changes: Readonly<Record<string, unknown>>) {
    const begun = new Map<string, unknown>(Object.entries(this.begun));
    // Whether a stored value fits the form: an older version of the app may have had other fields.
    const fits = ([name, value]: [string, unknown]) =>
      begun.has(name) && (begun.get(name) === undefined || typeof value === typeof begun.get(name));
    this.write(Object.fromEntries(Object.entries(changes).filter(fits)) as Partial<Values>);
  }
}
