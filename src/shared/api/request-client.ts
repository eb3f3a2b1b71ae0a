import { clock } from '#/platform/clock';
import { fetchWithRetry } from '#/platform/fetch-with-retry';
import { readJson } from '#/platform/json';
import { network } from '#/platform/network';
import { traffic } from '#/platform/traffic';
import type { UploadWatch } from '#/platform/upload';
import { Abandoned } from '#/ui/abandoned';
import { uploading } from '#/ui/fields/uploading';

import { Answer } from './answer';

export type Headers = Readonly<Record<string, string>>;

/** The settings in which the requests of the three role apps differ. */
export interface ClientProfile {
  /** Returns the headers for a request, with the current token and language. */
  headers(): Headers;
  /** Returns the message for the user when no response came. */
  noAnswer(): string;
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
 * Sends requests to the server. If no response comes, the methods return status 1 instead of throwing.
 * Headers are set when a method is called, before any `await`, so that a request right before a sign-out
 * keeps its token.
 */
export class RequestClient {
  private left = false;

  constructor(private readonly profile: ClientProfile) {}

  /** Makes running requests throw `Abandoned`. Called at a sign-out and when the user leaves the role app. */
  dispose() {
    this.left = true;
  }

  getData(path: string, headers?: Headers) {
    return this.send('GET', path, undefined, headers, fetchWithRetry);
  }

  /** Sends a GET to one of the few paths that change something. Unlike `getData`, never repeats it. */
  changeByGet(path: string) {
    return this.send('GET', path);
  }

  /** Sends a POST to one of the few paths that only read. Like `getData`, repeats it if no response comes. */
  readByPost(path: string, body: unknown) {
    return this.send('POST', path, body, undefined, fetchWithRetry);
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

  /**
   * Uploads a form with files. There is no time limit while the upload makes progress. `watch` can show the
   * progress and abort the upload.
   */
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
    return this.deliver(await traffic.awaiting(asked));
  }

  /** Sends a chat message with its documents and pictures. Each picture is named after the current time. */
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

  /** Sends a URL-encoded form, which a few paths of the server require. */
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
    // Some requests can't be aborted while they are sent. At the time limit, this promise ends the wait for
    // them.
    const tooLate = new Promise<Answer>((answer) => {
      stop.signal.addEventListener('abort', () => answer(this.silence()));
    });
    const isForm = body instanceof URLSearchParams || body instanceof FormData;
    const sent = isForm ? body : JSON.stringify(body);
    const asked = this.ask(path, { method, headers, body: sent ?? null, signal: stop.signal }, send);
    const answer = await traffic.awaiting(Promise.race([asked, tooLate]));
    clearTimeout(timer);
    // Slow requests for data are sent twice. One of the two may still wait for a response, so abort it.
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
    // The status text of HTTP, such as "Bad Gateway", isn't meant for the user, so it is dropped.
    const answer = new Answer(response.status, body, '', headers, ...asked);
    const text = response.status === 200 ? undefined : this.profile.errorText(answer);
    return text ? new Answer(response.status, body, text, headers, ...asked) : answer;
  }

  private silence() {
    return new Answer(1, undefined, this.profile.noAnswer());
  }
}

/** Uploads a form, and aborts if there is no progress for too long. */
async function sendFiles(request: Request, form: FormData, watch?: UploadWatch) {
  const stop = new AbortController();
  const end = () => stop.abort();
  watch?.signal.addEventListener('abort', end);
  let timer = setTimeout(end, timeLimit);
  const onProgress = (part: number) => {
    clearTimeout(timer);
    // The limit is doubled once everything is sent, as the server may need a while to process large pictures.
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
