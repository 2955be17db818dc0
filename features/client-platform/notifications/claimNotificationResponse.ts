import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import { keyValue } from '@/platform/key-value/keyValue';

const KEY = 'client-platform-handled-notifications-v1';
const MAX_KEPT = 64;

/** Whatever was claimed since the start, by account: the stored list forgets the oldest. */
const claimed = new Set<string>();

/** Whether an account opens this tap for the first time; the system may report it again and again. */
export function claimNotificationResponse(
  id: string,
  accountIdentity: string | null,
  messageId: unknown,
): boolean {
  const name = id.trim();
  if (name === '') return false;
  const owner = accountIdentity ?? 'anonymous';
  // The alerts of one chat share their id.
  const claim = typeof messageId === 'string' && messageId ? `${name}:${messageId}` : name;
  const entry = `${owner}:${claim}`;
  if (claimed.has(entry)) return false;
  claimed.add(entry);
  const stored = parseJson(keyValue.get(KEY) ?? '');
  const owners = isRecord(stored) ? stored : {};
  const handled = Array.isArray(owners[owner]) ? owners[owner] : [];
  if (handled.includes(claim)) return false;
  owners[owner] = [...handled, claim].slice(-MAX_KEPT);
  keyValue.set(KEY, JSON.stringify(owners));
  return true;
}
