/** Once a request of the page no longer holds, no step of its sheet can succeed any more. */
export function isRequestOpen({ requireCurrent }: { requireCurrent: () => void }): boolean {
  try {
    requireCurrent();
    return true;
  } catch {
    return false;
  }
}
