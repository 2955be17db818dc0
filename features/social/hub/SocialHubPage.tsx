/*
 * Lays out the social start page: the user's intro, a notice if loading failed, and titled
 * sections whose rows lead to other pages. Counts, status and failure come from the hub state,
 * while the number of live rooms comes from the messaging session. Pulling down and the notice's
 * retry both call the same `load`, which differs only in the flag it raises.
 */
import '@/ui/i18n/messages/contactLists';
import '@/ui/i18n/messages/favoriteFolders';
import '@/ui/i18n/messages/groupList';
import '@/ui/i18n/messages/liveCreation';
import '@/ui/i18n/messages/messagingActions';
import '@/ui/i18n/messages/messagingEntry';
import '@/ui/i18n/messages/socialHub';
import { type Href, router } from 'expo-router';
import Bookmark from 'lucide-react-native/icons/bookmark';
import Heart from 'lucide-react-native/icons/heart';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import Plus from 'lucide-react-native/icons/plus';
import Radio from 'lucide-react-native/icons/radio';
import Send from 'lucide-react-native/icons/send';
import Settings from 'lucide-react-native/icons/settings';
import User from 'lucide-react-native/icons/user';
import UserPlus from 'lucide-react-native/icons/user-plus';
import Users from 'lucide-react-native/icons/users';
import { RefreshControl, ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Spinner } from '@/ui/toolkit/Spinner';
import { ImInlineNotice } from '../../messaging-kit/ImInlineNotice';
import { ActionRow } from './ActionRow';
import { Divider } from './Divider';
import { FeedAction } from './FeedAction';
import { OwnIntro } from './OwnIntro';
import { Section } from './Section';
import { socialHomeStyles as styles } from './socialHomeStyles';
import { summarizeFrames } from './summarizeFrames';
import { useSocialHub } from './useSocialHub';

/**
 * Only the relationship rows give way to a spinner while loading, since their counts start at 0
 * and would look like real figures. The other sections can be used at once: until a status has
 * come, the invitation row has no figure and the avatar frame row no subtitle.
 */
export function SocialHubPage() {
  const t = useT();
  // The bottom inset goes into the padding of the scrolled content, so that the last section can
  // be scrolled clear of the floating tab bar.
  const { bottom } = useSafeAreaInsets();
  // Selecting just the length gives a plain number, so a changed list of the same size leaves the
  // selected value equal. It doesn't wait for the hub's load, and with no live rooms the row shows
  // 0.
  const liveCount = useNativeImSelector(({ liveRooms }) => liveRooms.length);
  // After a failed pull, `failure` and the older `counts` and `status` are set together, so the
  // notice appears above figures that are still shown. The notice goes away when the next load
  // starts, because that sets `failure` back to null.
  const { counts, status, loading, refreshing, failure, load } = useSocialHub();
  // Takes the route first and returns the press handler, so `open('/im/live')` in the markup
  // navigates nowhere during rendering; the push happens on the press.
  const open = (href: Href) => () => router.push(href);
  // Shared by the publish row and the like, comment and save buttons: all four just open the feed,
  // and none acts on a post from here.
  const openFeed = open('/im/social/feed');
  // Both favorites rows lead to the same page, also the one for sending a favorite.
  const openFavorites = open('/im/social/favorites');
  return (
    <ScrollView
      refreshControl={<RefreshControl refreshing={refreshing} onRefresh={() => void load(true)} />}
      contentContainerStyle={{ paddingBottom: getFloatingTabBarContentInset(bottom) }}
    >
      <OwnIntro frameKey={status?.selectedAvatarFrame} />
      {failure === null ? null : (
        <ImInlineNotice
          message={messagingErrorText(failure, 'social.unableToLoad')}
          onRetry={() => void load()}
        />
      )}
      <Section title={t('social.relationships')}>
        {loading ? (
          <View style={styles.loadingRow}>
            <Spinner size="small" />
            <Text size="sm" className="text-fg-muted">
              {t('activity.point.loading')}
            </Text>
          </View>
        ) : (
          <>
            <ActionRow
              icon={User}
              title={t('social.myFollowing')}
              value={counts.following}
              onPress={open('/im/social/following')}
            />
            <Divider />
            <ActionRow
              icon={User}
              title={t('social.myFollowers')}
              value={counts.followers}
              onPress={open('/im/social/followers')}
            />
          </>
        )}
      </Section>
      <Section title={t('social.feed')}>
        <ActionRow icon={Plus} title={t('social.publish')} onPress={openFeed} />
        <Divider />
        <View style={styles.feedActions}>
          <FeedAction icon={Heart} label={t('social.like')} onPress={openFeed} />
          <FeedAction icon={MessageCircle} label={t('social.comment')} onPress={openFeed} />
          <FeedAction icon={Bookmark} label={t('social.save')} onPress={openFeed} />
        </View>
      </Section>
      <Section title={t('social.favorites')}>
        <ActionRow icon={Bookmark} title={t('social.favorites')} onPress={openFavorites} />
        <Divider />
        <ActionRow icon={Send} title={t('social.sendFavorite')} onPress={openFavorites} />
      </Section>
      <Section title={t('social.groupSquare')}>
        <ActionRow
          icon={Users}
          title={t('social.groupSquare')}
          onPress={open('/im/search/groups')}
        />
        <Divider />
        <ActionRow
          icon={Radio}
          title={t('social.live')}
          value={liveCount}
          onPress={open('/im/live')}
        />
      </Section>
      <Section title={t('social.invitation')}>
        <ActionRow
          icon={UserPlus}
          title={t('social.invitation')}
          value={status?.validInviteCount}
          onPress={open('/im/social/invitation')}
        />
        <Divider />
        <ActionRow
          icon={Settings}
          title={t('social.avatarFrame')}
          subtitle={status && summarizeFrames(status, t)}
          onPress={open('/im/social/avatar-frame')}
        />
      </Section>
    </ScrollView>
  );
}
