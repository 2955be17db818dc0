import { socialAddressKey } from '@/wallet/signing/socialWalletAddress';

/** Whether the wallet that messaging knows the user by is the selected one. */
export function canBootstrapNativeIm(
  identityAddress: string | undefined,
  account: { readonly address?: string } | undefined,
): boolean {
  const key = addressKey(identityAddress);
  return key !== '' && key === addressKey(account?.address);
}

function addressKey(address = ''): string {
  return socialAddressKey(address) ?? address.trim();
}
