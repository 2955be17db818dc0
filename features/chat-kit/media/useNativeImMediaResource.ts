/*
 * Ties a MediaResource to one view and tells it, after each relevant change, what to fetch, for
 * whom, and whether it may work now. Account, device, app key and user make up the scope of the
 * copies; address and session generation are added to name the owner. The resource's state flows
 * back through its subscription and is returned with its run and cancel.
 */
import { useLayoutEffect, useState, useSyncExternalStore } from 'react';
import {
  getWalletCoreSessionScope,
  subscribeWalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import { useNativeImPlaybackAvailability } from '@/im/rtc/playbackGuard';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { appState } from '@/platform/app-state/appState';
import type { MediaSource } from './cache/loadMedia';
import { MediaResource, type MediaResourceState } from './MediaResource';

export interface NativeImMediaResource extends MediaResourceState {
  /** Whether the view may work with media now. */
  readonly active: boolean;
  /** Whose copies it uses. */
  readonly scope: string;
  readonly isCurrent: () => boolean;
  /** These two stay the same for the life of the view. */
  readonly run: MediaResource['run'];
  readonly cancel: () => void;
}

/** One view's hold on one attachment: a voice message, a film, a file. */
export function useNativeImMediaResource(
  uri: string,
  localUri: string | undefined,
  name: string | undefined,
  kind: MediaSource['kind'],
  cacheKey?: string,
): NativeImMediaResource {
  const { accountId, deviceId, generation } = useSyncExternalStore(
    subscribeWalletCoreSessionScope,
    getWalletCoreSessionScope,
  );
  const appKey = useNativeImSelector((state) => state.payload?.appKey) ?? null;
  const userId = useNativeImSelector((state) => state.payload?.userId) ?? null;
  const isCurrent = useNativeImOperationScope(`attachment:${uri}`);
  const isPlaybackAvailable = useNativeImPlaybackAvailability();
  const isFocused = useNativeImSceneFocus();
  const isInFront = useSyncExternalStore(appState.subscribe, isAppInFront);

  // A plain file has no kind and so needs no free playback, whereas a voice message or film is
  // inactive while playback is unavailable. Without a user nothing is active.
  const active = (!kind || isPlaybackAvailable) && isFocused && isInFront && Boolean(userId);
  const scope = JSON.stringify([accountId, deviceId, appKey, userId]);
  // A new session generation changes the owner but not the scope, so copies are still looked up
  // under the same scope after a reconnect.
  const owner = JSON.stringify([scope, uri, generation]);

  const [resource] = useState(() => new MediaResource());
  const state = useSyncExternalStore(resource.subscribe, resource.getState);
  // This effect has no cleanup on purpose of continuity: changed inputs reach the same resource
  // through another connect, without a disconnect in between. Disconnecting belongs to the effect
  // below, which runs its cleanup when the view goes.
  useLayoutEffect(() => {
    const request = { scope, uri, localUri, name, kind, cacheKey };
    resource.connect({ request, owner, isActive: active, isCurrent });
  }, [resource, scope, uri, localUri, name, kind, cacheKey, owner, active, isCurrent]);
  useLayoutEffect(() => () => resource.disconnect(), [resource]);
  return { ...state, active, scope, isCurrent, run: resource.run, cancel: resource.cancel };
}

/**
 * The state "inactive" still counts as in front, so a system dialog that merely covers the app
 * does not end the work.
 */
const isAppInFront = () => appState.current() !== 'background';
