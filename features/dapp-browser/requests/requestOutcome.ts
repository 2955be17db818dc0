/*
 * Turns a page's request for a payment or signature into analytics events. A send is reported when
 * it starts and again when it ends, a signature only when it ends. The caller starts tracking
 * before the work and keeps the returned function, which remembers source and chain or kind, so
 * that the outcome alone completes the event.
 */
import { isTrustedActivityOrigin } from '@/config/activityPages';
import type { Network } from '@/config/network';
import { networkToNetworkId } from '@/config/networkFamilies';
import { trackClientEvent } from '@/features/client-platform/trackClientEvent';

export type RequestOutcome = 'approved' | 'rejected' | 'failed';

/**
 * Matches the bare name and the endings _v1, _v3 and _v4.
 */
const TYPED_DATA = /^eth_signTypedData(_v[134])?$/;

const SEND_STAGES = {
  approved: { stage: 'submitted' },
  rejected: { stage: 'authorization_rejected', reason_code: 'authorization_rejected' },
  failed: { stage: 'failed', reason_code: 'unknown' },
} as const;

/**
 * Merged into the event last; an approval adds no reason.
 */
const SIGNATURE_REASONS = {
  approved: {},
  rejected: { reason_code: 'authorization_rejected' },
  failed: { reason_code: 'signing_failed' },
} as const;

/** Reports a payment or signature that a page asks for; gives the function that reports its end. */
export function trackRequest(
  method: string,
  sender: string,
  network: Network | null,
): (outcome: RequestOutcome) => void {
  const source = isTrustedActivityOrigin(sender) ? 'h5' : 'dapp';
  if (method === 'eth_sendTransaction') {
    // Falls back to 'unknown' both without a network and for one that has no id.
    const chain_id = (network && networkToNetworkId(network)) ?? 'unknown';
    const trackStage = (stage: object) =>
      trackClientEvent('transaction_action', { kind: source, chain_id, ...stage }, true);
    trackStage({ stage: 'started' });
    return (outcome) => trackStage(SEND_STAGES[outcome]);
  }
  const kind = findSignatureKind(method);
  return (result) => {
    // Other methods may be tracked as well; they simply report nothing.
    if (!kind) return;
    const properties = { kind, result, source, ...SIGNATURE_REASONS[result] };
    trackClientEvent('signature_action', properties, true);
  };
}

function findSignatureKind(method: string): string | null {
  if (method === 'eth_signTransaction') return 'transaction';
  if (TYPED_DATA.test(method)) return 'typed_data';
  return method === 'personal_sign' || method === 'eth_sign' ? 'message' : null;
}
