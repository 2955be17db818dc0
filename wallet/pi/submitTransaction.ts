import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import type { Network } from '@/config/network';
import { horizonRequest } from './horizon';
import type { SignedPiTransaction } from './signPayment';

const SUBMIT_TIMEOUT_MS = 60_000;

/**
 * Fails only when the server has refused the transaction. Without a verdict (no reply, a server
 * error) the payment may be on its way: telling the user that it failed would invite a second one,
 * so its hash is returned and its confirmation decides.
 */
export async function submitPiTransaction(
  network: Network,
  { hash, envelope }: SignedPiTransaction,
): Promise<string> {
  const response = await postEnvelope(network, envelope).catch(() => undefined);
  if (!response || response.ok) return hash;
  const reply = asObject(parseJson(response.text));
  if (response.status >= 500 && !readResultCodes(reply)) return hash;
  throw normalizePiSubmitError(reply);
}

function postEnvelope(network: Network, envelope: string) {
  const init = {
    method: 'POST',
    headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
    body: `tx=${encodeURIComponent(envelope)}`,
  };
  return horizonRequest(network, '/transactions', init, SUBMIT_TIMEOUT_MS);
}

/** Names the network's result codes, or else the kind of problem. */
function normalizePiSubmitError(reply: Record<string, unknown>): Error {
  const problem = typeof reply.type === 'string' ? reply.type.split('/').at(-1) : '';
  const reason = readResultCodes(reply) || problem;
  return new Error(reason ? `PI_HORIZON_REJECTED:${reason}` : 'PI_HORIZON_REJECTED');
}

function readResultCodes(reply: Record<string, unknown>): string {
  const codes = asObject(asObject(reply.extras).result_codes);
  const operations = Array.isArray(codes.operations) ? codes.operations : [];
  return [codes.transaction, ...operations]
    .filter((code) => typeof code === 'string' && code !== '')
    .join(',');
}

/** Anything else counts as an object without fields. */
function asObject(value: unknown): Record<string, unknown> {
  return isRecord(value) ? value : {};
}
