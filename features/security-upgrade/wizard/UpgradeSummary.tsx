/*
 * Closes the wizard with one of two messages, chosen by whether any wallet was skipped, and a
 * button that leaves.
 */
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { UpgradePage } from '../page/UpgradePage';

interface UpgradeSummaryProps {
  skippedCount: number;
  onFinish: () => void;
}

export function UpgradeSummary({ skippedCount, onFinish }: UpgradeSummaryProps) {
  const t = useT();
  // With 0 skipped everything is done. With 2 the partial text is shown and the 2 is put into it.
  const isComplete = skippedCount === 0;
  return (
    <UpgradePage
      title={t(
        isComplete ? 'wallet.upgradeWizardAllDoneTitle' : 'wallet.upgradeWizardPartialTitle',
      )}
      text={
        isComplete
          ? t('wallet.upgradeWizardAllDoneDesc')
          : t('wallet.upgradeWizardPartialDesc', { count: skippedCount })
      }
      footer={
        <AppButton
          variant="gradient"
          size="lg"
          text={t('wallet.upgradeWizardFinishAction')}
          onPress={onFinish}
        />
      }
    />
  );
}
