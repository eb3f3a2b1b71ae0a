/*
 * Connects paths to handlers and turns their results into JSON responses. `Paths` gives each
 * handler an `Ask` and converts both returned answers and thrown refusals with `respond`.
 * `service` joins the groups and answers what remains: unknown paths with 404 and unexpected
 * errors with 500.
 */
import { Hono, type Context } from 'hono';
import { LinearRouter } from 'hono/router/linear-router';

import { Refusal, refusal, type Answer } from './answer.ts';
import { Ask, languageOf } from './ask.ts';
import type { Backend } from './backend.ts';
import type { RecordedRequest } from './request.ts';
import type { Language } from './words.ts';
import { written } from './written.ts';

export type Env = { Bindings: { backend: Backend; asked: RecordedRequest } };
/**
 * Handlers are synchronous. A promise wouldn't be awaited, and a refusal inside it would miss the
 * `catch` in `on`.
 */
type Handler = (ask: Ask) => Answer | Response;

/** Paths with a common prefix. Add fixed paths before those with an id, since the first match answers. */
export class Paths {
  readonly app = new Hono<Env>({ router: new LinearRouter() });

  constructor(readonly prefix: string) {}

  /**
   * These are arrow functions in fields, so they keep their `this` when a file takes them out of
   * the object, as in `const { post } = servicemanAuth`.
   */
  get = (path: string, handler: Handler) => this.on('GET', path, handler);
  post = (path: string, handler: Handler) => this.on('POST', path, handler);
  put = (path: string, handler: Handler) => this.on('PUT', path, handler);
  delete = (path: string, handler: Handler) => this.on('DELETE', path, handler);

  private on(method: string, path: string, handler: Handler) {
    this.app.on(method, this.prefix + path, (context) => {
      const { backend, asked } = context.env;
      const ask = new Ask(backend, asked, new URL(context.req.url).origin, context.req.param());
      try {
        const answer = handler(ask);
        return answer instanceof Response ? answer : respond(answer, ask.language, ask.origin);
      } catch (error) {
        if (error instanceof Refusal) return respond(error.answer, ask.language, ask.origin);
        // Anything but a refusal goes on to `onError` of the combined app.
        throw error;
      }
    });
  }
}

export function respond(
  { status, code, message, content, errors }: Answer,
  language: Language,
  origin: string,
) {
  // Missing content becomes null, since JSON would drop an undefined field.
  const envelope = { response_code: code, message, content: content ?? null, errors };
  return new Response(written(envelope, language, origin), {
    status,
    headers: { 'content-type': 'application/json; charset=utf-8', 'cache-control': 'no-store' },
  });
}

/** Combines groups of paths into one app. The first group that knows a path answers. */
export function service(families: Paths[]) {
  const app = new Hono<Env>({ router: new LinearRouter() });
  for (const family of families) app.route('/', family.app);
  // No `Ask` exists here, so the language and origin are read from the request itself.
  const refused = (status: number, { env, req }: Context<Env>) =>
    respond(
      refusal(status, undefined, undefined, status === 404 ? 'unknown_path' : undefined),
      languageOf(env.asked.headers),
      new URL(req.url).origin,
    );
  app.notFound((context) => {
    const { backend, asked } = context.env;
    backend.print(`The stand-in server doesn't know ${asked.method} ${asked.path}`);
    return refused(404, context);
  });
  app.onError((error, context) => {
    // The response carries only the status 500, so the cause is printed here.
    console.error(error);
    return refused(500, context);
  });
  return app;
}
