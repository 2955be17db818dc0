import '@/ui/i18n/messages/messagingEntry';
import '@/ui/i18n/messages/messagingErrors';
import '@/ui/i18n/messages/securityNotice';
import { captureError } from '@/api/log/captureError';
import type { WalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { ImAccountScope } from '../storage/snapshot/types';
import { disconnectImEngine } from '../transport/engine';
import type { ImIdentityErrorCode } from './identity/resolution';
import type { NativeImConnection, NativeImWalletIdentityStatus } from './nativeImState';
import type { NativeImWriter } from './nativeImWriter';

/** Ends all work for the last account, and empties the store for the next one in the same moment. */
export function startNativeImAccount(
  writer: NativeImWriter,
  status: NativeImWalletIdentityStatus,
  accountScope: ImAccountScope | undefined,
): void {
  writer.batch(() => {
    writer.raiseGeneration();
    writer.setSdkConversations([]);
    writer.setConfirmedGroupIds(undefined);
    writer.setMessages(new Map());
    writer.write({
      payload: null,
      error: null,
      socialActivation: null,
      groups: [],
      privateConversations: [],
      friendApplications: [],
      groupInvites: [],
      liveRooms: [],
      profiles: new Map(),
      loadingConversationKeys: new Set(),
      historyHasMore: new Map(),
      connection: firstConnection(status, accountScope),
    });
  });
  try {
    disconnectImEngine();
  } catch (error) {
    captureError(error, { operation: 'native_im_disconnect' });
  }
}

/** What pages say of an identity that can't be used, as the text's key; null for one that can. */
export function nativeImIdentityError(
  status: NativeImWalletIdentityStatus,
  errorCode: ImIdentityErrorCode | null,
  { terminalStatus }: WalletCoreSessionScope,
): MessageKey | null {
  if (status === 'ownership-required') return 'social.walletOwnershipRequired';
  if (status !== 'error') return null;
  // To try again is no use: only the security centre signs the phone in anew.
  if (terminalStatus) return 'deviceTrust.currentRevoked';
  if (errorCode === 'evm-wallet-required') return 'social.walletOwnershipEvmRequired';
  if (errorCode === 'wallet-cannot-sign') return 'social.walletOwnershipCannotSign';
  return 'social.walletOwnershipUnavailable';
}

function firstConnection(
  status: NativeImWalletIdentityStatus,
  accountScope: ImAccountScope | undefined,
): NativeImConnection {
  if (status === 'error' || status === 'ownership-required') return 'error';
  return status === 'resolving' || accountScope ? 'connecting' : 'idle';
}
