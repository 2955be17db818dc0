/*
 * Joins the rooms, the messaging session, the category metadata and the creation flow into the
 * live home screen. Until the rooms have loaded, a full-screen state shows progress or the error;
 * after that the directory stays and errors move to a row above it. The search text and the
 * category are held here and go into buildLiveDirectory on each render, whose result is what the
 * list shows. A retry and a pull to refresh run the same refreshAll.
 */
import '@/ui/i18n/messages/liveDirectory';
import '@/ui/i18n/messages/messagingActions';
import '@/ui/i18n/messages/messagingEntry';
import { router } from 'expo-router';
import { useState } from 'react';
import { View } from 'react-native';
import { buildLiveDirectory } from '@/im/model/live/liveDirectory';
import { useNativeImLiveMetadata } from '@/im/session/live/useNativeImLiveMetadata';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import { useNativeImFields } from '@/im/session/useNativeIm';
import { useNativeImAccountKey } from '@/im/session/useNativeImAccountKey';
import { useT } from '@/ui/i18n/t';
import { ImScreenState } from '../../messaging-kit/ImScreenState';
import { LiveCreateSheet } from './creation/LiveCreateSheet';
import { useLiveCreation } from './creation/useLiveCreation';
import { LiveErrorRow } from './LiveErrorRow';
import { NativeImLiveDirectoryContent } from './NativeImLiveDirectoryContent';
import { NativeImLiveHostButton } from './NativeImLiveHostButton';
import { useLiveRooms } from './useLiveRooms';

const BOTTOM = 14;

/** The live directory, and the way to a room of one's own; for users who may watch. */
export function LiveHome() {
  const t = useT();
  const account = useNativeImAccountKey();
  const { payload, groups, profiles, connection, refresh } = useNativeImFields(
    'payload',
    'groups',
    'profiles',
    'connection',
    'refresh',
  );
  const live = useLiveRooms();
  const metadata = useNativeImLiveMetadata();
  // The host button and the create sheet share this one flow, so the button can open the form that
  // the sheet draws.
  const { creation, form, facts, isCurrent, officialRoom, host } = useLiveCreation(live, metadata);
  const [query, setQuery] = useState('');
  // The category as last picked, which may since have gone from the metadata; categoryId below is
  // the one to use.
  const [heldCategoryId, setCategoryId] = useState('');
  const [isRefreshing, setRefreshing] = useState(false);
  const isConnected = connection === 'connected';

  const refreshAll = async () => {
    creation.setError(null);
    setRefreshing(true);
    try {
      // Without a connection the session is refreshed first. If that throws, the rooms are not
      // asked for and the catch reports the error.
      if (!isConnected) await refresh();
      await live.refresh();
    } catch (error) {
      creation.setError(messagingErrorText(error, 'social.unableToLoad'));
    }
    // Reached after a failure too, since the catch does not throw again; otherwise the list would
    // keep its refresh sign.
    setRefreshing(false);
  };

  // An error of the form is left out while the form is open and comes before a loading error once
  // it is closed.
  const errorText =
    (form.open ? null : form.error) ??
    (live.error && messagingErrorText(live.error, 'social.unableToLoad'));
  // A category that is no longer offered must not filter, or the list would be narrowed by a
  // choice the picker cannot show. The held id remains, so the filter returns if the category
  // does.
  const isOffered = metadata.enabled && metadata.categories.some(({ id }) => id === heldCategoryId);
  const categoryId = isOffered ? heldCategoryId : '';
  return (
    <>
      <View className="min-h-0 flex-1">
        {live.loaded ? (
          <>
            {errorText ? (
              <LiveErrorRow error={errorText} onRetry={() => void refreshAll()} />
            ) : null}
            <NativeImLiveDirectoryContent
              connection={connection}
              categoryMetadata={metadata}
              categoryFilter={categoryId}
              onCategoryFilterChange={setCategoryId}
              directory={buildLiveDirectory({
                rooms: live.rooms,
                groups,
                profiles,
                userId: payload?.userId ?? '',
                query,
                categoryId,
              })}
              refreshing={isRefreshing || connection === 'connecting'}
              onRefresh={() => void refreshAll()}
              bottomInset={BOTTOM}
              groups={groups}
              profiles={profiles}
              presenceScope={account}
              query={query}
              onQueryChange={setQuery}
              onOpen={openLiveRoom}
            />
          </>
        ) : (
          <ImScreenState
            compact
            loading={!errorText}
            message={errorText ?? t('social.liveConnecting')}
            onRetry={() => void refreshAll()}
          />
        )}
      </View>
      <NativeImLiveHostButton
        label={t(officialRoom ? 'social.liveManageShort' : 'social.liveHostAction')}
        disabled={!isConnected}
        onPress={() => host()}
      />
      <LiveCreateSheet
        creation={creation}
        form={form}
        facts={facts}
        metadata={metadata}
        isCurrent={isCurrent}
      />
    </>
  );
}

/**
 * Stands outside the component because it needs none of its state, which also keeps it the same
 * function on each render.
 */
function openLiveRoom(roomId: string): void {
  router.push({ pathname: '/im/live/[roomId]', params: { roomId } });
}
