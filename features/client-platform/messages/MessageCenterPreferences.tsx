/*
 * Draws the notification rows of the message center: the push switch, the way to the system's
 * settings and the way to the background guide. One `usePushSwitch` drives the switch, the notice
 * about a failed registration and the dialog after a refusal by the system, so the three can't
 * disagree. The system's settings can be reached both from their row and from that dialog, through
 * the same function.
 */
import { router } from 'expo-router';
import Bell from 'lucide-react-native/icons/bell';
import Moon from 'lucide-react-native/icons/moon';
import RotateCw from 'lucide-react-native/icons/rotate-cw';
import Settings from 'lucide-react-native/icons/settings';
import WifiOff from 'lucide-react-native/icons/wifi-off';
import { openSystemNotificationSettings } from '@/im/session/alerts/notificationAccess';
import { AppButton } from '@/ui/buttons/AppButton';
import { AlertModal } from '@/ui/dialogs/AlertModal';
import { useT } from '@/ui/i18n/t';
import { SettingsSection } from '@/ui/page/SettingsSection';
import { ToggleSwitch } from '@/ui/rows/ToggleSwitch';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { HStack } from '@/ui/toolkit/HStack';
import { Icon } from '@/ui/toolkit/Icon';
import { Spinner } from '@/ui/toolkit/Spinner';
import { reportAs } from '../reportAs';
import { usePushSwitch } from './usePushSwitch';

/** Whether and how notifications reach the user. */
export function MessageCenterPreferences() {
  const t = useT();
  // Called once for the whole section. A second call in a child could hold a state of its own and
  // show something else than the switch.
  const push = usePushSwitch();
  return (
    <>
      <SettingsSection
        rows={[
          {
            key: 'push',
            icon: Bell,
            title: t('config.pushNotifications'),
            subtitle: t('config.pushNotificationsDesc'),
            trailing: push.isBusy ? (
              <Spinner />
            ) : (
              <ToggleSwitch
                accessibilityLabel={t('config.pushNotifications')}
                value={push.isOn}
                onValueChange={push.toggle}
              />
            ),
            expandedContent: push.isRegistrationUnavailable ? (
              <RegistrationNotice onRetry={push.retry} />
            ) : undefined,
          },
          {
            key: 'system-settings',
            icon: Settings,
            title: t('config.notificationSystemSettings'),
            onPress: openSettings,
          },
          {
            key: 'background',
            icon: Moon,
            title: t('config.backgroundMessages.title'),
            subtitle: t('config.backgroundMessages.entryDescription'),
            // Leads to a page inside the app, unlike the row above, which leaves for the system's
            // settings.
            onPress: () => router.push('/config/background-messages'),
          },
        ]}
      />
      <AlertModal
        isOpen={push.isRefusedBySystem}
        onClose={push.dismissRefusal}
        title={t('common.permissionRequired')}
        message={t('config.pushPermissionSettings')}
        cancelText={t('common.cancel')}
        confirmText={t('common.settings')}
        onConfirm={openSettings}
      />
    </>
  );
}

/**
 * Expands below the push row while the registration is unavailable. It holds no state: a retry
 * goes back to the switch's hook, and the notice disappears when that hook no longer reports the
 * problem.
 */
function RegistrationNotice({ onRetry }: { onRetry: () => void }) {
  const t = useT();
  return (
    <Box className="gap-[8px] bg-brand-warning-accent/10 p-[14px]">
      <HStack className="gap-[10px]">
        <Icon as={WifiOff} size="sm" className="text-brand-warning-accent" />
        <Text size="sm" accessibilityRole="alert" className="min-w-0 flex-1 text-fg-secondary">
          {t('config.pushRegistrationUnavailable')}
        </Text>
      </HStack>
      <AppButton
        size="sm"
        variant="outline"
        text={t('config.pushRetry')}
        leadingIcon={<Icon as={RotateCw} size="sm" className="text-fg-primary" />}
        onPress={onRetry}
      />
    </Box>
  );
}

/**
 * Returns nothing, so it fits as a press handler and nobody has to await it. A rejection is handed
 * to the reporter under its own operation name; without the catch it would be an unhandled one.
 */
function openSettings(): void {
  openSystemNotificationSettings().catch(reportAs('open_notification_settings'));
}
