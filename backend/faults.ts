export interface RefusedAnswer {
  status?: number;
  code?: string;
  message?: string;
  /** The whole JSON body, instead of the usual envelope. */
  body?: unknown;
  /** The body as text, for responses that aren't JSON. */
  raw?: string;
  contentType?: string;
}

export type Fault = RefusedAnswer & { fail?: boolean; delay?: number; until?: Promise<void> };

/** Thrown by the server to break the connection: the caller gets no response. */
export class NoAnswer extends TypeError {
  constructor() {
    super('fetch failed');
  }
}

interface Planned {
  path: string;
  fault: Fault;
}

/**
 * Planned failures of requests. A path is complete or ends in `*`, and may have a method before it:
 * `/api/v1/customer/cart/add`, `DELETE /api/v1/customer/*`, `*`.
 */
export class Faults {
  private readonly next: Planned[] = [];
  private readonly lasting = new Map<string, Fault>();

  plan(path: string, fault: Fault) {
    this.next.push({ path, fault });
  }

  keep(path: string, fault: Fault | null) {
    if (fault) this.lasting.set(path, fault);
    else this.lasting.delete(path);
  }

  take(method: string, path: string): Fault | undefined {
    const index = this.next.findIndex((planned) => matches(planned.path, method, path));
    if (index >= 0) return this.next.splice(index, 1)[0]?.fault;
    for (const [pattern, fault] of this.lasting) if (matches(pattern, method, path)) return fault;
    return undefined;
  }
}

function matches(pattern: string, method: string, path: string) {
  const [, wanted, rest = ''] = /^(?:([A-Z]+) )?(.*)$/.exec(pattern) ?? [];
  if (wanted && wanted !== method) return false;
  return rest.endsWith('*') ? path.startsWith(rest.slice(0, -1)) : rest === path;
}

export function faultyResponse(fault: Fault): Response | undefined {
  const { status, code, message, body, raw, contentType } = fault;
  if (raw !== undefined) {
    return new Response(raw, {
      status: status ?? 200,
      headers: { 'content-type': contentType ?? 'text/html' },
    });
  }
  if (body !== undefined) return Response.json(body, { status: status ?? 200 });
  if (status === undefined && code === undefined && message === undefined) return undefined;
  const shown = code ?? `default_${status ?? 400}`;
  const text = message ?? 'Refused on purpose';
  const errors = (status ?? 400) === 200 ? [] : [{ error_code: shown, code: shown, message: text }];
  return Response.json(
    { response_code: shown, message: text, content: null, errors },
    { status: status ?? 400 },
  );
}
