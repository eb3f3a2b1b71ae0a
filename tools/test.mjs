// `npm test`: types, lint, texts, format, logic tests and journeys, side by side.
import { spawn } from 'node:child_process';

import { installPackages } from './ready.mjs';

await installPackages();
const { installChromium } = await import('./install-chromium.mjs');
installChromium();

const checks = {
  'types, lint and texts': ['oxlint/bin/oxlint', '--max-warnings=0'],
  'the oldest browser': ['typescript/bin/tsc', '-p', 'tsconfig.phones.json'],
  format: ['oxfmt/bin/oxfmt', '--check'],
  'logic tests': ['vitest/vitest.mjs', 'run', '--reporter=dot'],
  // A test that passes only on the second try is reported as flaky.
  journeys: ['@playwright/test/cli.js', 'test', '--retries=1', '--reporter=dot'],
};

const run = (name, [script, ...args]) =>
  new Promise((done) => {
    const start = Date.now();
    let output = '';
    const child = spawn(process.execPath, [`node_modules/${script}`, ...args], {
      env: { ...process.env, FORCE_COLOR: undefined, NO_COLOR: '1' },
    });
    child.stdout.on('data', (text) => (output += text));
    child.stderr.on('data', (text) => (output += text));
    child.on('close', (code) => {
      const seconds = ((Date.now() - start) / 1000).toFixed(1);
      console.log(`${code === 0 ? 'passed' : 'FAILED'}  ${name}  (${seconds} s)`);
      if (code !== 0 || /\d flaky$/m.test(output)) console.log(`\n${output.trim()}\n`);
      done({ output, passed: code === 0 });
    });
  });

const results = await Promise.all(Object.entries(checks).map(([name, command]) => run(name, command)));
const failed = results.filter((result) => !result.passed);
// Vitest also prints a number of passed files, so the line must begin with "Tests".
const count = ({ output }) =>
  Number(output.match(/Tests .*?(\d+) passed/)?.[1] ?? output.match(/^\s*(\d+) passed/m)?.[1] ?? 0);
const passed = results.reduce((sum, result) => sum + count(result), 0);
console.log(`\n${passed} passed, ${failed.length} failed`);
process.exit(failed.length ? 1 : 0);
