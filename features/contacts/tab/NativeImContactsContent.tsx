import '@/ui/i18n/messages/contactRecommendation';
import '@/ui/i18n/messages/contactsTab';
import '@/ui/i18n/messages/groupSettings';
import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { router } from 'expo-router';
import { useRef } from 'react';
import { RefreshControl } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import type { ImRecord } from '@/im/requests/answers';
import { readNativeImPresence } from '@/im/session/caches/presence';
import { useNativeImPresenceSnapshot } from '@/im/session/caches/useNativeImPresenceSnapshot';
import { useNativeImContactRemarks } from '@/im/session/contacts/useNativeImContactRemarks';
import { useNativeImSceneFocusEffect } from '@/im/session/sceneFocus';
import { useNativeImStateReader } from '@/im/session/useNativeIm';
import { useNativeImAccountKey } from '@/im/session/useNativeImAccountKey';
import { useNativeLivePolling } from '@/im/session/useNativeLivePolling';
import { useT } from '@/ui/i18n/t';
import { ImHomeEmptyState } from '../../messaging-kit/ImHomeEmptyState';
import { ImScreenState } from '../../messaging-kit/ImScreenState';
import { recordText } from '../../messaging-kit/recordText';
import { namePeople, type ShownPerson } from '../people/shownPeople';
import { ContactsTop } from './ContactsTop';
import { ContactNewFriendsIcon } from './contactIcons';
import { NativeImFriendRow } from './NativeImFriendRow';
import { useNativeImContactsData } from './useNativeImContactsData';

const UNREAD_MS = 30_000;
/** How much of the visible length is left when the next page loads. */
const END = 0.35;

/** The user's friends, and the way to everybody else. */
export function NativeImContactsContent() {
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  const account = useNativeImAccountKey();
  const presence = useNativeImPresenceSnapshot(account);
  const { remarks } = useNativeImContactRemarks();
  const contacts = useNativeImContactsData(account);
  const { friends, loading, failure } = contacts;
  const { list, keepPlace } = useTopOnFocus();
  const readState = useNativeImStateReader();
  useNativeLivePolling({
    roomId: 'contacts-unread',
    scopeKey: account,
    enabled: true,
    intervalMs: UNREAD_MS,
    operation: 'native_im_contacts_unread',
    load: () => readState().refreshUnreadSummary(),
  });
  const findFriends = () => router.push('/im/search/friends');
  const isKnown = !loading && failure === null;
  return (
    <FlashList
      ref={list}
      data={namePeople(friends, remarks)}
      extraData={presence}
      keyExtractor={({ person }) => recordText(person, 'socialUid')}
      renderItem={({ item: { person, name }, index }) => (
        <NativeImFriendRow
          friend={person}
          name={name}
          online={readNativeImPresence(presence, {
            userId: recordText(person, 'userId'),
            socialUid: recordText(person, 'socialUid'),
          })}
          first={index === 0}
          last={index === friends.length - 1}
          onPress={openProfile}
        />
      )}
      ListHeaderComponent={
        <ContactsTop
          counts={contacts.counts}
          friendCount={isKnown ? contacts.friendCount : undefined}
          hasFriends={friends.length > 0}
          hasFailed={failure !== null}
          onRetry={() => void contacts.retryContacts()}
        />
      }
      ListEmptyComponent={
        loading ? (
          <ImScreenState loading compact message={t('social.contactsLoading')} />
        ) : isKnown ? (
          <ImHomeEmptyState
            icon={ContactNewFriendsIcon}
            title={t('social.noFriends')}
            message={t('social.contactsEmptyDescription')}
            actionLabel={t('social.contactsFindFriends')}
            onAction={findFriends}
          />
        ) : null
      }
      ListFooterComponent={
        contacts.loadingMoreFriends ? (
          <ImScreenState loading compact message={t('social.socialListLoadingMore')} />
        ) : null
      }
      refreshControl={
        <RefreshControl
          refreshing={contacts.refreshing}
          onRefresh={() => void contacts.refreshContacts()}
        />
      }
      onScrollBeginDrag={keepPlace}
      onEndReached={() => void contacts.loadMoreFriends()}
      onEndReachedThreshold={END}
      maintainVisibleContentPosition={{ disabled: true }}
      contentContainerStyle={{ paddingBottom: getFloatingTabBarContentInset(bottom) }}
      showsVerticalScrollIndicator={false}
    />
  );
}

/** Whoever comes back finds the list at its top, unless they have moved it themselves. */
function useTopOnFocus() {
  const list = useRef<FlashListRef<ShownPerson>>(null);
  const isMoved = useRef(false);
  useNativeImSceneFocusEffect(() => {
    requestAnimationFrame(() => {
      if (!isMoved.current) list.current?.scrollToOffset({ offset: 0, animated: false });
    });
  });
  const keepPlace = () => {
    isMoved.current = true;
  };
  return { list, keepPlace };
}

function openProfile(friend: ImRecord): void {
  const userId = recordText(friend, 'userId');
  router.push({ pathname: '/im/social/user/[userId]', params: { userId } });
}
