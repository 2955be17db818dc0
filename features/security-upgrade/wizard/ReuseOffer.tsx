/*
 * Offers to try a password that has just worked on the remaining wallets, or to drop the idea. The
 * list shows this card as long as the wizard holds a `reusePassword`. The password itself stays in
 * the wizard, as `tryReuse` takes no argument.
 */
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import type { SecurityUpgradeWizard } from './useSecurityUpgradeWizard';

/** Many people gave all their wallets the same password. */
export function ReuseOffer({ wizard }: { wizard: SecurityUpgradeWizard }) {
  const t = useT();
  // Both buttons are locked during any work, but the spinner is kept for the run named 'reuse'.
  return (
    <Box className="gap-[8px] rounded-[16px] border border-brand-safety-card-border bg-brand-safety-card-surface p-[14px]">
      <Text>{t('wallet.upgradeWizardReuseHint')}</Text>
      <AppButton
        variant="gradient"
        text={t('wallet.upgradeWizardReuseAction')}
        loadingText={t('common.submitting')}
        loading={wizard.running === 'reuse'}
        disabled={wizard.isBusy}
        onPress={() => void wizard.tryReuse()}
      />
      <AppButton
        variant="ghost"
        size="sm"
        text={t('common.cancel')}
        disabled={wizard.isBusy}
        onPress={wizard.dismissReuse}
      />
    </Box>
  );
}
