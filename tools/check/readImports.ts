export type ImportedModule = {
  name: string;
  /** Loaded together with the importing module, unlike types and what is loaded on first use. */
  atStart: boolean;
};

const STATEMENT =
  /^[ \t]*(?:import|export)\s+(type\s+)?(?:([\w*{][^'";]*?)\s+from\s+)?['"]([^'"]+)['"]/gm;
const ON_FIRST_USE = /\b(?:import|require)\(\s*['"]([^'"]+)['"]\s*\)/g;
const COMMENT = /\/\*[\s\S]*?\*\/|^\s*\/\/.*$/gm;

export function readImports(source: string): ImportedModule[] {
  const code = source.replace(COMMENT, '');
  const statements = Array.from(code.matchAll(STATEMENT), ([, type, names = '', name = '']) => ({
    name,
    atStart: !type && !namesOnlyTypes(names),
  }));
  const calls = Array.from(code.matchAll(ON_FIRST_USE), ([, name = '']) => ({
    name,
    atStart: false,
  }));
  return [...statements, ...calls];
}

function namesOnlyTypes(names: string): boolean {
  const list = /^\{([\s\S]*)\}$/.exec(names.trim())?.[1];
  const items = list?.split(',').filter((item) => item.trim());
  return !!items?.length && items.every((item) => /^\s*type\s/.test(item));
}
