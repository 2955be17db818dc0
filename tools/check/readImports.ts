/**
 * Finds the imports in a source text by patterns, without parsing it. Comments are cut out first,
 * so that an import in one doesn't count; then statements are matched, and after them calls of
 * import() and require(). Names stay as written, and one module can appear several times.
 */
export type ImportedModule = {
  name: string;
  /** With the importing module, on first use, or never because only its types are used. */
  loaded: 'with' | 'later' | 'never';
  /** Imported for what loading it does, without a name. */
  isBare: boolean;
};

const STATEMENT =
  /^[ \t]*(?:import|export)\s+(type\s+)?(?:([\w*{][^'";]*?)\s+from\s+)?['"]([^'"]+)['"]/gm;
const ON_FIRST_USE = /(typeof\s+)?\b(?:import|require)\(\s*['"]([^'"]+)['"]\s*,?\s*\)/g;
const COMMENT = /\/\*[\s\S]*?\*\/|^\s*\/\/.*$/gm;

export function withoutComments(source: string): string {
  return source.replace(COMMENT, '');
}

export function readImports(source: string): ImportedModule[] {
  const code = withoutComments(source);
  const statements = Array.from(
    code.matchAll(STATEMENT),
    ([, type, names = '', name = '']): ImportedModule => ({
      name,
      loaded: type || namesOnlyTypes(names) ? 'never' : 'with',
      isBare: !type && !names,
    }),
  );
  const calls = Array.from(
    code.matchAll(ON_FIRST_USE),
    ([, type, name = '']): ImportedModule => ({
      name,
      loaded: type ? 'never' : 'later',
      isBare: false,
    }),
  );
  return [...statements, ...calls];
}

/**
 * True for '{ type A, type B }', but false for '{ type A, b }', for empty braces and for a default
 * name, which all count as loaded with the module.
 */
function namesOnlyTypes(names: string): boolean {
  const list = /^\{([\s\S]*)\}$/.exec(names.trim())?.[1];
  const items = list?.split(',').filter((item) => item.trim());
  return !!items?.length && items.every((item) => /^\s*type\s/.test(item));
}
