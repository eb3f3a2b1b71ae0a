import { gzipSync } from 'node:zlib';

import { filesAhead, filesWith } from './files-ahead.mjs';

/** What a cheap phone on a slow line may have to fetch, in kilobytes of compressed JavaScript. */
const bars = { chooser: 114, home: 195 };

/**
 * How heavy the starts of a build are, each with its bar. What the build says counts, so that it doesn't matter what else a
 * fast start fetches meanwhile.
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
    { what: 'before the role chooser can be used', kilobytes: weigh(...shell), bar: bars.chooser },
    {
      what: "before the customer's home shows",
      kilobytes: weigh(...shell, ...ahead.customer),
      bar: bars.home,
    },
    {
      what: "before the provider's dashboard shows",
      kilobytes: weigh(...shell, ...ahead.provider),
      bar: bars.home,
    },
  ];
}
