import { Network } from '@/config/network';
import { isNetworkEnabled } from '@/config/networkConfigs';
import { isEvm, isPi, isSolana } from '@/config/networkFamilies';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { normalizeAddressForStorage } from './storedAddress';

type SelectableFamily = 'evm' | 'solana' | 'pi';

/** Networks that share their addresses; "btc" takes in all that share theirs with no other. */
export type AddressBookNetworkFamily = SelectableFamily | 'btc';

/** In the order in which the user is offered them. */
const SELECTABLE_FAMILIES: readonly SelectableFamily[] = ['evm', 'solana', 'pi'];

/** The network under which an entry of the family is kept. */
export const FAMILY_NETWORKS: Readonly<Record<SelectableFamily, Network>> = {
  evm: Network.ETHEREUM,
  solana: Network.SOLANA,
  pi: Network.PI,
};

export const ADDRESS_BOOK_FAMILY_I18N: Readonly<
  Record<SelectableFamily, { title: MessageKey; subtitle: MessageKey }>
> = {
  evm: { title: 'wallet.importPrivateKeyFamilyEvm', subtitle: 'addressBook.familyEvmSubtitle' },
  solana: {
    title: 'wallet.importPrivateKeyFamilySolana',
    subtitle: 'addressBook.familySolanaSubtitle',
  },
  pi: { title: 'wallet.importPrivateKeyFamilyPi', subtitle: 'addressBook.familyPiSubtitle' },
};

export function getAddressBookNetworkFamily(network: Network): AddressBookNetworkFamily {
  if (isEvm(network)) return 'evm';
  if (isSolana(network)) return 'solana';
  return isPi(network) ? 'pi' : 'btc';
}

/** The network under which an entry for this network is kept. */
export function resolveAddressBookFamilyNetwork(network: Network): Network {
  const family = getAddressBookNetworkFamily(network);
  return family === 'btc' ? network : FAMILY_NETWORKS[family];
}

export function detectAddressBookAddressNetworkFamily(
  text: string,
): AddressBookNetworkFamily | null {
  const family = SELECTABLE_FAMILIES.find(
    (candidate) => normalizeAddressForStorage(FAMILY_NETWORKS[candidate], text) !== null,
  );
  return family ?? (normalizeAddressForStorage(Network.BTC, text) === null ? null : 'btc');
}

/** The families of the user's networks, or the one among them that the address belongs to. */
export function listOfferedFamilies(
  networks: readonly Network[],
  address: string,
): SelectableFamily[] {
  const present = networks.filter(isNetworkEnabled).map(getAddressBookNetworkFamily);
  const detected = detectAddressBookAddressNetworkFamily(address);
  return SELECTABLE_FAMILIES.filter(
    (family) =>
      present.includes(family) && (!detected || detected === 'btc' || detected === family),
  );
}

/** An address decides for its family, where that one is offered at all. */
export function followAddressFamily(network: Network, address: string): Network {
  const family = detectAddressBookAddressNetworkFamily(address);
  if (!family || family === 'btc' || family === getAddressBookNetworkFamily(network)) {
    return network;
  }
  return isNetworkEnabled(FAMILY_NETWORKS[family]) ? FAMILY_NETWORKS[family] : network;
}
