import { BiometricsGuidePanel } from '@/features/onboarding/BiometricsGuidePanel';
import { LoadingPage } from '@/ui/placeholder/LoadingPage';
import { NothingToUpgrade } from '../page/NothingToUpgrade';
import { PasscodeStep } from './PasscodeStep';
import { UpgradeSummary } from './UpgradeSummary';
import { useSecurityUpgradeWizard } from './useSecurityUpgradeWizard';
import { WalletListStep } from './WalletListStep';

/** One passcode for all old wallets, then the old password of each. */
export function UpgradeWizard({ onFinish }: { onFinish: () => void }) {
  const wizard = useSecurityUpgradeWizard();
  if (wizard.isLoading) return <LoadingPage />;
  // This wallet does need the upgrade, so an empty list is one that could not be read.
  if (wizard.totalCount === 0) return <NothingToUpgrade isUpgraded={false} onLeave={onFinish} />;
  if (wizard.allResolved) {
    return <UpgradeSummary skippedCount={wizard.skippedCount} onFinish={onFinish} />;
  }
  if (wizard.phase === 'set-passcode') {
    return <PasscodeStep walletCount={wizard.totalCount} onSubmit={wizard.submitPasscode} />;
  }
  if (wizard.phase === 'list') return <WalletListStep wizard={wizard} />;
  const skip = () => wizard.chooseBiometrics(false);
  return (
    <BiometricsGuidePanel
      onApproved={() => wizard.chooseBiometrics(true)}
      onSkip={skip}
      onUnavailable={skip}
    />
  );
}
