import { clock } from '#/platform/clock';
import { readJson } from '#/platform/json';
import { line } from '#/platform/line';
import { network } from '#/platform/network';
import { untilHeard } from '#/platform/until-heard';
import type { UploadWatch } from '#/platform/upload';
import { Abandoned } from '#/ui/abandoned';
import { uploading } from '#/ui/fields/uploading';

import { Answer } from './answer';

export type Headers = Readonly<Record<string, string>>;

/** What tells one side's requests from another's. */
export interface ClientProfile {
  /** Composed for each request, from what holds at that moment. */
  headers(): Headers;
  /** The sentence for "nobody answered". */
  noAnswer(): string;
  /** The text that stands for an error answer. */
  errorText(answer: Answer): string | undefined;
}

/** A file of an upload and the form field it goes into. */
export interface MultipartBody {
  key: string;
  file: File;
}

type Send = (request: Request, details: RequestInit) => Promise<Response>;

const timeLimit = 30_000;

/**
 * The road to the server. A request doesn't throw: without an answer it ends with status 1. Headers are fixed when it is
 * called, before any wait, so that a sign-out a moment later still leaves with the old token.
 */
export class RequestClient {
  private left = false;

  constructor(private readonly profile: ClientProfile) {}

  /** Whoever asked is gone: in place of the answers that are still to come `Abandoned` is thrown, so that nothing goes on. */
  dispose() {
    this.left = true;
  }

  getData(path: string, headers?: Headers) {
    return this.send('GET', path, undefined, headers, untilHeard);
  }

  /** The few paths that change something though they are asked like a reading. */
  changeByGet(path: string) {
    return this.send('GET', path);
  }

  /** The few paths that only read though they are asked like a change. */
  readByPost(path: string, body: unknown) {
    return this.send('POST', path, body, undefined, untilHeard);
  }

  postData(path: string, body: unknown, headers?: Headers) {
    return this.send('POST', path, body, headers);
  }

  putData(path: string, body: unknown) {
    return this.send('PUT', path, body);
  }

  deleteData(path: string) {
    return this.send('DELETE', path);
  }

  /** Files take as long as they take on a slow network, as long as they move. Who shows how far they are gives a `watch`. */
  async postMultipartData(
    path: string,
    fields: Record<string, string>,
    files: readonly MultipartBody[] = [],
    watch?: UploadWatch,
  ) {
    const form = new FormData();
    for (const { key, file } of files) form.append(key, asBytes(file), file.name);
    for (const [name, value] of Object.entries(fields)) form.append(name, value);
    const { 'Content-Type': _, ...headers } = this.profile.headers();
    if (files.length === 0) return this.send('POST', path, form, headers);
    const asked = this.ask(path, { method: 'POST', headers }, (request) => sendFiles(request, form, watch));
    return this.deliver(await line.awaiting(asked));
  }

  /** A chat message with its documents and pictures; the pictures get names of their own. */
  postMultipartDataConversation(
    path: string,
    fields: Record<string, string>,
    images: readonly MultipartBody[],
    documents: readonly File[] = [],
  ) {
    const named = images.map(({ key, file }) => ({ key, file: new File([file], `${localTime()}.png`) }));
    return this.postMultipartData(path, fields, [
      ...documents.map((file, position) => ({ key: `files[${position}]`, file })),
      ...named,
    ]);
  }

  /** The few paths that want a URL-encoded form. */
  postForm(path: string, form: URLSearchParams) {
    return this.send('POST', path, form);
  }

  private async send(
    method: string,
    path: string,
    body?: unknown,
    headers: Headers = this.profile.headers(),
    send?: Send,
  ) {
    const stop = new AbortController();
    const timer = setTimeout(() => stop.abort(), timeLimit);
    // A request that can't be aborted on the way must not be waited for either.
    const tooLate = new Promise<Answer>((answer) => {
      stop.signal.addEventListener('abort', () => answer(this.silence()));
    });
    const isForm = body instanceof URLSearchParams || body instanceof FormData;
    const sent = isForm ? body : JSON.stringify(body);
    const asked = this.ask(path, { method, headers, body: sent ?? null, signal: stop.signal }, send);
    const answer = await line.awaiting(Promise.race([asked, tooLate]));
    clearTimeout(timer);
    // What was asked twice may still wait for its other answer.
    stop.abort();
    return this.deliver(answer);
  }

  private async ask(path: string, details: RequestInit, send: Send = (request) => network.fetch(request)) {
    try {
      const request = new Request(network.origin + path, details);
      const asked = Date.now();
      const response = await send(request, details);
      clock.setRight(response.headers.get('Date'), asked);
      return await this.read(response, request);
    } catch {
      return this.silence();
    }
  }

  protected deliver(answer: Answer) {
    if (this.left) throw new Abandoned();
    return answer;
  }

  private async read(response: Response, request: Request) {
    const asked = [tokenOf(request), request.headers.get('zoneId') ?? undefined] as const;
    const sent = new TextDecoder().decode(await response.arrayBuffer());
    const body = readJson(sent) ?? sent;
    const headers = Object.fromEntries(response.headers);
    // The protocol's own phrase, such as "Bad Gateway", is no sentence for the user.
    const answer = new Answer(response.status, body, '', headers, ...asked);
    const text = response.status === 200 ? undefined : this.profile.errorText(answer);
    return text ? new Answer(response.status, body, text, headers, ...asked) : answer;
  }

  private silence() {
    return new Answer(1, undefined, this.profile.noAnswer());
  }
}

/** Breaks off when nothing moves any more. */
async function sendFiles(request: Request, form: FormData, watch?: UploadWatch) {
  const stop = new AbortController();
  const end = () => stop.abort();
  watch?.signal.addEventListener('abort', end);
  let timer = setTimeout(end, timeLimit);
  const onProgress = (part: number) => {
    clearTimeout(timer);
    // With all of it there, the server may need a while for large pictures.
    timer = setTimeout(end, part < 1 ? timeLimit : 2 * timeLimit);
    uploading.part = part < 1 ? part : undefined;
    watch?.onProgress(part);
  };
  try {
    return await network.upload(request, form, { onProgress, signal: stop.signal });
  } finally {
    clearTimeout(timer);
    uploading.part = undefined;
  }
}

const asBytes = (file: File) => new Blob([file], { type: 'application/octet-stream' });

const tokenOf = (request: Request) =>
  /^Bearer\b\s*(.*)$/.exec(request.headers.get('Authorization') ?? '')?.[1];

function localTime() {
  const now = clock.instant;
  const shifted = new Date(now.getTime() - now.getTimezoneOffset() * 60_000);
  return shifted.toISOString().replace('T', ' ').replace('Z', '');
}
