import { isRecord } from '@/api/isRecord';
import {
  type DappRequest,
  isTransactionMethod,
  readCallData,
  readTransaction,
} from './dappRequest';

/**
 * Tells whether a request is still the one that was analysed. Fees are left out: the user may
 * choose others on the confirmation.
 */
export function buildDappRequestSecurityFingerprint(request: DappRequest): string {
  const { method, network, params } = request;
  const subject = isTransactionMethod(method) ? readSubject(request) : params;
  return `${method}:${network}:${serialize(subject)}`;
}

function readSubject(request: DappRequest) {
  const transaction = readTransaction(request) ?? {};
  const { from, to, value, chainId } = transaction;
  return { from, to, value, data: readCallData(transaction), chainId };
}

/** JSON in which the order of a record's fields makes no difference. */
function serialize(value: unknown): string {
  if (typeof value === 'bigint') return `"${value}"`;
  if (Array.isArray(value)) return `[${value.map(serialize).join(',')}]`;
  if (!isRecord(value)) return JSON.stringify(value) ?? 'null';
  const fields = Object.keys(value).sort();
  return `{${fields.map((name) => `${JSON.stringify(name)}:${serialize(value[name])}`).join(',')}}`;
}
