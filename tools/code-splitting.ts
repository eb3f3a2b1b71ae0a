import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { resolve } from 'node:path';

import type { Plugin, Rolldown } from 'vite';

import { next } from './files-ahead.mjs';

type InfoOf = (id: string) => Rolldown.ModuleInfo | null;

const roles = ['customer', 'provider', 'serviceman'] as const;
const sourceOf = (name: string) => resolve(`src/${name}.tsx`);

/** All modules that come with these, and with `later` those as well that they fetch on demand. */
function modulesOf(names: readonly string[], infoOf: InfoOf, later = false) {
  const all = new Set(names.map(sourceOf));
  for (const id of all) {
    const info = infoOf(id);
    for (const each of info?.importedIds ?? []) all.add(each);
    for (const each of (later && info?.dynamicallyImportedIds) || []) all.add(each);
  }
  return all;
}

/** Names the file of a module that opens next. All others are placed by the bundler. */
function startFile(): Rolldown.CodeSplittingNameFunction {
  let starts: [string, Set<string>][] | undefined;
  let apps: Set<string>[] | undefined;
  return (id, context) => {
    const infoOf: InfoOf = (each) => context.getModuleInfo(each);
    starts ??= Object.entries(next).map(([name, ids]) => [name, modulesOf(ids, infoOf)]);
    apps ??= roles.map((role) => modulesOf([`${role}/${role}-app`], infoOf, true));
    const [start, ...others] = starts.filter(([, modules]) => modules.has(id)).map(([name]) => name);
    if (!start) return null;
    if (others.length > 0) return { signIn: 'page', provider: 'worker' }[start] ?? 'role';
    // Another role would have to fetch all of that file for it.
    const isShared = apps.filter((modules) => modules.has(id)).length > 1;
    return start === 'signIn' || isShared ? null : start;
  };
}

/** Each file costs a start more than its bytes do: a role's first page comes in a handful of them. */
export const codeSplitting: Rolldown.CodeSplittingOptions = {
  includeDependenciesRecursively: false,
  groups: [
    { name: 'start', tags: ['$initial'] },
    { name: startFile(), debugName: 'opens next' },
  ],
  // Small shared parts travel in the files of those who use them. They still run once. A role's own parts mostly travel
  // with its app.
  inlineChunks: { maxSize: 5000, exclude: /\/src\/(customer|provider|serviceman)\// },
};

/** Each icon by its own file. By the library's list of them, all would seem to be needed wherever one is. */
export const iconsByFile: Plugin = {
  name: 'icons-by-file',
  apply: 'build',
  enforce: 'post',
  transform: {
    filter: { id: /\/src\/.*\.tsx?$/, code: 'lucide-react' },
    handler: (code) =>
      code.replace(/import \{([^}]*)\} from "lucide-react";/g, (_, names: string) =>
        Array.from(names.matchAll(/(\w+)(?: as (\w+))?/g), ([, name = '', local = name]) => {
          return `import ${local} from "lucide-react/icons/${iconFiles.get(name) ?? name}";`;
        }).join(''),
      ),
  },
};

const list = createRequire(import.meta.url)
  .resolve('lucide-react')
  .replace('cjs/lucide-react.js', 'esm/lucide-react.mjs');
const iconFiles = new Map(
  Array.from(readFileSync(list, 'utf8').matchAll(/\{(.*)\} from '\.\/icons\/(.*)\.mjs'/g)).flatMap(
    ([, names = '', file = '']) => Array.from(names.matchAll(/as (\w+)/g), ([, name = '']) => [name, file]),
  ),
);
