import { withoutComments } from './readImports';
import type { Module } from './readModules';

const TABLE = /^ui\/i18n\/messages\/\w+\.ts$/;
const KEY = /^ {2}'([^']+)':/gm;
/** 'send.title', or the beginning of `send.fee.${level}`. */
const KEY_IN_CODE = /'([\w.]+)'|`([\w.]+\.)\$\{/g;
/** Runs before anything is drawn: what it loads is there for every page. */
const START = 'shell/startup/initializeAppBootstrap.ts';

/**
 * Texts that could be missing on a page, be another page's, or address the user in another way. A module may show a
 * text when every way to it, from a page or from where code is loaded later, leads through a module that loads the
 * text's table.
 */
export function findTextFaults(modules: ReadonlyMap<string, Module>): string[] {
  const tablesOf = readTables(modules);
  const entries = Array.from(modules).flatMap(([path, { imports }]) => [
    ...(path.startsWith('app/') ? [path] : []),
    ...imports.filter(({ loaded }) => loaded === 'later').map((item) => item.path),
  ]);
  const usesByTable = new Map<string, Map<string, string>>();
  for (const [path, { source }] of modules) {
    if (TABLE.test(path)) continue;
    for (const [, key = '', beginning = ''] of withoutComments(source).matchAll(KEY_IN_CODE)) {
      for (const table of tablesOf.get(key || beginning) ?? []) {
        const uses = usesByTable.get(table) ?? new Map<string, string>();
        usesByTable.set(table, uses.set(path, key || beginning));
      }
    }
  }

  const doubles = Array.from(tablesOf).flatMap(([key, tables]) =>
    key.endsWith('.') || tables.size < 2 ? [] : `'${key}' stands in ${[...tables].join(' and ')}`,
  );
  const missing = Array.from(usesByTable).flatMap(([table, uses]) => {
    if (loads(modules.get(START), table)) return [];
    const ways = findWaysWithout(table, entries, modules);
    return Array.from(uses).flatMap(([path, key]) => {
      const way = ways.get(path);
      if (!way) return [];
      const name = table.replace(/\.ts$/, '');
      return `${way.join(' → ')} shows '${key}' without its table: one of them needs import '@/${name}'`;
    });
  });
  const formal = Array.from(modules).flatMap(([path, { source }]) =>
    TABLE.test(path) && source.includes('您') ? [`${path} says "您", where the app says "你"`] : [],
  );
  return [...doubles, ...missing, ...formal];
}

/** Which tables hold a key, or keys with a beginning that ends at a dot. */
function readTables(modules: ReadonlyMap<string, Module>): ReadonlyMap<string, Set<string>> {
  const tables = new Map<string, Set<string>>();
  for (const [path, { source }] of modules) {
    if (!TABLE.test(path)) continue;
    for (const [, key = ''] of source.matchAll(KEY)) {
      const beginnings = Array.from(key.matchAll(/\./g), ({ index }) => key.slice(0, index + 1));
      for (const name of [key, key.replace(/_(one|other)$/, ''), ...beginnings]) {
        tables.set(name, (tables.get(name) ?? new Set()).add(path));
      }
    }
  }
  return tables;
}

/** The modules that can be reached without loading a table, each with a shortest way to it. */
function findWaysWithout(
  table: string,
  entries: readonly string[],
  modules: ReadonlyMap<string, Module>,
): ReadonlyMap<string, readonly string[]> {
  const ways = new Map<string, readonly string[]>();
  const queue = entries.map((path) => [path]);
  for (const way of queue) {
    const path = way.at(-1) ?? '';
    const module = modules.get(path);
    if (ways.has(path) || !module || loads(module, table)) continue;
    ways.set(path, way);
    for (const item of module.imports) {
      if (item.loaded === 'with') queue.push([...way, item.path]);
    }
  }
  return ways;
}

function loads(module: Module | undefined, table: string): boolean {
  return module?.imports.some(({ path, isBare }) => isBare && path === table) ?? false;
}
