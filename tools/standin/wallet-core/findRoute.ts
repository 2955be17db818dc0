/** A path part "*" in a route's name stands for any text, which is handed on, decoded. */
export function findRoute<Route>(
  routes: Record<string, Route>,
  method: string,
  path: string,
): { route: Route; parts: string[] } | null {
  const asked = `${method} ${path}`.split('/');
  for (const [pattern, route] of Object.entries(routes)) {
    const expected = pattern.split('/');
    const fits =
      expected.length === asked.length &&
      expected.every((part, index) => part === '*' || part === asked[index]);
    if (!fits) continue;
    const parts = asked.filter((_, index) => expected[index] === '*').map(decodeURIComponent);
    return { route, parts };
  }
  return null;
}
