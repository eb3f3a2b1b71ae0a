import { createHash } from 'node:crypto';

import type { Plugin } from 'vite';

const hashOf = (script: string) => `'sha256-${createHash('sha256').update(script).digest('base64')}'`;

/**
 * Adds a content security policy: a script in unescaped text can't run. Images and sockets may use any host.
 */
export const contentPolicy: Plugin = {
  name: 'content-policy',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    handler(html) {
      const inline = Array.from(html.matchAll(/<script>([^]*?)<\/script>/g), ([, script = '']) =>
        hashOf(script),
      );
      const content = `script-src 'self' ${inline.join(' ')}; object-src 'none'; base-uri 'self'`;
      return [{ tag: 'meta', attrs: { 'http-equiv': 'Content-Security-Policy', content } }];
    },
  },
};
