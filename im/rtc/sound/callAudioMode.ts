import { captureError } from '@/api/log/captureError';
import { setNativeImCallAudio } from '@/im/session/alerts/callAudio';
import { callTones } from '@/platform/call-audio/callTones';
import type { IncomingCallPresentation } from '@/platform/incoming-call/types';
import { createQueue } from '@/platform/queue/createQueue';
import {
  getNativeImMediaLeaseKind,
  registerNativeImMediaPreparationDrain,
  subscribeNativeImMediaLease,
} from '../mediaLease';

/** What the phone's sound depends on before a call is joined. */
export interface CallToneState {
  readonly stage: 'incoming' | 'calling' | 'connecting' | 'connected';
  /** The reservation's id. */
  readonly callId: string;
  readonly isRingingEnabled: boolean;
  /** What the system's screen shows of an incoming call; without it, only the app rings. */
  readonly presentation: IncomingCallPresentation | null;
  /** When the service stops ringing, in milliseconds. */
  readonly ringExpiresAt: number | null;
}

const inTurn = createQueue();
let call: CallToneState | null = null;
/** The last route that was set is one for a call. */
let isRoutedForCall = false;

setNativeImCallAudio(() => call !== null);
registerNativeImMediaPreparationDrain(() => inTurn(async () => {}));
subscribeNativeImMediaLease(() => {
  if (!call && isRoutedForCall) void syncCallAudioMode();
});

export function setSoundingCall(next: CallToneState | null): void {
  call = next;
  if (!next) void syncCallAudioMode();
}

/** Whoever talks in a live room or records owns the phone's sound. */
export function isSoundTaken(): boolean {
  const kind = getNativeImMediaLeaseKind();
  return kind === 'live' || kind === 'recording';
}

/** Lets a call ring out loud, and gives the sound back after it. Never rejects. */
export async function syncCallAudioMode(): Promise<void> {
  try {
    await inTurn(applyRoute);
  } catch (error) {
    captureError(error, { operation: 'native_im_call_audio_mode' });
  }
}

async function applyRoute(): Promise<void> {
  while (!isSoundTaken() && !isRoutedBySession()) {
    const current = call;
    if (!current && !isRoutedForCall) return;
    await callTones.setMode(current ? 'ringing' : 'idle');
    isRoutedForCall = current !== null;
    if ((call !== null) === isRoutedForCall) return;
  }
}

/** Also after the call's end, while its last words are still heard: each change of the route ends call audio. */
function isRoutedBySession(): boolean {
  if (!call) return getNativeImMediaLeaseKind() === 'call';
  return call.stage === 'connecting' || call.stage === 'connected';
}
