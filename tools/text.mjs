// Adds or changes a text in both language tables: node tools/text.mjs KEY "বাংলা" "English" [KEY …]
import { mkdirSync, readFileSync, renameSync, rmdirSync, writeFileSync } from 'node:fs';

const args = process.argv.slice(2);
if (args.length === 0 || args.length % 3 !== 0) {
  console.error('Usage: node tools/text.mjs KEY "Bengali" "English" [KEY "Bengali" "English" …]');
  process.exit(2);
}

const folder = 'public/assets/language';
const lock = `${folder}/.lock`;
// Creating a folder fails if it exists, so only one run at a time gets past here. Others retry
// every 50 ms, for about five seconds.
for (let tries = 0; ; tries++) {
  try {
    mkdirSync(lock);
    break;
  } catch {
    if (tries > 100) throw new Error(`${lock} is in the way`);
    await new Promise((wait) => setTimeout(wait, 50));
  }
}

try {
  for (const [position, language] of ['bn', 'en'].entries()) {
    const file = `${folder}/${language}.json`;
    const table = JSON.parse(readFileSync(file, 'utf8'));
    // Bengali has position 0 and English 1, so the first key takes `args[1]` or `args[2]`.
    for (let at = 0; at < args.length; at += 3) table[args[at]] = args[at + 1 + position];
    const sorted = Object.fromEntries(Object.entries(table).toSorted(([a], [b]) => (a < b ? -1 : 1)));
    // The rename swaps in a finished file, so a reader never finds a half-written table.
    writeFileSync(`${file}.new`, `${JSON.stringify(sorted, null, 2)}\n`);
    renameSync(`${file}.new`, file);
  }
} finally {
  rmdirSync(lock);
}
