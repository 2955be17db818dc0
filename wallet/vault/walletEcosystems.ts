/*
 * Sorts networks by how their private keys are written, and names the wallet ecosystem a network
 * or a stored wallet belongs to. getPrivateKeyImportFamily makes the decision for a network, and
 * FAMILY_NETWORKS leads back from a family to one network that represents it. The two vocabularies
 * differ in one word: family 'btc' is ecosystem 'bitcoin'.
 */
import { Network } from '@/config/network';
import { isNetworkEnabled } from '@/config/networkConfigs';
import { isEvm, isPi, isSolana, isTron } from '@/config/networkFamilies';
import type { JsonObject } from '@/wallet/db/columns';

/** In display order. */
const PRIVATE_KEY_IMPORT_FAMILIES = ['evm', 'solana', 'pi', 'btc', 'tron'] as const;
export type PrivateKeyImportFamily = (typeof PRIVATE_KEY_IMPORT_FAMILIES)[number];

const WALLET_ECOSYSTEMS = ['evm', 'solana', 'pi', 'tron', 'bitcoin'] as const;
export type WalletEcosystem = (typeof WALLET_ECOSYSTEMS)[number];
/** Those that a person can make a wallet for; bitcoin has key imports alone. */
export type OnboardingEcosystem = Exclude<WalletEcosystem, 'bitcoin'>;

/**
 * The Record type demands an entry for each family, so a new family doesn't compile until it has a
 * network here.
 */
const FAMILY_NETWORKS: Record<PrivateKeyImportFamily, Network> = {
  evm: Network.ETHEREUM,
  solana: Network.SOLANA,
  pi: Network.PI,
  btc: Network.BTC,
  tron: Network.TRON,
};

export function getPrivateKeyImportFamily(network: Network): PrivateKeyImportFamily | null {
  if (isEvm(network)) return 'evm';
  if (isSolana(network)) return 'solana';
  if (isPi(network)) return 'pi';
  if (isTron(network)) return 'tron';
  return network === Network.BTC ? 'btc' : null;
}

export function privateKeyImportFamilyToNetwork(family: PrivateKeyImportFamily): Network {
  return FAMILY_NETWORKS[family];
}

export function getWalletEcosystemFromNetwork(network: Network): WalletEcosystem | null {
  const family = getPrivateKeyImportFamily(network);
  return family === 'btc' ? 'bitcoin' : family;
}

/**
 * Stored JSON can hold anything, so the value is matched against the known list: a missing ext, a
 * missing field or an unknown word gives null.
 */
export function getWalletEcosystemFromExt(
  ext: JsonObject | null | undefined,
): WalletEcosystem | null {
  return WALLET_ECOSYSTEMS.find((known) => known === ext?.ecosystem) ?? null;
}

export function supportsPrivateKeyImport(network: Network): boolean {
  return isNetworkEnabled(network) && getPrivateKeyImportFamily(network) !== null;
}

export function listPrivateKeyImportFamilies(
  networks: readonly Network[],
): PrivateKeyImportFamily[] {
  // May hold nulls and repeats; filtering the fixed list drops both and sets the order.
  const found = networks.filter(isNetworkEnabled).map(getPrivateKeyImportFamily);
  return PRIVATE_KEY_IMPORT_FAMILIES.filter((family) => found.includes(family));
}

/** The network that stands for all those whose keys are written the same way. */
export function resolvePrivateKeyFormatNetwork(network: Network): Network {
  const family = getPrivateKeyImportFamily(network);
  return family ? FAMILY_NETWORKS[family] : network;
}
