import type { SecurityScope } from '../records/accountSecurityApi';

/** Signs for accounts whose overview names no identity, and is itself opened by a signature. */
export interface SocialWallet {
  authority(
    scope: SecurityScope,
  ): Promise<{ environment: string; custodyAddress: string; spendAddress?: string }>;
  /** `requireAllowed` runs once more right before the wallet is opened. */
  open(scope: SecurityScope, requireAllowed: () => void): Promise<void>;
}

async function refuse(): Promise<never> {
  throw new Error('PRODUCTION_IM_FEATURE_UNAVAILABLE');
}

export const unavailableSocialWallet: SocialWallet = { authority: refuse, open: refuse };
