import { isAddress, isHex } from 'viem';
import { isRecord } from '@/api/isRecord';
import type { Network } from '@/config/network';

/** What a page asks for, as it sent it. */
export interface DappRequest {
  method: string;
  params: readonly unknown[];
  network: Network;
}

/** The fields of a transaction, none of them checked. */
export type DappTransaction = Readonly<Record<string, unknown>>;

export function isTransactionMethod(method: string): boolean {
  return method === 'eth_sendTransaction' || method === 'eth_signTransaction';
}

/** The transaction that a request is about. */
export function readTransaction({ params }: DappRequest): DappTransaction | null {
  const [transaction] = params;
  return isRecord(transaction) ? transaction : null;
}

/** Pages use either name. */
export function readCallData({ data, input }: DappTransaction): unknown {
  return data ?? input;
}

/** Accepts lower case, or the upper and lower case that prove an address free of typing errors. */
export function toAddress(value: unknown) {
  return typeof value === 'string' && isAddress(value) ? value : undefined;
}

export function toHexData(value: unknown) {
  return isHex(value) ? value : undefined;
}
