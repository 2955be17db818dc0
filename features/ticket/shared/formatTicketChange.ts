/** "+1.20%"; no change counts as a rise. */
export function formatTicketChange(changePercent: string): string {
  return `${changePercent.startsWith('-') ? '' : '+'}${changePercent}%`;
}
