import { createQueue } from '@/platform/queue/createQueue';
import { recordStore } from '@/platform/record-store/recordStore';

const inTurn = createQueue();

/** When the private chat was last cleared, in milliseconds; 0 for never. Nothing up to then is shown. */
export async function readImPrivateHistoryBoundary(
  userId: string,
  targetUserId: string,
): Promise<number> {
  const boundary = Number(await recordStore.get(recordKey(userId, targetUserId)));
  return Number.isFinite(boundary) ? boundary : 0;
}

/** Takes in what the server tells; gives the boundary in force, which only rises. */
export function rememberImPrivateHistoryBoundary(
  userId: string,
  targetUserId: string,
  clearedAt: string | undefined,
): Promise<number> {
  return inTurn(async () => {
    const known = await readImPrivateHistoryBoundary(userId, targetUserId);
    const told = clearedAt ? Date.parse(clearedAt) : 0;
    if (!(told > known)) return known;
    await recordStore.set(recordKey(userId, targetUserId), String(told));
    return told;
  });
}

function recordKey(userId: string, targetUserId: string): string {
  return `im-private-history-boundary:${JSON.stringify([userId, targetUserId])}`;
}
