/*
 * Keeps one login session per service and wallet address as a JSON text in the secure store.
 * Saving, reading and discarding derive the item's name from the scope first, then go through one
 * queue that checks the scope before and after the store is touched. Reading hands back the raw
 * text, so that a later discard can compare it with what is stored by then.
 */
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { createQueue } from '@/platform/queue/createQueue';
import { secureStore } from '@/platform/secure-store/secureStore';
import type { TicketFundsSession } from './ticketFunds';
import { parseTicketFundsSession } from './ticketFundsRecords';
import type { TicketFundsScope } from './ticketFundsScope';

/** One for all items: a session is never thrown away while another one is being written. */
const inOrder = createQueue();

export async function saveTicketFundsSession(
  scope: TicketFundsScope,
  session: TicketFundsSession,
): Promise<void> {
  // Checked like an answer of the server: an expired session or one of another address throws
  // before anything is written.
  const { accessToken, userId, address, expiresAt } = parseTicketFundsSession(
    session,
    scope.address,
  );
  const item = toItemName(scope);
  const text = JSON.stringify({ accessToken, userId, address, expiresAt });
  await atItem(scope, () => secureStore.setWhileRunning(item, text));
}

export async function readSavedSession(scope: TicketFundsScope): Promise<string | null> {
  const item = toItemName(scope);
  return atItem(scope, () => secureStore.get(item));
}

/** Removes what was read; a session that a login has written since then stays. */
export async function discardSavedSession(scope: TicketFundsScope, read: string): Promise<void> {
  const item = toItemName(scope);
  await atItem(scope, async () => {
    // Read again inside the queue, so no save can fall between the comparison and the removal.
    const saved = await secureStore.get(item);
    scope.requireCurrent();
    if (saved === read) await secureStore.remove(item);
  });
}

function atItem<Result>(
  { requireCurrent }: TicketFundsScope,
  work: () => Promise<Result>,
): Promise<Result> {
  return inOrder(async () => {
    requireCurrent();
    const result = await work();
    requireCurrent();
    return result;
  });
}

function toItemName({ baseUrl, address, requireCurrent }: TicketFundsScope): string {
  requireCurrent();
  if (!/^0x[\da-f]{40}$/i.test(address)) throw new Error('TICKET_FUNDS_INVALID_ADDRESS');
  // Without its trailing slashes, and with the address in lower case, each spelling of one scope
  // leads to the same item.
  const service = bytesToHex(sha256(utf8ToBytes(baseUrl.replace(/\/+$/, ''))));
  return `ticket_funds_${service}_${address.toLowerCase()}`;
}
