/** Whether a statement failed because the first migration has not run yet. */
export function isMissingTable(error: unknown): boolean {
  return error instanceof Error && error.message.includes('no such table');
}
