import { SOCIAL_WALLET_ASSETS, type SocialWalletAsset } from './socialWalletPolicy';

const AMOUNT = /^(0|[1-9]\d{0,20})(?:\.(\d+))?$/;

/** Undefined for a text that is no amount of the asset. */
export function parseSocialWalletUnits(text: string, asset: SocialWalletAsset): bigint | undefined {
  const { packetDecimals } = SOCIAL_WALLET_ASSETS[asset];
  const match = AMOUNT.exec(text);
  if (!match) return undefined;
  const [, whole = '', fraction = ''] = match;
  if (fraction.length > packetDecimals) return undefined;
  return BigInt(whole + fraction.padEnd(packetDecimals, '0'));
}

/** Always with all decimals of the asset: this very text is signed. */
export function formatSocialWalletUnits(units: bigint, asset: SocialWalletAsset): string {
  if (units < 0n) throw new Error('SOCIAL_WALLET_INVALID_AMOUNT');
  const { packetDecimals } = SOCIAL_WALLET_ASSETS[asset];
  const digits = units.toString().padStart(packetDecimals + 1, '0');
  return `${digits.slice(0, -packetDecimals)}.${digits.slice(-packetDecimals)}`;
}
