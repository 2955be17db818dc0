/*
 * Shows the session's groups, all of them or only the saved ones, below rows for finding and
 * creating a group. Coming to the front starts a refresh, and the list is drawn from what the
 * session holds, not from the result of that call. The link in the heading switches the view
 * through the route's `saved` parameter, so no state for it is kept here. Which groups are live
 * comes from a separate status hook and is matched to the rows by id.
 */
import '@/ui/i18n/messages/groupList';
import '@/ui/i18n/messages/messageSearch';
import { router } from 'expo-router';
import Plus from 'lucide-react-native/icons/plus';
import Search from 'lucide-react-native/icons/search';
import Users from 'lucide-react-native/icons/users';
import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { captureError } from '@/api/log/captureError';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import { isOnAir, parseImLiveRoom } from '@/im/model/liveRoom';
import { useNativeImSceneFocusEffect } from '@/im/session/sceneFocus';
import { useNativeImFields } from '@/im/session/useNativeIm';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useNativeImLiveStatus } from '../../chat-kit/useNativeImLiveStatus';
import { ImScreenState } from '../../messaging-kit/ImScreenState';
import { NativeImCreateGroupSheet } from '../../messaging-kit/NativeImCreateGroupSheet';
import { GroupRow } from './GroupRow';
import { NativeImContactActionRow } from './NativeImContactActionRow';

interface GroupListProps {
  /** Only those that the user has saved to the contacts. */
  isSavedView: boolean;
}

/** The user's groups, and the ways to more of them. */
export function GroupList({ isSavedView }: GroupListProps) {
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  const { payload, groups, refresh } = useNativeImFields('payload', 'groups', 'refresh');
  // Goes by all groups, not by those on show, so switching to an empty saved view doesn't turn it
  // off.
  const liveGroupIds = useLiveGroupIds(groups.length > 0);
  const [isCreating, setCreating] = useState(false);
  // A failed refresh is logged and shows no message; the rows are drawn from `groups` in either
  // case.
  useNativeImSceneFocusEffect(() => {
    refresh().catch((error) => captureError(error, { operation: 'native_im_groups_refresh' }));
  });

  // The empty state goes by this list too: a user with five groups, none of them saved, sees the
  // hint about saving in the saved view and five rows in the other.
  const shown = isSavedView ? groups.filter(({ savedToContacts }) => savedToContacts) : groups;
  // Closes the sheet, starts a refresh and opens the new group without waiting for it. That works
  // before the group is in the list, because opening needs only its id.
  const openCreated = (groupId: string) => {
    setCreating(false);
    void refresh();
    openGroup(groupId);
  };
  // The sheet for creating a group stands beside the ScrollView, so it doesn't scroll with the
  // rows. Without a payload the user doesn't count as an admin there.
  return (
    <>
      <ScrollView contentContainerStyle={{ paddingBottom: getFloatingTabBarContentInset(bottom) }}>
        <View className="mx-[16px] my-[6px] overflow-hidden rounded-[16px] bg-brand-action-surface">
          <NativeImContactActionRow
            icon={Search}
            title={t('social.discoverGroups')}
            onPress={() => router.push('/im/search/groups')}
          />
          <NativeImContactActionRow
            icon={Plus}
            title={t('social.createGroup')}
            last
            onPress={() => setCreating(true)}
          />
        </View>
        <View className="min-h-[44px] flex-row items-center justify-between gap-[8px] px-[20px]">
          <Text bold accessibilityRole="header" className="shrink">
            {t(isSavedView ? 'social.groupSavedToContacts' : 'social.myGroups')}
          </Text>
          <Pressable
            className="min-h-[44px] shrink justify-center active:opacity-70"
            onPress={() => router.setParams({ saved: isSavedView ? '' : '1' })}
          >
            <Text size="sm" className="font-semibold text-brand-accent">
              {t(isSavedView ? 'social.myGroups' : 'social.groupSavedToContacts')}
            </Text>
          </Pressable>
        </View>
        {shown.map((group) => (
          <GroupRow
            key={group.id}
            group={group}
            isLive={liveGroupIds.has(group.id)}
            onPress={() => openGroup(group.id)}
          />
        ))}
        {shown.length === 0 ? (
          <ImScreenState
            icon={Users}
            title={t(isSavedView ? 'social.groupNoSavedContacts' : 'social.noJoinedGroups')}
            message={t(isSavedView ? 'social.groupSaveContactsHint' : 'social.emptyGroupsHint')}
          />
        ) : null}
      </ScrollView>
      <NativeImCreateGroupSheet
        open={isCreating}
        isPlatformAdmin={payload?.permissions.isAdmin === true}
        onClose={() => setCreating(false)}
        onCreated={openCreated}
      />
    </>
  );
}

/** The groups of which a room is on air. */
function useLiveGroupIds(enabled: boolean): ReadonlySet<string> {
  const { rooms } = useNativeImLiveStatus(enabled);
  // The filter doesn't narrow the type, so a room may still be undefined to the type checker;
  // hence the optional access and the empty list below.
  const live = rooms.map(parseImLiveRoom).filter((room) => isOnAir(room));
  // A room can name several groups, and a group can be named by several rooms: rooms with a and b,
  // and with b alone, give the set of a and b. Rows then need just one lookup each.
  return new Set(live.flatMap((room) => room?.sourceGroupIds ?? []));
}

function openGroup(groupId: string): void {
  // The router puts the parameter in place of `[groupId]`, so the id g7 opens /im/groups/g7.
  router.push({ pathname: '/im/groups/[groupId]', params: { groupId } });
}
