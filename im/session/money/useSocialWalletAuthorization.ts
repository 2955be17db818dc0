import type { RedPacketDraftInput } from '@/im/model/money/redPacketRecords';
import type { AuthorizationOptions } from '@/wallet/signing/authorizationScope';
import { useWalletAuthorization } from '@/wallet/signing/useWalletAuthorization';
import { resolveSocialWalletOwnedAddress } from './resolveSocialWalletOwnedAddress';
import { authorizeRedPacket, authorizeWalletOpening } from './socialWalletSigning';

export type SocialWalletAuthorization = ReturnType<typeof useSocialWalletAuthorization>;

/** The selected account's key, for what the messaging account signs with it. */
export function useSocialWalletAuthorization(options: AuthorizationOptions) {
  const authorization = useWalletAuthorization(options);
  const { scopeForCurrent } = authorization;
  return {
    ...authorization,
    resolveWalletAddressId: async (address: string) =>
      resolveSocialWalletOwnedAddress(scopeForCurrent(), address),
    /** The owner's word for one packet. */
    authorize: (request: RedPacketDraftInput) => authorizeRedPacket(authorization, request),
    /** … and that this account may spend from the social wallet. */
    authorizeOpen: () => authorizeWalletOpening(authorization),
  };
}
