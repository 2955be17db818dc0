import { NATIVE_IM_RING_TIMEOUT_MS } from '@/im/rtc/sound/callTone';
import { clock } from '@/platform/clock/clock';
import type { CallEndReason, NativeImActiveCall } from './callState';

const CONNECT_TIMEOUT_MS = 60_000;

/** Ends a call that nobody answers, or that doesn't come about. */
export class CallDeadline {
  #call: Pick<NativeImActiveCall, 'session' | 'stage'> | null = null;
  #ringExpiresAt: string | null | undefined;
  #ringsSince = 0;
  /** The service may bring the end forward, but not put it off: the phone has stopped ringing by then. */
  #firstExpiry: number | undefined;
  #timer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly onTimeout: (reason: CallEndReason) => void) {}

  follow(call: NativeImActiveCall | null): void {
    const isSameCall = call?.session.callId === this.#call?.session.callId;
    const ringExpiresAt = call?.reservation.ringExpiresAt;
    if (isSameCall && call?.stage === this.#call?.stage && ringExpiresAt === this.#ringExpiresAt) {
      return;
    }
    if (!isSameCall) {
      this.#ringsSince = clock.monotonicNow();
      this.#firstExpiry = ringExpiry(ringExpiresAt);
    }
    this.#call = call;
    this.#ringExpiresAt = ringExpiresAt;
    clearTimeout(this.#timer);
    if (call?.stage === 'calling') this.#start('no_response', this.#ringingLeft());
    else if (call?.stage === 'connecting') this.#start('connect_timeout', CONNECT_TIMEOUT_MS);
  }

  #start(reason: CallEndReason, delay: number): void {
    this.#timer = setTimeout(() => this.onTimeout(reason), Math.max(0, delay));
  }

  /** The service's own deadline can only be earlier. */
  #ringingLeft(): number {
    const longest = this.#ringsSince + NATIVE_IM_RING_TIMEOUT_MS - clock.monotonicNow();
    const served = [this.#firstExpiry, ringExpiry(this.#ringExpiresAt)];
    return Math.min(longest, ...served.map((end = Number.POSITIVE_INFINITY) => end - clock.now()));
  }
}

/** In milliseconds; undefined where the service names none. */
export function ringExpiry(ringExpiresAt: string | null | undefined): number | undefined {
  return Date.parse(ringExpiresAt ?? '') || undefined;
}
