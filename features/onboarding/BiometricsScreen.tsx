/*
 * Shows whether device verification protects the selected wallet and lets the user switch it. All
 * state comes from `useBiometricsManagement`: the body picks one of several views from it, and its
 * buttons only open a dialog. The switch itself goes through the passcode dialog, whose
 * confirmation runs the hook's `confirm`, and the result comes back as `outcome` for the message
 * dialog.
 */
import '@/ui/i18n/messages/onboarding';
import '@/ui/i18n/messages/passcode';
import '@/ui/i18n/messages/walletManagement';
import { Stack, useRouter } from 'expo-router';
import Shield from 'lucide-react-native/icons/shield';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import ShieldOff from 'lucide-react-native/icons/shield-off';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import { openAppSettings } from '@/platform/open-address/openAppSettings';
import { AppButton } from '@/ui/buttons/AppButton';
import { MessageModal } from '@/ui/dialogs/MessageModal';
import { PasswordModal } from '@/ui/dialogs/PasswordModal';
import { useT } from '@/ui/i18n/t';
import { LoadingPage } from '@/ui/placeholder/LoadingPage';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { BiometricsStatusView } from './biometrics/BiometricsStatusView';
import { useBiometricsManagement } from './biometrics/useBiometricsManagement';

/** Turns device verification of the selected wallet on and off. */
export function BiometricsScreen() {
  const t = useT();
  const screen = useBiometricsManagement();
  const { dialog, outcome } = screen;
  // One passcode dialog serves both directions. `dialog` holds `enable`, `disable` or null for
  // closed, and the title is the only thing here that differs. While `outcome` is null the message
  // dialog is closed, so its fallback title and empty message aren't seen.
  return (
    <>
      <Stack.Screen options={{ title: t('wallet.biometricsManageTitle') }} />
      <BiometricsBody {...screen} />
      <PasswordModal
        title={t(
          dialog === 'disable'
            ? 'wallet.biometricsDisableConfirmTitle'
            : 'wallet.biometricsPinTitle',
        )}
        inputLabel={t('wallet.setupAppPasscodeLabel')}
        placeholder={t('wallet.setupAppPasscodePlaceholder')}
        isOpen={dialog !== null}
        onClose={screen.closeDialog}
        onConfirm={screen.confirm}
      />
      <MessageModal
        title={t(outcome?.isError ? 'common.error' : 'common.success')}
        message={outcome ? t(outcome.message) : ''}
        isOpen={outcome !== null}
        onClose={screen.closeOutcome}
      />
    </>
  );
}

/**
 * The order of the checks matters: loading, then the wallet's security status, then verification
 * that is already on, then a missing passcode. What remains is a wallet with a passcode and
 * verification off, the one case in which enabling is offered.
 */
function BiometricsBody(screen: ReturnType<typeof useBiometricsManagement>) {
  const { security, device, isRunning, openDialog } = screen;
  const t = useT();
  if (security.isLoading) return <LoadingPage />;
  // Wallets with any other status get an explanation and no button.
  if (security.status !== 'v2') {
    return (
      <BiometricsStatusView
        icon={ShieldOff}
        iconClassName="text-fg-muted"
        title={t('wallet.biometricsNotAvailableTitle')}
        description={t('wallet.biometricsNotAvailableDesc')}
      />
    );
  }
  // Comes before the general passcode check, because a wallet may have verification on and no
  // passcode. It then gets a warning and the link to set one in place of the button that turns
  // verification off, as that goes through the passcode dialog.
  if (security.hasBiometrics) {
    return (
      <BiometricsStatusView
        icon={ShieldCheck}
        iconClassName="text-success-500"
        title={t('wallet.biometricsEnabledTitle')}
        description={t('wallet.biometricsEnabledDesc')}
      >
        {security.hasPin ? (
          <>
            <AppButton
              variant="outline"
              text={t(isRunning ? 'common.submitting' : 'wallet.biometricsDisableButton')}
              loading={isRunning}
              onPress={() => openDialog('disable')}
            />
            <Text size="sm" className="text-center text-fg-muted">
              {t('wallet.biometricsDisableConfirmMessage')}
            </Text>
          </>
        ) : (
          <>
            <Warning text={t('wallet.biometricsSetPinFirst')} />
            <SetPasscodeLink />
          </>
        )}
      </BiometricsStatusView>
    );
  }
  // Enabling also asks for the passcode, so it has to be set first.
  if (!security.hasPin) {
    return (
      <BiometricsStatusView
        icon={ShieldOff}
        iconClassName="text-fg-muted"
        title={t('wallet.biometricsNotAvailableTitle')}
        description={t('wallet.biometricsIncompleteDesc')}
      >
        <SetPasscodeLink />
      </BiometricsStatusView>
    );
  }
  // The button works only when the device is `ready`. With `not-enrolled` it is disabled under a
  // warning, and a second button leads to the settings, where that can be changed; with
  // `no-hardware` there is just the warning, as no setting would help.
  return (
    <BiometricsStatusView
      icon={Shield}
      iconClassName="text-brand-primary-border"
      title={t('wallet.biometricsEnableTitle')}
      description={t('wallet.biometricsEnableDesc')}
    >
      {device === 'not-enrolled' ? <Warning text={t('wallet.biometricsNotEnrolled')} /> : null}
      {device === 'no-hardware' ? <Warning text={t('wallet.biometricsNoHardware')} /> : null}
      <AppButton
        variant="gradient"
        size="lg"
        text={t('wallet.biometricsEnableButton')}
        loadingText={t('common.submitting')}
        loading={isRunning}
        disabled={device !== 'ready'}
        onPress={() => openDialog('enable')}
      />
      {device === 'not-enrolled' ? (
        <AppButton
          variant="ghost"
          text={t('wallet.goToSettings')}
          onPress={() => void openAppSettings()}
        />
      ) : null}
    </BiometricsStatusView>
  );
}

function Warning({ text }: { text: string }) {
  return (
    <Box className="flex-row items-center justify-center gap-[8px]">
      <Icon as={TriangleAlert} size="sm" className="text-warning-500" />
      <Text size="sm" className="shrink text-fg-primary">
        {text}
      </Text>
    </Box>
  );
}

/**
 * Shared by the two views that lack a passcode: verification on without one, and off without one.
 */
function SetPasscodeLink() {
  const t = useT();
  const router = useRouter();
  return (
    <AppButton
      variant="ghost"
      text={t('wallet.setPasscode')}
      onPress={() => router.push('/config/change-password')}
    />
  );
}
