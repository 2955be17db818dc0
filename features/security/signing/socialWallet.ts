import { redPacketApi } from '@/im/requests/money/redPackets';
import { openSocialWallet } from '@/im/session/money/openSocialWallet';
import {
  authorizeWalletOpening,
  readSocialWalletAuthority,
} from '@/im/session/money/socialWalletSigning';
import type { WalletAuthorization } from '@/wallet/signing/walletAuthorization';
import type { SecurityScope } from '../records/accountSecurityApi';

/** Signs for accounts whose overview names no identity, and is itself opened by a signature. */
export interface SocialWallet {
  authority(
    scope: SecurityScope,
  ): Promise<{ environment: string; custodyAddress: string; spendAddress?: string }>;
  /** `requireAllowed` runs once more right before the wallet is opened. */
  open(scope: SecurityScope, requireAllowed: () => void): Promise<void>;
}

export function createSocialWallet({
  authenticate,
}: Pick<WalletAuthorization, 'authenticate'>): SocialWallet {
  return {
    authority: readSocialWalletAuthority,
    open: async (scope, requireAllowed) => {
      const signing = { authenticate, scopeForCurrent: () => scope };
      const proof = await authorizeWalletOpening(signing);
      scope.requireCurrent();
      requireAllowed();
      await openSocialWallet(redPacketApi(scope), proof);
    },
  };
}
