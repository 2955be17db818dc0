/** Asks a scope's `requireCurrent`, which throws once the scope has ended. */
export function stillHolds(requireCurrent: () => void): boolean {
  try {
    requireCurrent();
    return true;
  } catch {
    return false;
  }
}
