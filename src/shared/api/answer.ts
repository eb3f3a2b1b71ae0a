import { isObject } from '#/shared/records/record';

/** The response to a request. Status 1 means that no response came. */
export class Answer {
  constructor(
    readonly statusCode: number,
    /** The decoded JSON, or the raw text if the response isn't JSON. */
    readonly body: unknown,
    /** Text for an error: the server's code or message, or the app's own message if no response came. */
    readonly statusText?: string,
    readonly headers: Readonly<Record<string, string>> = {},
    /** The request's access token: empty for a guest, undefined without an `Authorization` header. */
    readonly token?: string,
    /** The id of the service zone that the request was made for. */
    readonly zone?: string,
  ) {}

  /** The server's code for the outcome, such as "default_200". */
  get code() {
    return this.field('response_code');
  }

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

  /**
   * Whether the server's decision is unknown: no response came, the server failed (5xx), or something in
   * between replied, such as a hotspot.
   */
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
 * Whether the request succeeded: status 200 or 201 and, if `codes` are given, one of them in the response.
 * Without `codes`, any code counts as success, except those for an error, such as "default_404".
 */
export function succeeded(answer: Answer, ...codes: string[]) {
  if (![200, 201].includes(answer.statusCode) || !isObject(answer.body)) return false;
  const { code } = answer;
  return codes.length > 0 ? codes.includes(code ?? '') : !/_[45]\d\d$/.test(code ?? '');
}
