/*
 * Builds the scrolling menu of the "Me" tab: an optional profile block from the caller, then one
 * card per menu row. useMenuRows gathers the translations, the navigation functions and the unread
 * count into plain row objects, and the screen wraps each in a SettingsSection of its own, so the
 * section gap also separates single rows. The screen draws no header, so it handles the safe area
 * and the space for the floating tab bar itself.
 */
import '@/ui/i18n/messages/settingsHome';
import '@/ui/i18n/messages/stack';
import { router, useIsFocused } from 'expo-router';
import Bell from 'lucide-react-native/icons/bell';
import Info from 'lucide-react-native/icons/info';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import Users from 'lucide-react-native/icons/users';
import WalletCards from 'lucide-react-native/icons/wallet-cards';
import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { supportsLegacyActivities } from '@/config/deploymentSwitches';
import { useClientMessages } from '@/features/client-platform/useClientMessages';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import { useT } from '@/ui/i18n/t';
import { SettingsSection, type SettingsSectionRow } from '@/ui/page/SettingsSection';
import { SETTINGS_MENU_SECTION_GAP } from '@/ui/page/settingsMenuMetrics';
import { Box } from '@/ui/toolkit/Box';
import { SettingsUnreadTrailing } from './kit/SettingsUnreadTrailing';
import { useSettingsHomeController } from './useSettingsHomeController';

interface MeHomeScreenProps {
  /** Who the user is in messaging, of which the settings know nothing. */
  profileSection?: ReactNode;
}

/** The "Me" tab: the way to every page of the settings. */
export function MeHomeScreen({ profileSection }: MeHomeScreenProps) {
  // The top inset gets 8 more units, so an inset of 47 gives a padding of 55. The bottom inset
  // goes through the tab bar helper, so that the last card can scroll clear of the bar.
  const { top, bottom } = useSafeAreaInsets();
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{
          gap: SETTINGS_MENU_SECTION_GAP,
          paddingHorizontal: 16,
          paddingTop: top + 8,
          paddingBottom: getFloatingTabBarContentInset(bottom),
        }}
      >
        {profileSection}
        {useMenuRows().map((row) => (
          <SettingsSection key={row.key} rows={[row]} />
        ))}
      </ScrollView>
    </Box>
  );
}

/**
 * Returns the rows in display order. It is a hook and is called inside the JSX, so that call must
 * stay unconditional. The row keys also serve as React keys for the cards and must stay unique.
 */
function useMenuRows(): SettingsSectionRow[] {
  const t = useT();
  const { goToWalletManagement, goToSecurityCenter, goToUsage, goToMessages, goToAbout } =
    useSettingsHomeController();
  // The focus state is passed as the enabled flag, so message loading is asked for while this tab
  // is in front and not while another screen covers it.
  const { unreadCount } = useClientMessages({ enabled: useIsFocused() });
  const invitation = {
    key: 'invitation',
    icon: Users,
    title: t('config.quv'),
    // This row pushes its route directly, while the others take their navigation from the
    // controller.
    onPress: () => router.push('/config/invitation'),
  };
  // The invitation comes first when the deployment switch is on, which makes six rows; otherwise
  // the spread adds nothing and five remain.
  return [
    ...(supportsLegacyActivities() ? [invitation] : []),
    {
      key: 'wallet-management',
      icon: WalletCards,
      title: t('config.walletManagement'),
      subtitle: t('config.walletManagementDesc'),
      onPress: goToWalletManagement,
    },
    {
      key: 'security-center',
      icon: ShieldCheck,
      title: t('config.securityCenter'),
      subtitle: t('config.securityCenterDesc'),
      onPress: goToSecurityCenter,
    },
    {
      key: 'preferences',
      icon: Bell,
      title: t('config.preferencesSection'),
      subtitle: t('config.usageSettingsDesc'),
      onPress: goToUsage,
    },
    {
      key: 'messages',
      icon: MessageCircle,
      title: t('config.messageCenter'),
      subtitle: t('config.messageCenterDesc'),
      trailing: <SettingsUnreadTrailing count={unreadCount} />,
      onPress: goToMessages,
    },
    {
      key: 'about',
      icon: Info,
      title: t('common.aboutUs'),
      onPress: goToAbout,
    },
  ];
}
