/** The path to go on to that a link brings along, unless it would lead out of the app. */
export function readAppPath(path: string | undefined): string | undefined {
  return path && /^\/(?![/\\])/.test(path) ? path : undefined;
}
