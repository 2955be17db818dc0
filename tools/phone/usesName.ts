/** A global name, or that of something's member. */
export type Asked = { name: string; isGlobal?: boolean };

/**
 * Whether code goes on to use what it asks for by this name, or only looks whether it's there. The
 * engine tells the place of the name, or of the statement that it stands in.
 */
export function usesName(
  { name, isGlobal = false }: Asked,
  before: string,
  after: string,
): boolean {
  const found = new RegExp(`(?<![\\w$])${name}(?![\\w$])`).exec(after);
  if (!found || (!isGlobal && found.index > 0)) return false;
  const past = before + after.slice(0, found.index);
  const next = after.slice(found.index + name.length);
  if (/\btypeof\s+[\w.$]*$/.test(past)) return false;
  if (!past.endsWith('.')) return isGlobal;
  // Libraries ask first and then refuse by themselves: "if (!module.work) throw …".
  return /^(\.|\(|\[|\)\s*\{?\s*throw\b)/.test(next);
}
