/*
 * Draws the rows above the friends: requests and notices, following and followers, the groups, and
 * the heading with the number of friends. The counts and the state of the friends come in as
 * props, while the unread numbers and the number of groups are read from the session. A press on a
 * row pushes a route; only the retry goes back to the parent. The message modules are imported for
 * their side effect, as no name is taken from them.
 */
import '@/ui/i18n/messages/contactLists';
import '@/ui/i18n/messages/contactsTab';
import '@/ui/i18n/messages/groupJoining';
import '@/ui/i18n/messages/messageCache';
import '@/ui/i18n/messages/messagingEntry';
import { type Href, router } from 'expo-router';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { isProductionSelfHostedDeployment } from '@/config/deploymentSwitches';
import type { ContactCounts } from '@/im/session/caches/contacts';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImInlineNotice } from '../../messaging-kit/ImInlineNotice';
import {
  ContactActivityIcon,
  ContactFollowersIcon,
  ContactFollowingIcon,
  ContactGroupInvitesIcon,
  ContactGroupsIcon,
  ContactNewFriendsIcon,
} from './contactIcons';
import { NativeImContactActionRow } from './NativeImContactActionRow';

interface ContactsTopProps {
  /**
   * While undefined, the following and follower rows get no count, which keeps unknown apart from
   * 0.
   */
  counts: ContactCounts | undefined;
  /** Left out while it isn't known. */
  friendCount: number | undefined;
  /**
   * Decides whether the link for searching the friends is drawn beside the heading.
   */
  hasFriends: boolean;
  /**
   * Adds a notice with a retry above the group row; the other rows stay where they are and can
   * still be pressed.
   */
  hasFailed: boolean;
  onRetry: () => void;
}

/** What stands above the friends, and scrolls with them. */
export function ContactsTop(props: ContactsTopProps) {
  const { counts, friendCount } = props;
  const t = useT();
  // Two rows take one number each, and the row for group requests adds two: 2 invites and 3 join
  // requests give a badge of 5. Where the activity row is left out, `social` isn't shown here at
  // all.
  const unread = useNativeImSelector(({ unreadSummary }) => unreadSummary);
  // Counts all groups of the session, including those that the saved view of GroupList filters
  // out.
  const groupCount = useNativeImSelector(({ groups }) => groups.length);
  // Gives back a handler, so calling it in the markup pushes nothing yet; the route is pushed on
  // the press.
  const open = (href: Href) => () => router.push(href);
  // `last` marks the bottom row of a card. The activity row, which can be missing, stands in the
  // middle, so the bottom row is the same with or without it.
  return (
    <>
      <Card>
        <NativeImContactActionRow
          icon={ContactNewFriendsIcon}
          title={t('social.newFollowers')}
          badge={unread.connections}
          onPress={open('/im/social/new-followers')}
        />
        {isProductionSelfHostedDeployment() ? null : (
          <NativeImContactActionRow
            icon={ContactActivityIcon}
            title={t('social.activityNotificationsTitle')}
            badge={unread.social}
            onPress={open('/im/social/notifications')}
          />
        )}
        <NativeImContactActionRow
          icon={ContactGroupInvitesIcon}
          title={t('social.groupRequestsTitle')}
          badge={unread.groupInvites + unread.groupJoinRequests}
          last
          onPress={open('/im/contacts/group-requests')}
        />
      </Card>
      <Card>
        <NativeImContactActionRow
          icon={ContactFollowingIcon}
          title={t('social.myFollowing')}
          count={counts?.followingCount}
          onPress={open('/im/social/following')}
        />
        <NativeImContactActionRow
          icon={ContactFollowersIcon}
          title={t('social.myFollowers')}
          count={counts?.followerCount}
          last
          onPress={open('/im/social/followers')}
        />
      </Card>
      {props.hasFailed ? (
        <ImInlineNotice message={t('social.unableToLoad')} onRetry={props.onRetry} />
      ) : null}
      <Card>
        <NativeImContactActionRow
          icon={ContactGroupsIcon}
          title={t('social.groupChat')}
          count={groupCount}
          last
          onPress={open('/im/groups')}
        />
      </Card>
      <View className="min-h-[44px] flex-row items-center gap-[8px] px-[20px]">
        <Text bold accessibilityRole="header">
          {t('social.friends')}
        </Text>
        <Text size="sm" className="flex-1 text-fg-muted">
          {friendCount}
        </Text>
        {props.hasFriends ? (
          <Pressable
            className="min-h-[44px] justify-center active:opacity-70"
            onPress={open('/im/search/friends')}
          >
            <Text size="sm" className="font-semibold text-brand-accent">
              {t('social.contactsFindFriends')}
            </Text>
          </Pressable>
        ) : null}
      </View>
    </>
  );
}

/**
 * The rows fill the card to its edges, so overflow-hidden is needed to clip them to the rounded
 * corners.
 */
function Card({ children }: { children: ReactNode }) {
  return (
    <View className="mx-[16px] my-[6px] overflow-hidden rounded-[16px] bg-brand-action-surface">
      {children}
    </View>
  );
}
