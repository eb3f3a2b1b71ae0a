import { gzipSync } from 'node:zlib';

import { filesAhead, filesWith } from './files-ahead.mjs';

/** Limits for the JavaScript that a cheap phone has to load on a slow network, in compressed kilobytes. */
const limits = { chooser: 114, home: 195 };

/**
 * Returns how much JavaScript each kind of start loads, with its limit. The sizes come from the build, so it
 * doesn't matter what a fast start loads besides.
 * @param {import('vite').Rolldown.OutputBundle} bundle
 */
export function weightsOf(bundle) {
  const shell = filesWith(bundle, ['main']);
  const ahead = filesAhead(bundle);
  /** @param {readonly string[]} files */
  const weigh = (...files) => {
    const scripts = [...new Set(files)].map((name) => bundle[name.slice(1)]);
    return scripts.reduce(
      (sum, file) => sum + (file?.type === 'chunk' ? gzipSync(file.code).length / 1000 : 0),
      0,
    );
  };
  return [
    { what: 'before the role chooser can be used', kilobytes: weigh(...shell), bar: limits.chooser },
    {
      what: "before the customer's home shows",
      kilobytes: weigh(...shell, ...ahead.customer),
      bar: limits.home,
    },
    {
      what: "before the provider's dashboard shows",
      kilobytes: weigh(...shell, ...ahead.provider),
      bar: limits.home,
    },
  ];
}
