import type { RedPacketKind } from '@/im/model/money/redPacketRecords';
import type { ImRedPacketsOptions } from './imRedPacketsController';

/** All that the controller depends on, as it is now. */
export interface RedPacketSurroundings extends RedPacketAccess {
  /** Another one stands for another user, wallet or conversation: nothing of this one remains. */
  readonly scopeKey: string;
  /** The messaging user; "" while there is none. */
  readonly userId: string;
  /** Of the account that signs; "" when the selected one can't. */
  readonly address: string;
  readonly kind: RedPacketKind | undefined;
  readonly targetId: string | undefined;
  /** Another one means that the account's rights may have changed. */
  readonly securityEpoch: number;
  /** The app is in front and unlocked. */
  readonly isVisible: boolean;
  /** Throws the reason why the account may not do this now. */
  readonly requireAction: (permission: string) => void;
}

interface RedPacketAccess {
  /** These two are open to the user at all. */
  readonly hasWallet: boolean;
  readonly hasRedPackets: boolean;
  /** … and both of them here, where the screen is in front. */
  readonly isReady: boolean;
  readonly receiptsOnly: boolean;
  readonly mayRead: boolean;
  readonly maySend: boolean;
}

export function resolveRedPacketAccess(
  options: ImRedPacketsOptions,
  { wallet, redPackets }: { readonly wallet: boolean; readonly redPackets: boolean },
): RedPacketAccess {
  const { receiptsOnly = false, enabled = true, canRead = true } = options;
  const { canSend = !receiptsOnly } = options;
  return {
    hasWallet: wallet,
    hasRedPackets: redPackets,
    isReady: enabled && wallet && redPackets,
    receiptsOnly,
    mayRead: enabled && redPackets && canRead,
    maySend: enabled && redPackets && canSend,
  };
}
