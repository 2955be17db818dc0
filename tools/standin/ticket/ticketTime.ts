const SECOND = 1000;
export const DAY = 24 * 60 * 60 * SECOND;
const EAST = 8 * 60 * 60 * SECOND;
const SNAPSHOT_LEAD = 2 * 60 * 60 * SECOND;

/** As the Ticket services write moments: whole seconds, in UTC. */
export function toTicketTime(time: number): string {
  return `${new Date(time).toISOString().slice(0, 19)}Z`;
}

/** Its days begin at midnight in UTC+8. */
export function startOfBusinessDay(time: number): number {
  return Math.floor((time + EAST) / DAY) * DAY - EAST;
}

/** When the holdings of a day are counted: two hours before it ends. */
export function nextSnapshot(after: number): number {
  const today = startOfBusinessDay(after) + DAY - SNAPSHOT_LEAD;
  return today > after ? today : today + DAY;
}

export function toBusinessDay(time: number): string {
  return new Date(time + EAST).toISOString().slice(0, 10);
}
