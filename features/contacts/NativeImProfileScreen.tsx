/*
 * Builds the user's own tab as a scrolling stack of cards: identity with the QR entry, details,
 * online visibility, and the links to wallets and contacts. One read of `useOwnProfile` feeds the
 * first two cards, while `Entries` reads the messaging capabilities and the unread count for
 * itself. The rows that are built here navigate by pushing a route, so going back returns to this
 * page.
 */
import '@/ui/i18n/messages/contactsTab';
import '@/ui/i18n/messages/messagingActions';
import '@/ui/i18n/messages/messagingIdentity';
import '@/ui/i18n/messages/onlineVisibility';
import '@/ui/i18n/messages/ownProfile';
import '@/ui/i18n/messages/tabs';
import { router } from 'expo-router';
import QrCode from 'lucide-react-native/icons/qr-code';
import Users from 'lucide-react-native/icons/users';
import Wallet from 'lucide-react-native/icons/wallet';
import WalletCards from 'lucide-react-native/icons/wallet-cards';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import { useImCapabilities } from '@/im/session/useImCapabilities';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useT } from '@/ui/i18n/t';
import { SettingsPageCard } from '@/ui/page/SettingsPageCard';
import { useThemeTokenMode } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { ImHomeHeader } from '../messaging-kit/ImHomeHeader';
import { ImUnreadBadge } from '../messaging-kit/ImUnreadBadge';
import { OnlineVisibility } from './profile/own/OnlineVisibility';
import { OwnDetails } from './profile/own/OwnDetails';
import { OwnIdentityRow } from './profile/own/OwnIdentityRow';
import { ProfileEntryRow } from './profile/own/ProfileEntryRow';
import { RowDivider } from './profile/own/RowDivider';
import { useOwnProfile } from './profile/own/useOwnProfile';

/** The user's own page among messaging's tabs. It works without a messaging identity, too. */
export function NativeImProfileScreen() {
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  // In the light theme the scroll area gets a surface colour of its own; otherwise the page
  // background shows through.
  const isLight = useThemeTokenMode() === 'light';
  // Handed down as a prop to the identity row and the details, so that both draw from the same
  // profile.
  const profile = useOwnProfile();
  // The bottom padding is derived from the safe area through the tab bar's helper, so the last
  // card can be scrolled clear of the floating tab bar.
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImHomeHeader title={t('tab.config')} />
      <ScrollView
        showsVerticalScrollIndicator={false}
        className={isLight ? 'flex-1 bg-brand-cancel-surface' : 'flex-1'}
        contentContainerStyle={{
          gap: 12,
          paddingTop: 8,
          paddingHorizontal: 16,
          paddingBottom: getFloatingTabBarContentInset(bottom),
        }}
      >
        <SettingsPageCard>
          <OwnIdentityRow profile={profile} />
          <RowDivider />
          <ProfileEntryRow
            icon={QrCode}
            title={t('social.qrMyCode')}
            onPress={() => router.push('/im/social/qr')}
          />
        </SettingsPageCard>
        <SettingsPageCard>
          <OwnDetails profile={profile} />
        </SettingsPageCard>
        <OnlineVisibility />
        <Entries />
      </ScrollView>
    </Box>
  );
}

/**
 * As a component of its own it holds the subscriptions to the capabilities and the unread count,
 * so a new contact event redraws these rows without redrawing the whole page.
 */
function Entries() {
  const t = useT();
  // The combined wallet and shop row needs both capabilities. With `wallet` true and `shop` false
  // it is left out together with its divider, so the card then starts at the identity wallets
  // without a stray line on top.
  const { wallet, shop } = useImCapabilities();
  // With 3 unread, the contacts row gets a hint with `count: 3` and a badge of 3. With 0 the hint
  // is `undefined`, while the badge is still rendered and receives the 0.
  const unread = useNativeImSelector(({ unreadSummary }) => unreadSummary.contacts);
  return (
    <SettingsPageCard>
      {wallet && shop ? (
        <>
          <ProfileEntryRow
            icon={Wallet}
            title={`${t('socialShop.wallet')} · ${t('socialShop.shop')}`}
            onPress={() => router.push('/im/social/shop-wallet')}
          />
          <RowDivider icons />
        </>
      ) : null}
      <ProfileEntryRow
        icon={WalletCards}
        title={t('social.identityWalletsTitle')}
        onPress={() => router.push('/im/social/wallets')}
      />
      <RowDivider icons />
      <ProfileEntryRow
        icon={Users}
        title={t('social.contactsTitle')}
        hint={unread > 0 ? t('social.contactsUnread', { count: unread }) : undefined}
        badge={<ImUnreadBadge count={unread} />}
        onPress={() => router.push('/im/contacts')}
      />
    </SettingsPageCard>
  );
}
