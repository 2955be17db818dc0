import { clock } from '@/platform/clock/clock';
import { setBounded } from './boundedMap';
import { QuickNodeUnavailable } from './indexedHistory';

const LIFETIME_MS = 600_000;
const MAX_MARKS = 100;

/** The lists whose first page an explorer told, with the time until which it tells the rest. */
const marks = new Map<string, number>();

/**
 * A list whose first page the indexed service can't tell comes from an explorer, with all its later
 * pages: the two cut their pages differently.
 */
export async function withExplorerFallback<Page>(
  list: string,
  page: number,
  readIndexed: () => Promise<Page>,
  readExplorer: () => Promise<Page>,
): Promise<Page> {
  dropExpiredMarks();
  if (page === 1) marks.delete(list);
  if (marks.has(list)) return readExplorer();
  try {
    return await readIndexed();
  } catch (error) {
    if (page !== 1 || !(error instanceof QuickNodeUnavailable)) throw error;
  }
  const found = await readExplorer();
  setBounded(marks, list, clock.now() + LIFETIME_MS, MAX_MARKS);
  return found;
}

function dropExpiredMarks(): void {
  const now = clock.now();
  for (const [list, expiry] of marks) {
    if (expiry < now) marks.delete(list);
  }
}
