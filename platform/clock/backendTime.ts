/** By how much the backend's clock is ahead of the phone's; each start learns it anew. */
let lead = 0;

export function backendLead(): number {
  return lead;
}

/**
 * Learns from the `Date` of an answer. That second must lie between the request and the answer, whose
 * times are the phone's. Only what is missing is made up for: a right clock never moves, however slow
 * the network, and answers that come side by side move a wrong one once.
 */
export function learnBackendTime(date: string | null, sentAt: number, answeredAt: number): void {
  const secondStart = Date.parse(date ?? '');
  const secondEnd = secondStart + 999;
  if (secondStart > answeredAt + lead) lead = secondStart - answeredAt;
  else if (secondEnd < sentAt + lead) lead = secondEnd - sentAt;
}
