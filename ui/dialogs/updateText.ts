/** "1.9.3" to "v2.0.0" is a major update; a version without a leading number never is. */
export function isMajorVersionUpdate(current: string, latest: string): boolean {
  return majorOf(latest) > majorOf(current);
}

function majorOf(version: string): number {
  return Number.parseInt(version.replace(/^v/i, ''), 10);
}

const ENTITIES = [
  ['&nbsp;', ' '],
  ['&amp;', '&'],
  ['&lt;', '<'],
  ['&gt;', '>'],
] as const;

/** Release notes as plain lines, whatever markup the server sends. */
export function normalizeUpdateContent(content: string | undefined): string {
  const withoutTags = (content ?? '')
    .replace(/<br\s*\/?\s*>/gi, '\n')
    .replace(/<\/(p|div|li|h[1-6])>/gi, '\n')
    .replace(/<li(\s[^>]*)?>/gi, '- ')
    .replace(/<[^>]*>/g, '');
  const text = ENTITIES.reduce((all, [entity, sign]) => all.replaceAll(entity, sign), withoutTags);
  return text
    .split('\n')
    .map((line) => line.trim())
    .filter(Boolean)
    .join('\n');
}
