import { withoutComments } from './readImports';
import type { Module } from './readModules';

const NO_USER = /^(tools|e2e)\/|\.test\.tsx?$|\/testing\//;
/** The router asks for what pages export; stand-ins for devices hand out what only tests need. */
const USED_FROM_OUTSIDE = /^app\/|\.node\.tsx?$/;
const EXPORTED = /^export (?:async )?(?:function\*?|const|(?:abstract )?class) (\w+)/gm;

/** Exported values that the app names only where it declares them, and names wrongly listed as kept. */
export function findUnused(
  modules: ReadonlyMap<string, Module>,
  kept: Readonly<Record<string, readonly string[]>>,
): string[] {
  const exported: { item: string; name: string }[] = [];
  // How often a name stands elsewhere than where it is declared; twins of a module each declare it.
  const uses = new Map<string, number>();
  const count = (name: string, by: number) => uses.set(name, (uses.get(name) ?? 0) + by);
  for (const [path, { source }] of modules) {
    if (NO_USER.test(path)) continue;
    const code = withoutComments(source);
    for (const [name] of code.matchAll(/\w+/g)) count(name, 1);
    for (const [, name = ''] of code.matchAll(EXPORTED)) {
      count(name, -1);
      if (!USED_FROM_OUTSIDE.test(path)) exported.push({ item: `${path}: ${name}`, name });
    }
  }
  const unused = exported.filter(({ name }) => !uses.get(name)).map(({ item }) => item);
  const listed = Object.entries(kept).flatMap(([path, names]) =>
    names.map((name) => `${path}: ${name}`),
  );
  return [
    ...unused
      .filter((item) => !listed.includes(item))
      .map((item) => `${item} is used nowhere in the app; remove it`),
    ...listed
      .filter((item) => !unused.includes(item))
      .map((item) => `${item} has found a user or is gone; take it off keptInterfaces.ts`),
  ];
}
