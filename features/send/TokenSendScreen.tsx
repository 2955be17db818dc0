/*
 * Shows the end of a token transfer as two steps under one route, and draws nothing while the
 * draft store holds no token. One controller hook feeds the overlays and whichever step is
 * visible, so the form and the confirmation work on the same state. The controller's confirm flag
 * picks the step and also decides what the header's back button does.
 */
import '@/ui/i18n/messages/addressBook';
import '@/ui/i18n/messages/networkSheets';
import '@/ui/i18n/messages/onboarding';
import '@/ui/i18n/messages/rows';
import '@/ui/i18n/messages/tokens';
import '@/ui/i18n/messages/walletSession';
import '@/ui/i18n/messages/assetHome';
import '@/ui/i18n/messages/send';
import '@/ui/i18n/messages/transferSheet';
import '@/ui/i18n/messages/walletManagement';
import { Stack } from 'expo-router';
import { useLeaveWithout } from '@/ui/navigation/useLeaveWithout';
import { withoutTitle } from '@/ui/page/withoutTitle';
import { HeaderBackButton } from '@/ui/rows/HeaderBackButton';
import { useTextTokens } from '@/ui/theme/themeContext';
import { TokenSendFormStep } from './screen/TokenSendFormStep';
import { TokenSendOverlays } from './screen/TokenSendOverlays';
import { TransferConfirmationStep } from './screen/TransferConfirmationStep';
import { useTokenSendScreenController } from './screen/useTokenSendScreenController';
import { useTransferTokenStore } from './transferDraft';

/** The last step of a transfer: the amount, then the confirmation. */
export function TokenSendScreen() {
  // The draft ends with the app: after a reload, or behind a link, there is nothing to send.
  const hasToken = useTransferTokenStore(({ token }) => token !== null);
  // Called before the return, so the hook runs in the same order with or without a token.
  useLeaveWithout(hasToken);
  return hasToken ? <TokenSendSteps /> : null;
}

/**
 * A component of its own, so the controller hook mounts only once there is a token.
 */
function TokenSendSteps() {
  const { primary } = useTextTokens();
  const send = useTokenSendScreenController();
  const { isConfirmStep, handleCancelConfirmSheet } = send;
  // In the confirm step the press goes to the controller's cancel handler, because both steps
  // share one route; in the form step no handler is passed.
  const renderBackButton = () => (
    <HeaderBackButton
      iconColor={primary}
      onPress={isConfirmStep ? handleCancelConfirmSheet : undefined}
    />
  );
  return (
    <>
      <Stack.Screen options={{ ...withoutTitle, headerLeft: renderBackButton }} />
      <TokenSendOverlays send={send} />
      {isConfirmStep ? <TransferConfirmationStep send={send} /> : <TokenSendFormStep send={send} />}
    </>
  );
}
