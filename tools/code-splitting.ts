import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { resolve } from 'node:path';

import type { Plugin, Rolldown } from 'vite';

import { opensNext } from './files-ahead.mjs';

type InfoOf = (id: string) => Rolldown.ModuleInfo | null;

const roles = ['customer', 'provider', 'serviceman'] as const;
const sourceOf = (name: string) => resolve(`src/${name}.tsx`);

/** Returns all modules that these files import, and with `later` also the ones that they load on demand. */
function modulesOf(names: readonly string[], infoOf: InfoOf, later = false) {
  const all = new Set(names.map(sourceOf));
  for (const id of all) {
    const info = infoOf(id);
    for (const each of info?.importedIds ?? []) all.add(each);
    for (const each of (later && info?.dynamicallyImportedIds) || []) all.add(each);
  }
  return all;
}

/** Names the output files for modules of the pages that open next. The bundler places all other modules. */
function startFile(): Rolldown.CodeSplittingNameFunction {
  let starts: [string, Set<string>][] | undefined;
  let apps: Set<string>[] | undefined;
  return (id, context) => {
    const infoOf: InfoOf = (each) => context.getModuleInfo(each);
    starts ??= Object.entries(opensNext).map(([name, ids]) => [name, modulesOf(ids, infoOf)]);
    apps ??= roles.map((role) => modulesOf([`${role}/${role}-app`], infoOf, true));
    const [start, ...others] = starts.filter(([, modules]) => modules.has(id)).map(([name]) => name);
    if (!start) return null;
    if (others.length > 0) return { signIn: 'page', provider: 'worker' }[start] ?? 'role';
    // The bundler places a module of several roles, or one role would have to load another's whole file.
    const isShared = apps.filter((modules) => modules.has(id)).length > 1;
    return start === 'signIn' || isShared ? null : start;
  };
}

/** Splits the code so that a role's first page loads few files: each request costs more than its bytes. */
export const codeSplitting: Rolldown.CodeSplittingOptions = {
  includeDependenciesRecursively: false,
  groups: [
    { name: 'start', tags: ['$initial'] },
    { name: startFile(), debugName: 'opens next' },
  ],
  // Copies small shared chunks into the files that import them; they still run only once. Modules of a role
  // are excluded, since most of them are in the role's own file.
  inlineChunks: { maxSize: 5000, exclude: /\/src\/(customer|provider|serviceman)\// },
};

/** Imports each icon from its own file. Through the library's index, all icons would seem to be needed. */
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
