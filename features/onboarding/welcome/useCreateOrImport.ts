/*
 * Runs the choice between creating and importing a wallet: it records the choice in the onboarding
 * store, asks for an ecosystem where needed, and opens the next screen. Creating and importing a
 * phrase both pass through askEcosystem, which either goes straight on with the ecosystem from the
 * route or opens the sheet that ends in selectEcosystem. Importing a private key skips that sheet.
 */
import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { Network } from '@/config/network';
import { isNetworkEnabled } from '@/config/networkConfigs';
import { useRouteText } from '@/ui/navigation/useRouteText';
import {
  type OnboardingEcosystem,
  privateKeyImportFamilyToNetwork,
} from '@/wallet/vault/walletEcosystems';
import { useWalletOnboardingCreationStore } from '../creationStore';
import { setMarudoWalletReturn } from '../flow/marudoReturn';
import { resolveCreatedWalletNetwork } from '../flow/walletNetwork';

type Intent = 'create' | 'import';

/** The two ways to a wallet. The ecosystem is asked for unless the route names it. */
export function useCreateOrImport() {
  const router = useRouter();
  const ecosystem = useRouteText('ecosystem');
  const returnTo = useRouteText('returnTo');
  const preset = parseEcosystem(ecosystem);
  // Only the setters are taken, and getState() doesn't subscribe, so a change in the store doesn't
  // render this screen again.
  const { setEcosystem, setOnboardingSource, setImportPrivateKeyNetwork } =
    useWalletOnboardingCreationStore.getState();
  const [selected, setSelected] = useState<Intent | null>(null);
  const [isImportSheetOpen, setIsImportSheetOpen] = useState(false);
  // Doubles as the open state of the ecosystem sheet: null means closed, otherwise it remembers
  // what to go on with.
  const [ecosystemIntent, setEcosystemIntent] = useState<Intent | null>(null);

  useEffect(() => {
    // A route for another ecosystem passes undefined, so its returnTo isn't taken up.
    setMarudoWalletReturn(ecosystem === 'pi' ? returnTo : undefined);
  }, [ecosystem, returnTo]);

  const goOn = (intent: Intent, chosen: OnboardingEcosystem) => {
    // Stored before the push, because the phrase screen judges the word count by the ecosystem in
    // the store.
    setEcosystem(chosen);
    setEcosystemIntent(null);
    router.push(intent === 'import' ? '/import-mnemonic' : '/enable-biometrics');
  };
  const askEcosystem = (intent: Intent) => {
    setOnboardingSource(intent);
    if (preset) goOn(intent, preset);
    else setEcosystemIntent(intent);
  };
  return {
    selected,
    create: () => {
      setSelected('create');
      askEcosystem('create');
    },
    openImport: () => {
      setSelected('import');
      setIsImportSheetOpen(true);
    },
    isImportSheetOpen,
    closeImportSheet: () => setIsImportSheetOpen(false),
    importMnemonic: () => {
      setIsImportSheetOpen(false);
      askEcosystem('import');
    },
    importPrivateKey: () => {
      setIsImportSheetOpen(false);
      setOnboardingSource('import');
      // Without an ecosystem in the route, the store keeps the ecosystem and key network it has.
      if (preset) {
        setEcosystem(preset);
        setImportPrivateKeyNetwork(
          resolveCreatedWalletNetwork(privateKeyImportFamilyToNetwork(preset)),
        );
      }
      router.push('/import-private-key');
    },
    ecosystemIntent,
    closeEcosystemSheet: () => setEcosystemIntent(null),
    selectEcosystem: (chosen: OnboardingEcosystem) => {
      // A choice that arrives after the sheet was closed has no intent and is ignored.
      if (ecosystemIntent) goOn(ecosystemIntent, chosen);
    },
  };
}

/**
 * Any other text gives undefined, and so does solana while its network is disabled; the user is
 * then asked.
 */
function parseEcosystem(value: string): OnboardingEcosystem | undefined {
  if (value === 'solana') return isNetworkEnabled(Network.SOLANA) ? value : undefined;
  return value === 'evm' || value === 'pi' || value === 'tron' ? value : undefined;
}
