/*
 * Draws the wallet's email status as a card: the bound address, a prompt to verify the wallet, a
 * failed load with a retry, or a spinner. The card itself is a fixed frame, and its content
 * follows the status that the passed walletEmail holds. Loading and verifying are done by that
 * object; nothing is kept here.
 */
import '@/ui/i18n/messages/messagingEntry';
import { AppButton } from '@/ui/buttons/AppButton';
import { GradientButton } from '@/ui/buttons/presets';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Spinner } from '@/ui/toolkit/Spinner';
import type { WalletEmail } from './useWalletEmail';

interface WalletEmailCardProps {
  walletEmail: WalletEmail;
  /** The account has a key on this phone. */
  canVerify: boolean;
}

/** How the wallet stands, wherever there is no form to fill in. */
export function WalletEmailCard({ walletEmail, canVerify }: WalletEmailCardProps) {
  return (
    <Box className="gap-[12px] rounded-[16px] bg-brand-action-surface p-[16px]">
      <Content walletEmail={walletEmail} canVerify={canVerify} />
    </Box>
  );
}

function Content({ walletEmail, canVerify }: WalletEmailCardProps) {
  const t = useT();
  const { state, hasFailed, authorization, load, verifyWallet } = walletEmail;
  // Statuses without a case of their own get the spinner, so a new one would seem to load forever
  // until it has a case here.
  switch (state.status) {
    case 'bound':
      return (
        <>
          <Text className="text-[13px] text-fg-secondary">{t('social.emailVerified')}</Text>
          <Text selectable className="text-[18px] font-semibold text-fg-primary">
            {state.email}
          </Text>
          <Words>{t('config.emailBindingDesc')}</Words>
        </>
      );
    // Without a key on this phone there is nothing to sign with, so canVerify being false leaves
    // only the explanation, without a button. The press doesn't wait for verifyWallet; the outcome
    // shows through authorization.busy and hasFailed on a later render.
    case 'wallet-required':
      return (
        <>
          <Words>
            {canVerify ? t('pelvastra.walletVerifyHelp') : t('config.walletEmailWalletRequired')}
          </Words>
          {canVerify ? (
            <GradientButton
              text={t('pelvastra.walletVerifyAction')}
              isLoading={authorization.busy}
              onPress={() => void verifyWallet()}
            />
          ) : null}
          {hasFailed ? (
            <Text accessibilityLiveRegion="polite" className="text-brand-warning-text">
              {t('pelvastra.walletVerifyFailed')}
            </Text>
          ) : null}
        </>
      );
    case 'error':
      return (
        <>
          <Words>{t('config.walletEmailLoadFailed')}</Words>
          <AppButton variant="outline" text={t('social.retry')} onPress={load} />
        </>
      );
    default:
      return <Spinner />;
  }
}

function Words({ children }: { children: string }) {
  return <Text className="text-[14px] leading-[21px] text-fg-secondary">{children}</Text>;
}
