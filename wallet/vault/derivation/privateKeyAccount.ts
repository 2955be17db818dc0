/*
 * Turns a private key given as text into the description of an account to be stored. The network
 * comes first: resolveImportNetwork settles it and throws when the key does not fit. That network
 * then decides how the address is derived and which network and namespace the account is filed
 * under. The functions do not call each other, so a caller carries the network and the address
 * from one to the next.
 */
import { Network, WalletType } from '@/config/network';
import { isEvm, isPi, isSolana, isTron } from '@/config/networkFamilies';
import { privateKeyToBtcAddress } from '@/wallet/btc/keys';
import { privateKeyToEvmAddress } from '@/wallet/evm/keys';
import { privateKeyToPiAddress } from '@/wallet/pi/keys';
import { loadSolanaChain } from '@/wallet/solana/loadSolanaChain';
import { privateKeyToTronAddress } from '@/wallet/tron/keys';
import { getNetworkAccountNamespace } from '../accountNamespaces';
import type { NewAccount } from '../createAccount';
import { getNetworkFromPrivateKey, validatePrivateKeyForNetwork } from '../privateKeyFormats';
import { supportsPrivateKeyImport } from '../walletEcosystems';

export function resolveImportNetwork(privateKey: string, chosen?: Network): Network {
  const network = chosen ?? getNetworkFromPrivateKey(privateKey);
  if (
    !network ||
    !supportsPrivateKeyImport(network) ||
    !validatePrivateKeyForNetwork(privateKey, network)
  ) {
    throw new Error('Unsupported private key');
  }
  return network;
}

export async function privateKeyToAddress(
  privateKey: string,
  network: Network,
): Promise<string | undefined> {
  if (isEvm(network)) return privateKeyToEvmAddress(privateKey);
  // The Solana code is awaited in this branch alone, so keys of other networks do not wait for it.
  if (isSolana(network)) return (await loadSolanaChain()).privateKeyToSolanaAddress(privateKey);
  if (isPi(network)) return privateKeyToPiAddress(privateKey);
  if (isTron(network)) return privateKeyToTronAddress(privateKey);
  // A network that no branch handles gives undefined instead of an error, so callers must check
  // the result.
  return network === Network.BTC ? privateKeyToBtcAddress(privateKey) : undefined;
}

export function describePrivateKeyAccount(input: {
  walletId: string;
  name: string;
  network: Network;
  address: string;
  privateKey: string;
}): NewAccount {
  const { walletId, name, network, address, privateKey } = input;
  // Accounts of every EVM network are filed under Ethereum, so the namespace below is taken from
  // Ethereum too.
  const accountNetwork = isEvm(network) ? Network.ETHEREUM : network;
  return {
    // Signing takes the key as it stands, so the blanks of a pasted text must not come along.
    privateKey: privateKey.trim(),
    fields: {
      name,
      wallet_id: walletId,
      wallet_type: WalletType.PRIVATE_KEY,
      network: accountNetwork,
      address,
      bip44_path: null,
      sort: 100,
      ext: { accountNamespace: getNetworkAccountNamespace(accountNetwork) },
    },
  };
}
