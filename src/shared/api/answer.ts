import { isObject } from '#/shared/records/record';

/** What a request ended with. Status 1 means that there was no answer. */
export class Answer {
  constructor(
    readonly statusCode: number,
    /** The decoded JSON, or the text as it came when it is none. */
    readonly body: unknown,
    /** The server's word for what went wrong, or that nobody answered. */
    readonly statusText?: string,
    readonly headers: Readonly<Record<string, string>> = {},
    /** The token it was asked with, empty for a guest. Some requests don't say who asks. */
    readonly token?: string,
    /** The zone it was asked for. */
    readonly zone?: string,
  ) {}

  /** The server's word for the outcome, such as "default_200". */
  get code() {
    return this.field('response_code');
  }

  /** The server's sentence for the user. */
  get message() {
    return this.field('message');
  }

  get content() {
    return isObject(this.body) ? this.body.content : undefined;
  }

  get errors(): { code?: string; message?: string; existingId?: string }[] {
    const errors = isObject(this.body) ? this.body.errors : undefined;
    if (!Array.isArray(errors)) return [];
    return errors.filter(isObject).map((error) => ({
      ...textsOf({
        code: error.error_code ?? error.code,
        message: error.message,
        existingId: error.existing_id ?? error.id,
      }),
    }));
  }

  /** No verdict on what was asked: nobody answered, the server itself failed, or somebody on the way answered for it. */
  get isOutage() {
    return this.statusCode >= 500 || !isObject(this.body);
  }

  private field(key: string) {
    const value = isObject(this.body) ? this.body[key] : undefined;
    return typeof value === 'string' || typeof value === 'number' ? String(value) : undefined;
  }
}

function textsOf(values: Record<string, unknown>) {
  const texts = Object.entries(values).filter(
    ([, value]) => typeof value === 'string' || typeof value === 'number',
  );
  return Object.fromEntries(texts.map(([key, value]) => [key, String(value)]));
}

/**
 * Whether the server did what it was asked: status 200 or 201 and, where codes are named, one of them. Without named
 * codes it counts unless its code ends in 4xx or 5xx.
 */
export function succeeded(answer: Answer, ...codes: string[]) {
  if (![200, 201].includes(answer.statusCode) || !isObject(answer.body)) return false;
  const { code } = answer;
  return codes.length > 0 ? codes.includes(code ?? '') : !/_[45]\d\d$/.test(code ?? '');
}
