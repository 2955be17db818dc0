/** A route parameter as text; one that is missing or repeated counts as empty. */
export function routeText(value: string | string[] | undefined): string {
  return typeof value === 'string' ? value : '';
}
