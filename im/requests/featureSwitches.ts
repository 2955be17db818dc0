/** What this build offers of messaging. */
export const IM_LIVE_ENABLED: boolean = true;
export const IM_PRIVATE_CALLS_ENABLED: boolean = true;
export const IM_MEDIA_ENABLED: boolean = true;
export const IM_COMMUNITY_VOICE_ENABLED: boolean = true;

/** Comes before everything that has to do with live rooms and calls. */
export function requireImLiveEnabled(): void {
  if (!IM_LIVE_ENABLED) throw new Error('IM_MEDIA_UNAVAILABLE');
}

export function requireImMediaEnabled(): void {
  if (!IM_MEDIA_ENABLED) throw new Error('IM_MEDIA_UNAVAILABLE');
}

interface MediaPermissions {
  readonly liveEnabled?: boolean;
  readonly privateCallEnabled?: boolean;
}

/** What the user may do, less what this build or this phone can't. */
export function applyImMediaPolicy<T extends { readonly permissions: MediaPermissions }>(
  payload: T,
  areMediaAllowed = true,
): T {
  const { liveEnabled, privateCallEnabled } = payload.permissions;
  return {
    ...payload,
    permissions: {
      ...payload.permissions,
      liveEnabled: liveEnabled === true && IM_LIVE_ENABLED && areMediaAllowed,
      privateCallEnabled:
        privateCallEnabled === true && IM_PRIVATE_CALLS_ENABLED && areMediaAllowed,
    },
  };
}
