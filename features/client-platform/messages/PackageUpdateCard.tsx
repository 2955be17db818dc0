/*
 * Shows the update found at bootstrap as a card, and opens the package dialog when it is pressed.
 * The version info comes from the shared store, while only the open state of the dialog lives
 * here.
 */
import { useState } from 'react';
import { normalizeUpdateContent } from '@/ui/dialogs/updateText';
import { useT } from '@/ui/i18n/t';
import { SettingsPageCard } from '@/ui/page/SettingsPageCard';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';
import {
  useBootstrapVersionInfo,
  useSetBootstrapDismissedUpdateVersion,
} from '@/wallet/store/bootstrap';
import { PackageUpdateModal } from '../PackageUpdateModal';

/** The newer version of the app that the last check has found; nothing without one. */
export function PackageUpdateCard() {
  const t = useT();
  const versionInfo = useBootstrapVersionInfo();
  const setDismissedVersion = useSetBootstrapDismissedUpdateVersion();
  const [isPromptOpen, setIsPromptOpen] = useState(false);
  // Stands below all the hooks, since React needs them called in the same order on each render.
  // Returning here removes the dialog along with the card.
  if (!versionInfo?.hasUpdate) return null;
  const { currentVersion, latestVersion, updateDescription, updateType } = versionInfo;
  // A forced update leaves its dialog open after completion; any other closes it then.
  const isForced = updateType === 'force';
  const versions = `v${currentVersion} → v${latestVersion}`;
  const content = normalizeUpdateContent(updateDescription) || t('updateModal.updateDescription');
  return (
    <>
      <SettingsPageCard>
        <Pressable
          accessibilityLabel={t('updateModal.newVersionFound')}
          accessibilityValue={{ text: `${versions}, ${content}` }}
          onPress={() => setIsPromptOpen(true)}
          className="gap-[4px] p-[14px] active:opacity-70"
        >
          <Text className="font-semibold text-fg-primary">{t('updateModal.newVersionFound')}</Text>
          <Text size="sm" className="text-brand-accent">
            {versions}
          </Text>
          <Text size="sm" className="text-fg-secondary">
            {content}
          </Text>
        </Pressable>
      </SettingsPageCard>
      <PackageUpdateModal
        visible={isPromptOpen}
        versionInfo={versionInfo}
        onClose={() => {
          // Closing the dialog also stores this version as dismissed. The card itself looks only
          // at `hasUpdate`, so it doesn't vanish because of that.
          setDismissedVersion(latestVersion);
          setIsPromptOpen(false);
        }}
        onUpdateComplete={isForced ? undefined : () => setIsPromptOpen(false)}
      />
    </>
  );
}
