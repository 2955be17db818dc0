import { tronAddressToHex, tronHexToAddress } from '@/wallet/tron/address';

export interface SocialWalletAddress {
  namespace: 'evm' | 'tron';
  /** Lower case for EVM, the "T" form for Tron. */
  address: string;
}

export function socialWalletAddress(value: unknown): SocialWalletAddress | null {
  if (typeof value !== 'string') return null;
  const text = value.trim();
  if (/^0x[0-9a-f]{40}$/i.test(text)) return { namespace: 'evm', address: text.toLowerCase() };
  try {
    return { namespace: 'tron', address: tronHexToAddress(tronAddressToHex(text)) };
  } catch {
    return null;
  }
}

/** One text for each address, however it is written: by it the social features compare wallets. */
export function socialAddressKey(value: unknown): string | null {
  return socialWalletAddress(value)?.address ?? null;
}

export function validSocialWalletAddress(namespace: string, value: unknown): boolean {
  return socialWalletAddress(value)?.namespace === namespace;
}
