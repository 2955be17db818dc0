/** " 42%" after what is under way; nothing while nobody knows. */
export function formatProgress(progress: number | null): string {
  return progress === null ? '' : ` ${Math.round(progress * 100)}%`;
}
