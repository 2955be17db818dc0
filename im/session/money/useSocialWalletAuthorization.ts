import type { AuthorizationOptions } from '@/wallet/signing/authorizationScope';
import { useWalletAuthorization } from '@/wallet/signing/useWalletAuthorization';
import { resolveSocialWalletOwnedAddress } from './resolveSocialWalletOwnedAddress';

/** The selected account's key, for what the messaging account signs with it. */
export function useSocialWalletAuthorization(options: AuthorizationOptions) {
  const authorization = useWalletAuthorization(options);
  const { scopeForCurrent } = authorization;
  return {
    ...authorization,
    resolveWalletAddressId: async (address: string) =>
      resolveSocialWalletOwnedAddress(scopeForCurrent(), address),
  };
}
