import { isAddress } from 'viem';
import { Network } from '@/config/network';
import { isEvm, isPi, isSolana, isTron } from '@/config/networkFamilies';
import { isBtcAddress } from '@/wallet/btc/address';
import { isPiAddress } from '@/wallet/pi/address';
import { isSolanaAddress } from '@/wallet/solana/address';
import { isTronAddress, tronAddressToHex, tronHexToAddress } from '@/wallet/tron/address';

/** Mixed letter case of an EVM address is a checksum, and a wrong one a typing error. */
export function isRecipientAddressFormatValid(text: string, network: Network): boolean {
  const address = text.trim();
  if (isEvm(network)) return isAddress(address);
  if (isSolana(network)) return isSolanaAddress(address);
  if (isPi(network)) return isPiAddress(address);
  if (isTron(network)) return isTronAddress(address);
  return network === Network.BTC && isBtcAddress(address);
}

/** The address of a scanned code; "" when the code holds anything else. */
export function normalizeScannedRecipientAddress(
  text: string,
  network: Network = Network.ETHEREUM,
): string {
  if (!isRecipientAddressFormatValid(text, network)) return '';
  return isTron(network) ? tronHexToAddress(tronAddressToHex(text)) : text.trim();
}
