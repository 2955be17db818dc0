import type { Hex } from 'viem';
import { keyValue } from '@/platform/key-value/keyValue';

/**
 * Remembers for good which nonce a signed payment was to use up. A service may wait for a payment
 * that no node ever saw: only this tells that another one took its place.
 */
export function keepPaymentNonce(txHash: Hex, nonce: number): void {
  keyValue.set(itemKey(txHash), String(nonce));
}

/** Undefined for what this device hasn't signed. */
export function readPaymentNonce(txHash: string): number | undefined {
  const text = keyValue.get(itemKey(txHash));
  return text !== null && /^\d+$/.test(text) ? Number(text) : undefined;
}

function itemKey(txHash: string): string {
  return `zant.order-payment.nonce.v1:${txHash.toLowerCase()}`;
}
