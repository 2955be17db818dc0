import type { Hex } from 'viem';
import { keyValue } from '@/platform/key-value/keyValue';

/** As `recoveryIntentFingerprint` puts it: receiver, value, calldata. */
const TRANSFER = /^0x[\da-f]{40}:\d+:0x[\da-f]*$/;

/**
 * Remembers for good which nonce a signed payment was to use up. A service may wait for a payment
 * that no node ever saw: only this tells that another one took its place.
 */
export function keepPaymentNonce(txHash: Hex, nonce: number): void {
  keyValue.set(itemKey(txHash), String(nonce));
}

/**
 * Remembers for good what a signed payment pays: only so can it be told from another one that was
 * sped up at its nonce.
 */
export function keepPaymentTransfer(txHash: Hex, fingerprint: string): void {
  keyValue.set(transferKey(txHash), fingerprint);
}

/** Null for what an earlier version signed, too, and for what can't be read. */
export function readPaymentTransfer(txHash: string): string | null {
  const text = keyValue.get(transferKey(txHash));
  return text !== null && TRANSFER.test(text) ? text : null;
}

/** Undefined for what this device hasn't signed. */
export function readPaymentNonce(txHash: string): number | undefined {
  const text = keyValue.get(itemKey(txHash));
  return text !== null && /^\d+$/.test(text) ? Number(text) : undefined;
}

function itemKey(txHash: string): string {
  return `zant.order-payment.nonce.v1:${txHash.toLowerCase()}`;
}

function transferKey(txHash: string): string {
  return `zant.order-payment.transfer.v1:${txHash.toLowerCase()}`;
}
