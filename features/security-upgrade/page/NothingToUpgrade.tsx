import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { UpgradePage } from './UpgradePage';

interface NothingToUpgradeProps {
  /** False when the wallet's protection could not be told. */
  isUpgraded: boolean;
  /** Given where the header has no way back. */
  onLeave?: () => void;
}

export function NothingToUpgrade({ isUpgraded, onLeave }: NothingToUpgradeProps) {
  const t = useT();
  return (
    <UpgradePage
      title={t('wallet.upgradeSecurityNotMigrableTitle')}
      text={t(isUpgraded ? 'wallet.upgradeSecurityAlreadyV2' : 'wallet.upgradeSecurityUnknown')}
      footer={
        onLeave ? (
          <AppButton
            variant="gradient"
            size="lg"
            text={t('wallet.upgradeWizardFinishAction')}
            onPress={onLeave}
          />
        ) : null
      }
    />
  );
}
