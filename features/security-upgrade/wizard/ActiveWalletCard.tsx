/*
 * Lets the user upgrade, skip or recover the wallet whose turn it is. The typed password lives in
 * this card, while progress, errors and the work itself belong to the wizard. An attempt goes from
 * the field to `migrateActive`, and its error comes back through `errorMessage`.
 */
import { useState } from 'react';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import type { PendingMigrationWallet } from '@/wallet/vault/securityUpgrade';
import { SecretField } from '../page/SecretField';
import type { SecurityUpgradeWizard } from './useSecurityUpgradeWizard';

interface ActiveWalletCardProps {
  /**
   * Must be the wizard's active wallet: `migrateActive` takes no id, while skipping and recovering
   * use this one.
   */
  wallet: PendingMigrationWallet;
  name: string;
  wizard: SecurityUpgradeWizard;
}

/** Asks for the old password of one wallet. */
export function ActiveWalletCard({ wallet, name, wizard }: ActiveWalletCardProps) {
  // `isBusy` locks the whole card during any work, and `running` tells whether it is this card's
  // upgrade that should show the spinner.
  const { isBusy, errorMessage } = wizard;
  const t = useT();
  // Passed on exactly as typed. The button trims only to see whether anything but spaces is there,
  // so ' shared password ' keeps the spaces at its ends.
  const [password, setPassword] = useState('');
  const [isRevealed, setIsRevealed] = useState(false);
  const upgrade = async () => {
    // Empties the field after a failed attempt. Setting the state directly doesn't go through
    // `onChange`, which would wipe the error that has just appeared. After a success the card
    // gives way to a row, so there is nothing to empty.
    if (!(await wizard.migrateActive(password))) setPassword('');
  };
  return (
    <Box className="gap-[12px] rounded-[16px] border border-brand-primary-border bg-brand-action-surface p-[14px]">
      <Box className="flex-row items-center gap-[8px]">
        <Text className="min-w-0 flex-1 font-semibold">{name}</Text>
        <Text
          size="xs"
          className="rounded-full bg-brand-primary-border/15 px-[10px] py-[3px] font-semibold text-brand-accent"
        >
          {t('wallet.upgradeWizardActiveBadge')}
        </Text>
      </Box>
      <SecretField
        label={t('wallet.upgradeWizardWalletPasswordPlaceholder')}
        placeholder={t('wallet.upgradeWizardWalletPasswordPlaceholder')}
        value={password}
        onChange={(text) => {
          setPassword(text);
          // The message was about the last attempt and no longer fits once the text changes.
          wizard.clearError();
        }}
        isRevealed={isRevealed}
        onToggleReveal={() => setIsRevealed(!isRevealed)}
        disabled={isBusy}
        onSubmit={upgrade}
      />
      {errorMessage ? (
        <Text size="sm" accessibilityRole="alert" className="text-error-500">
          {errorMessage}
        </Text>
      ) : null}
      <Box className="flex-row items-center gap-[8px]">
        <AppButton
          variant="gradient"
          className="w-auto flex-1"
          text={t('wallet.upgradeWizardUpgradeAction')}
          loadingText={t('common.submitting')}
          loading={wizard.running === 'upgrade'}
          disabled={isBusy || !password.trim()}
          onPress={upgrade}
        />
        <AppButton
          variant="ghost"
          text={t('wallet.upgradeWizardSkipAction')}
          disabled={isBusy}
          onPress={() => void wizard.skipWallet(wallet.walletId)}
        />
      </Box>
      <AppButton
        variant="ghost"
        size="sm"
        text={t('wallet.upgradeWizardForgotRecover')}
        disabled={isBusy}
        onPress={() => wizard.recoverWallet(wallet)}
      />
    </Box>
  );
}
