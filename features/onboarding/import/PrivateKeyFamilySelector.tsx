/*
 * Lets the user pick the family of chains a private key belongs to, and stores the pick as a
 * network. The store knows no family: it is worked out from the stored network on each render, and
 * the texts follow from it. useFamilyOptions supplies the families on offer, and a choice goes
 * through setImportPrivateKeyNetwork, which may store another network of the same key format than
 * the one picked.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { useState } from 'react';
import { getNetworkManagementMainnets, NetworkConfigs } from '@/config/networkConfigs';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { NetworksActionSheet } from '@/ui/sheets/NetworksActionSheet';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useAppStore } from '@/wallet/store/appStore';
import {
  getPrivateKeyImportFamily,
  listPrivateKeyImportFamilies,
  type PrivateKeyImportFamily,
  privateKeyImportFamilyToNetwork,
} from '@/wallet/vault/walletEcosystems';
import { useWalletOnboardingCreationStore } from '../creationStore';
import { resolveCreatedWalletNetwork } from '../flow/walletNetwork';
import { ImportTargetRow } from './ImportTargetRow';

/**
 * The record is keyed by every family, so a newly added one fails the type check until it has both
 * texts.
 */
const FAMILY_TEXTS: Readonly<
  Record<PrivateKeyImportFamily, { title: MessageKey; subtitle: MessageKey }>
> = {
  evm: {
    title: 'wallet.importPrivateKeyFamilyEvm',
    subtitle: 'wallet.importPrivateKeyFamilyEvmSubtitle',
  },
  solana: {
    title: 'wallet.importPrivateKeyFamilySolana',
    subtitle: 'wallet.importPrivateKeyFamilySolanaSubtitle',
  },
  pi: {
    title: 'wallet.importPrivateKeyFamilyPi',
    subtitle: 'wallet.importPrivateKeyFamilyPiSubtitle',
  },
  btc: {
    title: 'wallet.importPrivateKeyFamilyBtc',
    subtitle: 'wallet.importPrivateKeyFamilyBtcSubtitle',
  },
  tron: {
    title: 'wallet.importPrivateKeyFamilyTron',
    subtitle: 'wallet.importPrivateKeyFamilyTronSubtitle',
  },
};

/** Keys of different chains look alike, so the user says which one theirs belongs to. */
export function PrivateKeyFamilySelector() {
  const t = useT();
  const [isOpen, setIsOpen] = useState(false);
  const network = useWalletOnboardingCreationStore((state) => state.importPrivateKeyNetwork);
  const setNetwork = useWalletOnboardingCreationStore((state) => state.setImportPrivateKeyNetwork);
  const options = useFamilyOptions();
  // A network may have no family. The row then falls back to the network's own name and shows no
  // subtitle.
  const family = getPrivateKeyImportFamily(network);
  const texts = family && FAMILY_TEXTS[family];
  // The sheet lists networks, so each family is presented as one, with its name and symbol
  // replaced by the family's texts. The selected entry is found by family, not by network: where
  // the usual network is BSC, the EVM option carries BSC while the store holds Ethereum, and
  // comparing networks would mark nothing.
  return (
    <>
      <Pressable
        testID="import-family"
        accessibilityLabel={t('wallet.importPrivateKeySelectFamily')}
        onPress={() => setIsOpen(true)}
        className="active:opacity-80"
      >
        <ImportTargetRow
          network={network}
          label={t('wallet.importPrivateKeySelectFamily')}
          title={texts ? t(texts.title) : NetworkConfigs[network].name}
          subtitle={texts ? t(texts.subtitle) : undefined}
          trailing={<Icon as={ChevronDown} className="text-fg-muted" />}
        />
      </Pressable>
      <NetworksActionSheet
        isOpen={isOpen}
        title={t('wallet.importPrivateKeySelectFamily')}
        networks={options.map((option) => ({
          ...NetworkConfigs[option.network],
          name: t(FAMILY_TEXTS[option.family].title),
          symbol: t(FAMILY_TEXTS[option.family].subtitle),
        }))}
        selectedNetwork={options.find((option) => option.family === family)?.network}
        onSelectNetwork={setNetwork}
        onClose={() => setIsOpen(false)}
      />
    </>
  );
}

function useFamilyOptions() {
  const showTestNetworks = useAppStore((state) => state.showTestNetworks);
  const enabledTestNetworks = useAppStore((state) => state.enabledTestNetworks);
  // Test networks count only while they are switched on as a whole. Those enabled earlier remain
  // in the app store but add no family when the switch is off.
  const networks = [
    ...getNetworkManagementMainnets(),
    ...(showTestNetworks ? enabledTestNetworks : []),
  ];
  // Several networks can belong to one family, so the list is reduced to families first. The EVM
  // family is then shown with the usual network if that is an EVM one; other families keep their
  // own network.
  return listPrivateKeyImportFamilies(networks).map((family) => ({
    family,
    network: resolveCreatedWalletNetwork(privateKeyImportFamilyToNetwork(family)),
  }));
}
