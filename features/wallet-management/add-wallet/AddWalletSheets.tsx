/*
 * Leads from the choice between import and create to the route that continues it. The parent owns
 * `step`, and as each sheet is open for one value of it, no two are open at once. Creating goes
 * from the ecosystem to '/enable-biometrics'; importing goes to '/import-private-key', or over the
 * ecosystem to '/import-mnemonic'. The choices are left in the onboarding store on the way.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { useWalletOnboardingCreationStore } from '@/features/onboarding/creationStore';
import { ImportWalletSheet } from '@/ui/sheets/ImportWalletSheet';
import { WalletEcosystemSheet } from '@/ui/sheets/WalletEcosystemSheet';
import type { OnboardingEcosystem } from '@/wallet/vault/walletEcosystems';
import { AddWalletActionSheet, type WalletIntent } from './AddWalletActionSheet';

export type AddWalletStep = 'intent' | 'importKind' | 'ecosystem';

interface AddWalletSheetsProps {
  /** Null while no wallet is being added. */
  step: AddWalletStep | null;
  onStep: (step: AddWalletStep | null) => void;
}

/** One sheet after the other, into the screens that make a wallet. */
export function AddWalletSheets({ step, onStep }: AddWalletSheetsProps) {
  const router = useRouter();
  // Only setters are taken, so the component doesn't subscribe to the store.
  const { setOnboardingSource, setEcosystem } = useWalletOnboardingCreationStore.getState();
  // Kept beyond its own sheet, because `chooseEcosystem` needs it later to pick the route.
  const [intent, setIntent] = useState<WalletIntent>('create');
  const close = () => onStep(null);

  const chooseIntent = (chosen: WalletIntent) => {
    setIntent(chosen);
    setOnboardingSource(chosen);
    onStep(chosen === 'create' ? 'ecosystem' : 'importKind');
  };
  const importPrivateKey = () => {
    close();
    router.push('/import-private-key');
  };
  const chooseEcosystem = (ecosystem: OnboardingEcosystem) => {
    // Stored before the push, so the next screen can read it from its first render.
    setEcosystem(ecosystem);
    close();
    router.push(intent === 'create' ? '/enable-biometrics' : '/import-mnemonic');
  };
  return (
    <>
      <AddWalletActionSheet isOpen={step === 'intent'} onClose={close} onSelect={chooseIntent} />
      <ImportWalletSheet
        isOpen={step === 'importKind'}
        onClose={close}
        onSelectMnemonic={() => onStep('ecosystem')}
        onSelectPrivateKey={importPrivateKey}
      />
      <WalletEcosystemSheet
        isOpen={step === 'ecosystem'}
        intent={intent}
        onClose={close}
        onSelect={chooseEcosystem}
      />
    </>
  );
}
