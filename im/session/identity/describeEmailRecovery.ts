import type { ImEmailCodeChallenge, ImEmailStatus } from '@/im/requests/emailIdentity';
import type { ConnectedImIdentity } from '@/im/requests/identityRecord';
import type { MessageKey } from '@/ui/i18n/messageKeys';

export interface EmailRecoveryFacts {
  /** Undefined until it is known, null when the service knows no e-mail identities. */
  readonly status: ImEmailStatus | null | undefined;
  readonly email: string;
  readonly code: string;
  /** Of the code that was sent last to this address. */
  readonly challenge: ImEmailCodeChallenge | null;
  readonly nextSendAt: number;
  /** Follows the clock while the page is open. */
  readonly now: number;
  readonly busy: 'load' | 'send' | 'verify' | null;
  readonly feedback: { readonly key: MessageKey; readonly success: boolean } | null;
  /** Who the user turned out to be. */
  readonly success: ConnectedImIdentity | null;
}

interface EmailRecoveryDescription {
  readonly loading: boolean;
  readonly unsupported: boolean;
  /** Seconds until another code can be sent. */
  readonly cooldown: number;
  readonly expired: boolean;
  readonly canSend: boolean;
  readonly canVerify: boolean;
}

export function describeEmailRecovery(facts: EmailRecoveryFacts): EmailRecoveryDescription {
  const { status, busy, challenge, now, nextSendAt, feedback, success } = facts;
  const isEligible = status?.enabled === true && (!status.connected || status.recoveryAllowed);
  const isOpen = isEligible && busy === null && success === null;
  const expired = challenge !== null && Date.parse(challenge.expiresAt) <= now;
  const cooldown = Math.max(0, Math.ceil((nextSendAt - now) / 1000));
  return {
    loading: busy === 'load' || (status === undefined && feedback === null),
    unsupported: status === null,
    cooldown,
    expired,
    canSend: isOpen && cooldown === 0,
    canVerify: isOpen && challenge !== null && !expired && /^\d{6}$/.test(facts.code),
  };
}
