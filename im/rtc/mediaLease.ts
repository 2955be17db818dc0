import { captureError } from '@/api/log/captureError';
import { FIXED_ERROR_TEXTS } from '@/im/model/fixedErrorTexts';

type NativeImMediaLeaseKind = 'call' | 'live' | 'recording';

/** The right to use microphone, camera and audio session. Nothing but its holder gives it back. */
export interface NativeImMediaLease {
  /** Settles when whatever still uses the audio session, such as a ringing tone, has ended. */
  ready(): Promise<void>;
  /** Once it is given back, further calls do nothing. */
  release(): void;
}

export class NativeImMediaBusyError extends Error {
  override readonly name = 'NativeImMediaBusyError';

  constructor() {
    super(FIXED_ERROR_TEXTS.mediaBusy);
  }
}

interface Playback {
  readonly owner: object;
  readonly pause: () => void;
}

let held: { readonly kind: NativeImMediaLeaseKind } | null = null;
let playback: Playback | null = null;
const listeners = new Set<() => void>();
const drains = new Set<() => Promise<unknown>>();

/** Null while anybody holds the lease, whoever asks. Stops what is playing. */
export function tryAcquireNativeImMediaLease(
  kind: NativeImMediaLeaseKind,
): NativeImMediaLease | null {
  if (held) return null;
  const lease = { kind };
  held = lease;
  stopNativeImMediaPlayback();
  tellListeners();
  return {
    ready: async () => {
      await Promise.allSettled([...drains].map((drain) => drain()));
    },
    release: () => {
      if (held !== lease) return;
      held = null;
      tellListeners();
    },
  };
}

export function getNativeImMediaLeaseKind(): NativeImMediaLeaseKind | null {
  return held?.kind ?? null;
}

export function subscribeNativeImMediaLease(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** What each new holder of the lease waits for; it stays for the life of the process. */
export function registerNativeImMediaPreparationDrain(drain: () => Promise<unknown>): void {
  drains.add(drain);
}

/** Makes the owner the one player that plays; `pause` must not throw. */
export function claimNativeImPlayback(owner: object, pause: () => void): void {
  if (playback && playback.owner !== owner) playback.pause();
  playback = { owner, pause };
}

export function releaseNativeImPlayback(owner: object): void {
  if (playback?.owner === owner) playback = null;
}

export function stopNativeImMediaPlayback(): void {
  const stopped = playback;
  playback = null;
  try {
    stopped?.pause();
  } catch (error) {
    captureError(error, { operation: 'native_im_media_capture_pause' });
  }
}

function tellListeners(): void {
  for (const listener of [...listeners]) listener();
}
