/** Whether a statement failed because the tables have not been made yet. */
export function isMissingTable(error: unknown): boolean {
  return error instanceof Error && error.message.includes('no such table');
}
