/*
 * Lays out the about page: the version with its hidden way into developer mode, the update row,
 * legal pages, browser cache and links. The hooks own the behaviour, and the screen hands each
 * hook's result both to the control that triggers it and to the dialogs that answer it. The
 * message modules at the top are imported for their side effects alone, so no name in the code
 * shows that they are used.
 */
import '@/ui/i18n/messages/about';
import '@/ui/i18n/messages/preferences';
import '@/ui/i18n/messages/updateModal';
import { useLocalSearchParams } from 'expo-router';
import Database from 'lucide-react-native/icons/database';
import FileText from 'lucide-react-native/icons/file-text';
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import { useEffect, useRef, useState } from 'react';
import { appInfo } from '@/platform/app-info/appInfo';
import { updates } from '@/platform/updates/updates';
import { useT } from '@/ui/i18n/t';
import { SecondPageShell } from '@/ui/page/SecondPageShell';
import { SettingsSection } from '@/ui/page/SettingsSection';
import { SETTINGS_MENU_SECTION_GAP } from '@/ui/page/settingsMenuMetrics';
import { resolveCurrentVersion } from '@/wallet/store/compareVersions';
import { DeveloperUnlockDialogs, ManualUpdateDialogs } from './about/AboutDialogs';
import { AboutHero } from './about/AboutHero';
import { AboutLinks } from './about/AboutLinks';
import { UpdateTrailing } from './about/UpdateTrailing';
import { useDeveloperUnlock } from './about/useDeveloperUnlock';
import { useManualUpdate } from './about/useManualUpdate';
import { LeaveDeveloperModeAlert } from './kit/LeaveDeveloperModeAlert';
import { useClearBrowserCache } from './kit/useClearBrowserCache';
import { useSettingsHomeController } from './useSettingsHomeController';

/** Which version runs, updates, legal pages and contacts. */
export function AboutScreen() {
  const t = useT();
  const { openTerms, openPrivacy } = useSettingsHomeController();
  const clearBrowserCache = useClearBrowserCache();
  // One object serves both ends: AboutHero reports taps on the version to it, and
  // DeveloperUnlockDialogs draws what comes of them.
  const unlock = useDeveloperUnlock();
  const [isLeavingDeveloperMode, setIsLeavingDeveloperMode] = useState(false);
  const update = useManualUpdate();
  // The same check as behind the update row, so a visit by route shows the same progress and
  // dialogs as a press.
  useCheckAskedForByRoute(update.check);

  // Left out when there is no version code: "v1.2.3 (45)" becomes "v1.2.3".
  const build = appInfo.versionCode ? ` (${appInfo.versionCode})` : '';
  const version = `v${resolveCurrentVersion()}${build}`;
  // Null for the bundle that came with the app. A missing or empty id falls to the embedded text
  // too, as the test below is for truth; a present one is cut to its first 8 characters.
  const runningUpdate = updates.isBuiltIn ? null : updates.updateId;
  const content = runningUpdate
    ? t('updateModal.otaVersionApplied', { id: runningUpdate.slice(0, 8) })
    : t('updateModal.otaVersionEmbedded');
  return (
    <SecondPageShell
      title={t('common.aboutUs')}
      contentContainerStyle={{ gap: SETTINGS_MENU_SECTION_GAP }}
    >
      <AboutHero
        version={version}
        onVersionTap={unlock.tapVersion}
        onDeveloperModePress={() => setIsLeavingDeveloperMode(true)}
      />
      <SettingsSection
        rows={[
          {
            key: 'update',
            icon: RefreshCw,
            title: t('config.updateVersion'),
            subtitle: `${version} · ${content}`,
            trailing: <UpdateTrailing isChecking={update.isChecking} />,
            onPress: update.check,
            disabled: update.isChecking,
          },
        ]}
      />
      <SettingsSection
        rows={[
          {
            key: 'terms',
            icon: FileText,
            title: t('common.termsOfService'),
            onPress: openTerms,
          },
          {
            key: 'privacy',
            icon: FileText,
            title: t('common.privacyPolicy'),
            onPress: openPrivacy,
          },
        ]}
      />
      <SettingsSection
        rows={[
          {
            key: 'cache',
            icon: Database,
            title: t('config.browserCache'),
            subtitle: t('config.browserCacheDesc'),
            onPress: clearBrowserCache,
          },
        ]}
      />
      <AboutLinks />
      <DeveloperUnlockDialogs unlock={unlock} />
      <LeaveDeveloperModeAlert
        isOpen={isLeavingDeveloperMode}
        onClose={() => setIsLeavingDeveloperMode(false)}
      />
      <ManualUpdateDialogs update={update} />
    </SecondPageShell>
  );
}

/** An update notice leads here to have it looked for, once for each visit. */
function useCheckAskedForByRoute(check: () => void): void {
  const { checkUpdate } = useLocalSearchParams();
  // A ref outlives renders without causing one, and starts afresh when the screen is mounted
  // again.
  const isDone = useRef(false);
  useEffect(() => {
    // Route parameters arrive as text, so the number 1 would not match here.
    if (checkUpdate !== '1' || isDone.current) return;
    // Marked before the call: should check come back as a new function after a render, the effect
    // runs again, and this flag keeps it from checking twice.
    isDone.current = true;
    check();
  }, [checkUpdate, check]);
}
