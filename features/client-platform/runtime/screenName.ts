/** Named after the route's pattern, never its values: "im.private.userId" for every such chat. */
export function screenName(segments: readonly string[]): string {
  const names = segments
    .filter((segment) => !segment.startsWith('('))
    .map((segment) => segment.replace(/[[\].]/g, ''));
  return names.join('.') || 'index';
}
