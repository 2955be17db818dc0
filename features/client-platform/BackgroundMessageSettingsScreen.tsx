/*
 * Shows one numbered card for each entry of `STEPS`, whose button asks Android to open the
 * matching settings. The cards share one run guard and one notice below them, so the notice speaks
 * of the latest attempt. A request that went through leaves no notice; another result or an error
 * turns into a message key that is translated on render.
 */
import '@/ui/i18n/messages/backgroundMessages';
import '@/ui/i18n/messages/messageCenter';
import { useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { appInfo } from '@/platform/app-info/appInfo';
import { AppButton } from '@/ui/buttons/AppButton';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { SecondPageShell } from '@/ui/page/SecondPageShell';
import { SettingsPageCard } from '@/ui/page/SettingsPageCard';
import { SETTINGS_MENU_SECTION_GAP } from '@/ui/page/settingsMenuMetrics';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { useRunAlone } from '@/ui/toolkit/useRunAlone';
import {
  type BackgroundSetting,
  openAndroidBackgroundSettings,
} from './openAndroidBackgroundSettings';

/**
 * The order here is the order and the numbering on the page. Each name is also part of three
 * message keys, for example `batteryTitle`, `batteryDescription` and `batteryAction`, so a new
 * step needs its texts too.
 */
const STEPS: readonly BackgroundSetting[] = ['battery', 'network', 'application'];

/** Leads through the settings by which a phone lets notifications in while the app is closed. */
export function BackgroundMessageSettingsScreen() {
  const t = useT();
  const values = { appName: appInfo.name ?? 'Zanthorel' };
  // One guard serves all steps: while one is being opened, the buttons of the others are disabled
  // as well.
  const { isRunning, runAlone } = useRunAlone();
  // Holds a key and not the finished text, so that a notice on screen follows a change of
  // language.
  const [notice, setNotice] = useState<MessageKey | null>(null);

  const open = async (step: BackgroundSetting) => {
    // Clears what an earlier step has left, or its notice would seem to belong to this one.
    setNotice(null);
    try {
      const opened = await openAndroidBackgroundSettings(step);
      // The result itself picks the text: whatever comes back other than `requested` is put before
      // `Fallback` in the key.
      if (opened !== 'requested') setNotice(`config.backgroundMessages.${opened}Fallback`);
    } catch (error) {
      // The error is caught here, so the promise given to `runAlone` doesn't reject because of it,
      // and the user gets a notice instead.
      captureError(error, { operation: 'open_background_message_settings', setting: step });
      setNotice('config.backgroundMessages.openFailed');
    }
  };
  return (
    <SecondPageShell
      title={t('config.backgroundMessages.title')}
      contentContainerStyle={{ gap: SETTINGS_MENU_SECTION_GAP }}
    >
      <Text className="text-fg-secondary">{t('config.backgroundMessages.description')}</Text>
      {STEPS.map((step, index) => (
        <SettingsPageCard key={step}>
          <Box className="gap-[10px] p-[14px]">
            <Text className="font-semibold text-fg-primary">
              {`${index + 1}. ${t(`config.backgroundMessages.${step}Title`)}`}
            </Text>
            <Text size="sm" className="text-fg-secondary">
              {t(`config.backgroundMessages.${step}Description`, values)}
            </Text>
            <AppButton
              variant="outline"
              text={t(`config.backgroundMessages.${step}Action`)}
              disabled={isRunning}
              onPress={() => void runAlone(() => open(step))}
            />
          </Box>
        </SettingsPageCard>
      ))}
      {notice ? (
        <Text accessibilityRole="alert" className="text-fg-primary">
          {t(notice)}
        </Text>
      ) : null}
      <Text className="text-fg-secondary">
        {t('config.backgroundMessages.keepInRecents', values)}
      </Text>
      <Text size="xs" className="text-fg-muted">
        {t('config.backgroundMessages.limitations')}
      </Text>
    </SecondPageShell>
  );
}
