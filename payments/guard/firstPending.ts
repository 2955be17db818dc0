import {
  hasSelfCancelShape,
  type PendingEvmTransaction,
} from '@/wallet/stuck-payments/pendingTransaction';
import { SendRecoveryError } from './SendRecoveryError';
import type { SendRecoveryDiscovery } from './sendRecoveryPorts';

/**
 * The stuck transaction that is next to be mined, or nothing when the way is free. Fails when what
 * is known doesn't add up: a send on top could then pay twice, or wait for ever.
 */
export function firstPending(
  discovery: SendRecoveryDiscovery,
  address: string,
): PendingEvmTransaction | undefined {
  const { latestNonce, pendingNonce } = discovery;
  if (discovery.incomplete || discovery.notFoundHashes.length > 0) {
    throw new SendRecoveryError('RECOVERY_DISCOVERY_INCOMPLETE');
  }
  if (discovery.unsupportedHashes.length > 0) {
    throw new SendRecoveryError('RECOVERY_TYPE_UNSUPPORTED');
  }
  if (discovery.conflictingNonces.length > 0) throw conflict();
  const isCounted = [latestNonce, pendingNonce].every(Number.isSafeInteger);
  if (!isCounted || latestNonce < 0 || pendingNonce < latestNonce) throw nonceGap();

  const items = [...discovery.items].sort((a, b) => a.nonce - b.nonce);
  const nonces = [...new Set(items.map(({ nonce }) => nonce))];
  const hasHole = nonces.some((nonce, index) => nonce !== latestNonce + index);
  if (hasHole || pendingNonce - latestNonce > nonces.length) throw nonceGap();

  const [first, second] = items;
  if (!first) return undefined;
  if (second?.nonce === first.nonce || hasSelfCancelShape(first, address)) throw conflict();
  return first;
}

function conflict(): Error {
  return new SendRecoveryError('RECOVERY_TRANSACTION_CONFLICT');
}

function nonceGap(): Error {
  return new SendRecoveryError('RECOVERY_NONCE_GAP');
}
