/*
 * Lets the user see or bind the email of the selected wallet. The outer component collects
 * everything the answer depends on: wallet, account, address, service URL and session owner. It
 * folds them into a key, so that a change of any mounts the content afresh instead of carrying
 * over state from another wallet. The content then follows the status from useWalletEmail: an
 * unbound wallet gets the verification form, every other status the card.
 */
import '@/ui/i18n/messages/pelvastra';
import '@/ui/i18n/messages/pelvastraEmail';
import '@/ui/i18n/messages/securityCenter';
import '@/ui/i18n/messages/ticketFunds';
import { router, Stack, useIsFocused } from 'expo-router';
import { useSyncExternalStore } from 'react';
import {
  getWalletCoreSessionOwner,
  subscribeWalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import { getAppApiBaseUrl } from '@/config/environment';
import { WalletType } from '@/config/network';
import { useEnvironmentValue } from '@/frame/app-config/useEnvironmentValue';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { SecondPageShell } from '@/ui/page/SecondPageShell';
import { Box } from '@/ui/toolkit/Box';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { AuthorizationDialog } from '@/wallet/sheets/AuthorizationDialog';
import { socialWalletAddress } from '@/wallet/signing/socialWalletAddress';
import { PelvastraEmailVerification } from './email/PelvastraEmailVerification';
import { useWalletEmail } from './email/useWalletEmail';
import { WalletEmailCard } from './email/WalletEmailCard';

/** Shows the email that is bound to the selected wallet, or binds one. */
export function WalletEmailBindingScreen() {
  const { selectedWallet, selectedAccount } = useSelectedAccount();
  // The owner comes from outside React, so it is subscribed to; a change of session renders this
  // screen again and gives the content a new key.
  const owner = useSyncExternalStore(subscribeWalletCoreSessionScope, getWalletCoreSessionOwner);
  const baseUrl = useEnvironmentValue(getAppApiBaseUrl);
  const isFocused = useIsFocused();
  // Empty when no account is selected or no address can be derived, which also makes canVerify
  // false.
  const address = socialWalletAddress(selectedAccount?.address)?.address ?? '';
  // Needs all three: an address that starts with 0x, a wallet that isn't of the WATCH type, and an
  // account that holds an encrypted private key. The content gets only the resulting boolean,
  // never the key itself.
  const canVerify =
    address.startsWith('0x') &&
    selectedWallet?.wallet_type !== WalletType.WATCH &&
    Boolean(selectedAccount?.encrypted_private_key);
  const { accountId, deviceId, terminalStatus } = owner;
  // Focus is part of the key as well, so leaving the screen and coming back each mount the content
  // anew, and its hook starts over. Written as JSON, the parts keep their borders: "a", "bc" and
  // "ab", "c" give different keys, which plain joining would not.
  const place = [baseUrl, selectedWallet?.id, selectedAccount?.id, address, isFocused];
  return (
    <WalletEmailContent
      key={JSON.stringify([...place, accountId, deviceId, terminalStatus])}
      address={address}
      baseUrl={baseUrl}
      userId={accountId ?? ''}
      canVerify={canVerify}
    />
  );
}

interface WalletEmailContentProps {
  address: string;
  baseUrl: string;
  userId: string;
  canVerify: boolean;
}

/**
 * canVerify is split off because only the card needs it; the address, URL and user id go to the
 * hook as they are.
 */
function WalletEmailContent({ canVerify, ...props }: WalletEmailContentProps) {
  const t = useT();
  const walletEmail = useWalletEmail(props);
  const { state, load, requireCurrent, authorization } = walletEmail;
  // Shared by both views, so recovery can be reached whether or not an email is bound.
  const recover = () => router.push('/config/email-binding?mode=recover');
  // The scope is read from the state inside this branch and passed on with requireCurrent;
  // onReload runs the hook's load, which can move the state on from unbound.
  if (state.status === 'unbound') {
    return (
      <Box className="flex-1 bg-brand-page-bg">
        <Stack.Screen options={{ title: t('config.emailBinding') }} />
        <PelvastraEmailVerification
          scope={state.scope}
          requireCurrent={requireCurrent}
          onReload={load}
          onRecover={recover}
        />
      </Box>
    );
  }
  // Also covers the time before the status is known, so the card has to cope with every status but
  // unbound. The dialog sits beside the content and is driven by the hook's authorization.
  return (
    <SecondPageShell title={t('config.emailBinding')}>
      <Box className="gap-[16px]">
        <WalletEmailCard walletEmail={walletEmail} canVerify={canVerify} />
        <AppButton variant="ghost" text={t('social.emailRecoveryEntry')} onPress={recover} />
      </Box>
      <AuthorizationDialog title={t('pelvastra.walletVerifyTitle')} authorization={authorization} />
    </SecondPageShell>
  );
}
