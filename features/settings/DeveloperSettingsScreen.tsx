/*
 * Lists the developer options in titled sections. The switches here are controlled: each shows a
 * value read by a hook and passes the new one to the matching setter, so the screen keeps no copy
 * of a setting. The environment, OTA ring, tab address and toast sections take no props and look
 * after themselves. The only local state is whether the alert for leaving developer mode is open.
 */
import '@/ui/i18n/messages/about';
import '@/ui/i18n/messages/developer';
import '@/ui/i18n/messages/preferences';
import '@/ui/i18n/messages/tokens';
import { router } from 'expo-router';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { useState } from 'react';
import { useSetWalletCoreApiEnabled, useWalletCoreApiEnabled } from '@/config/walletCoreFlag';
import { useT } from '@/ui/i18n/t';
import { SecondPageShell } from '@/ui/page/SecondPageShell';
import { SettingsMenuChevron } from '@/ui/page/SettingsMenuChevron';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { ApiEnvSection } from './developer/ApiEnvSection';
import { DeveloperRow, DeveloperSwitchRow } from './developer/DeveloperRow';
import { DeveloperSection } from './developer/DeveloperSection';
import { OtaRingSection } from './developer/OtaRingSection';
import { TabUrlSections } from './developer/TabUrlSections';
import { ToastPreviewSection } from './developer/ToastPreviewSection';
import { LeaveDeveloperModeAlert } from './kit/LeaveDeveloperModeAlert';
import { useClearBrowserCache } from './kit/useClearBrowserCache';
import { useSetShowTestNetworks, useShowTestNetworks } from './preferences';

/** Switches for those who build and test the app. */
export function DeveloperSettingsScreen() {
  const t = useT();
  // The value and its setter come from separate hooks over the same preference, so the switch
  // moves only once the stored value has changed.
  const showTestNetworks = useShowTestNetworks();
  const setShowTestNetworks = useSetShowTestNetworks();
  // This flag lives in the config module and not among the settings preferences, though its switch
  // is wired in the same way.
  const isWalletCoreApiEnabled = useWalletCoreApiEnabled();
  const setWalletCoreApiEnabled = useSetWalletCoreApiEnabled();
  // Shared with the about page, so both rows clear the cache through the same hook.
  const clearBrowserCache = useClearBrowserCache();
  // Pressing the last row only opens the alert; developer mode is not left until the alert has
  // seen to it. Its onLeft then goes back a page, so the user does not stay on developer options
  // after leaving that mode. The about page uses the same alert without onLeft and stays where it
  // is.
  const [isLeaving, setIsLeaving] = useState(false);
  return (
    <SecondPageShell title={t('config.developerOptions')} contentContainerStyle={{ gap: 24 }}>
      <OtaRingSection />
      <DeveloperSection title={t('web3.network')}>
        <DeveloperRow
          title={t('config.networkManagement')}
          trailing={<SettingsMenuChevron />}
          separator
          onPress={() => router.push('/config/network-management')}
        />
        <DeveloperSwitchRow
          title={t('config.showTestNetworks')}
          value={showTestNetworks}
          onChange={setShowTestNetworks}
        />
      </DeveloperSection>
      <DeveloperSection title={t('config.walletCoreApi')}>
        <DeveloperSwitchRow
          title={t('config.walletCoreApiTitle')}
          subtitle={t('config.walletCoreApiDescription')}
          value={isWalletCoreApiEnabled}
          onChange={setWalletCoreApiEnabled}
        />
      </DeveloperSection>
      <ApiEnvSection />
      <TabUrlSections />
      <DeveloperSection title={t('config.browserCache')}>
        <DeveloperRow
          title={t('config.clearBrowserCache')}
          subtitle={t('config.browserCacheDesc')}
          trailing={<SettingsMenuChevron />}
          onPress={clearBrowserCache}
        />
      </DeveloperSection>
      <ToastPreviewSection />
      <DeveloperSection title={t('config.developerMode')}>
        <DeveloperRow
          title={
            <Text className="font-medium text-error-500">{t('config.disableDeveloperMode')}</Text>
          }
          trailing={<Icon as={ChevronRight} size={16} className="text-error-500" />}
          onPress={() => setIsLeaving(true)}
        />
      </DeveloperSection>
      <LeaveDeveloperModeAlert
        isOpen={isLeaving}
        onClose={() => setIsLeaving(false)}
        onLeft={() => router.back()}
      />
    </SecondPageShell>
  );
}
