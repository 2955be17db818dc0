/** The sign-in that a trusted page left for an address; the browser keeps none yet. */
export function getActivityToken(_address: string): string {
  return '';
}
