/*
 * Holds the module in a live export; a copied value misses later changes.
 */
import type { IncomingCall } from './types';

export let incomingCall: IncomingCall | null = null;

export function setIncomingCall(module: IncomingCall | null): void {
  incomingCall = module;
}
