/*
 * Connects the form for a new room with the session, the list of rooms and the router. The
 * creation object holds the form and lives as long as its scope; React reads the form from it as
 * an external store. Eligibility is asked for according to whether the form is open, then goes
 * into the facts that are passed back when the form opens. A press and a request in the page's
 * address both end in `host`, which either opens the official room or the form.
 */
import '@/ui/i18n/messages/messagingEntry';
import { router, useLocalSearchParams } from 'expo-router';
import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { liveDirectoryHostGroups } from '@/im/model/live/liveDirectory';
import { createLiveCreation } from '@/im/session/live/liveCreation';
import type { LiveCreationFacts } from '@/im/session/live/liveCreationForm';
import { useLiveDirectoryEligibility } from '@/im/session/live/useLiveDirectoryEligibility';
import type { NativeImLiveMetadata } from '@/im/session/live/useNativeImLiveMetadata';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useNativeImFields, useNativeImStateReader } from '@/im/session/useNativeIm';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { discardPicture } from '../../../messaging-kit/fitPicture';
import type { useLiveRooms } from '../useLiveRooms';

/** The making of a room, asked for by a press or by the page's address. */
export function useLiveCreation(
  live: ReturnType<typeof useLiveRooms>,
  metadata: NativeImLiveMetadata,
) {
  const { payload, groups, connection } = useNativeImFields('payload', 'groups', 'connection');
  const readState = useNativeImStateReader();
  const isCurrent = useNativeImOperationScope('live-create');
  const refreshRooms = live.refresh;
  const creation = useScopedObject(isCurrent, () =>
    createLiveCreation({
      isCurrent,
      openRoom,
      // The state is read when the refresh runs, not when the object is made. Both the session and
      // the list of rooms have to finish.
      refresh: () => Promise.all([readState().refresh(), refreshRooms()]),
      discardCover: (uri) => void discardPicture(uri),
    }),
  );
  const form = useSyncExternalStore(creation.subscribe, creation.getSnapshot);

  const hostGroups = liveDirectoryHostGroups(groups);
  // Without a payload nobody counts as admin.
  const isPlatformAdmin = payload?.permissions.isAdmin === true;
  const eligibility = useLiveDirectoryEligibility(
    form.open,
    hostGroups.map(({ id }) => id),
    'social.unableToLoad',
    payload?.userId ?? '',
  );
  const facts: LiveCreationFacts = { groups: hostGroups, isPlatformAdmin, metadata, eligibility };
  const officialRoom = isPlatformAdmin ? live.officialRoom : undefined;

  const isReady = connection === 'connected' && payload?.permissions.liveEnabled === true;
  // Does nothing before the service is connected and live rooms are enabled, or once the scope is
  // over.
  const host = (groupId?: string) => {
    if (!isReady || !isCurrent()) return;
    // An admin who has an official room is taken there, unless the request names a group they can
    // host. An id that isn't among `hostGroups` counts as no group here.
    const isForGroup = hostGroups.some(({ id }) => id === groupId);
    if (officialRoom && !isForGroup) openRoom(officialRoom.id);
    else creation.open(facts, groupId);
  };
  // Else the form would open without a category.
  useHostRequest(isReady && (metadata.loaded || metadata.error), host);
  return { creation, form, facts, isCurrent, officialRoom, host };
}

/** Another page may ask for a new room: once, as soon as one can be made. */
function useHostRequest(isReady: boolean, host: (groupId?: string) => void): void {
  const isFocused = useNativeImSceneFocus();
  const { action, sourceGroupId } = useLocalSearchParams<{
    action?: string;
    sourceGroupId?: string;
  }>();
  const isAsked = action === 'create';
  // A mutable mark that outlasts renders without causing one. It keeps a request from being
  // handled twice if focus or readiness changes before the address does.
  const [holder] = useState({ isHandled: false });
  // An effect event sees the latest `sourceGroupId` and `host`, so neither has to be a dependency
  // that would run the effect again.
  const handle = useEffectEvent(() => {
    holder.isHandled = true;
    router.setParams({ action: '', sourceGroupId: '' });
    host(sourceGroupId);
  });
  // A request waits here until the page is focused and ready. Once the address no longer says
  // 'create', the mark is cleared and a later request counts as new.
  useEffect(() => {
    if (!isAsked) holder.isHandled = false;
    else if (isFocused && isReady && !holder.isHandled) handle();
  }, [holder, isAsked, isFocused, isReady]);
}

function openRoom(roomId: string): void {
  router.push({ pathname: '/im/live/[roomId]', params: { roomId } });
}
