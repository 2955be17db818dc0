/*
 * Keeps the sign-in tokens as one JSON object in the secure store, and on reading moves there what
 * still lies in the open browser record.
 */
import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import { keyValue } from '@/platform/key-value/keyValue';
import { secureStore } from '@/platform/secure-store/secureStore';

/** The browser's record in the open store, where earlier versions kept the tokens, too. */
const BROWSER_RECORD = 'app-browser';
const TOKENS_ITEM = 'app-browser-activity-tokens';

/** Sign-ins of trusted pages, which also open the funds account, by address in lower case. */
export type ActivityTokens = Readonly<Record<string, string>>;

export async function readActivityTokens(): Promise<ActivityTokens> {
  const tokens = toTokens(await secureStore.get(TOKENS_ITEM));
  const { activityTokensByAddress: unprotected, ...state } = readBrowserRecord();
  if (unprotected === undefined) return tokens;
  // The secure store wins for an address in both: `old` in the open record and `fresh` in the
  // secure one give `fresh`.
  const moved = { ...toTokens(unprotected), ...tokens };
  // Has to finish before the open record loses its tokens: if this write fails, the error ends the
  // read and the tokens are still there for the next one.
  await writeActivityTokens(moved);
  keyValue.set(BROWSER_RECORD, JSON.stringify({ state, version: 0 }));
  return moved;
}

export function writeActivityTokens(tokens: ActivityTokens): Promise<void> {
  return secureStore.set(TOKENS_ITEM, JSON.stringify(tokens));
}

export function readBrowserRecord(): Record<string, unknown> {
  const record = parseJson(keyValue.get(BROWSER_RECORD) ?? '');
  return isRecord(record) && isRecord(record.state) ? record.state : {};
}

function toTokens(value: unknown): ActivityTokens {
  // The secure item comes as JSON text, the open record's part as an object already parsed.
  const tokens = typeof value === 'string' ? parseJson(value) : value;
  const entries = Object.entries(isRecord(tokens) ? tokens : {});
  return Object.fromEntries(
    entries.filter((entry): entry is [string, string] => typeof entry[1] === 'string'),
  );
}
