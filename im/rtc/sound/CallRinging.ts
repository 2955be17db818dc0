/*
 * Starts and ends the ringing of calls, one step after another in a queue that all instances
 * share. Constructing an instance queues its start. `end` silences it at once and queues the rest
 * of the cleaning up, since a start may still be under way. That start asks `isAllowed` anew after
 * its waits, so that it makes no sound for a call that is over.
 */
import { captureError } from '@/api/log/captureError';
import { appState } from '@/platform/app-state/appState';
import { callTones } from '@/platform/call-audio/callTones';
import type { ToneLoop } from '@/platform/call-audio/toneTypes';
import { clock } from '@/platform/clock/clock';
import { createQueue } from '@/platform/queue/createQueue';
import { type CallToneState, isSoundTaken, syncCallAudioMode } from './callAudioMode';
import {
  dismissIncomingCall,
  presentIncomingCall,
  startLegacyIncomingCallRingtone,
  stopLegacyIncomingCallRingtone,
} from './incomingCallBridge';
import { preloadNativeImCallTone } from './preloadNativeImCallTone';

const inTurn = createQueue();

/** Settles once whatever was to start or end has done so. */
export const untilRingingEnded = (): Promise<void> => inTurn(async () => {});

/** Rings once for one call: by the system's screen, the phone's ringtone or the ringback. */
export class CallRinging {
  private isOver = false;
  private loop: ToneLoop | null = null;
  private isRingtoneOn = false;
  private isPresented = false;
  private readonly endings: readonly (() => void)[];

  constructor(
    private readonly call: CallToneState,
    private readonly expiresAt: number,
  ) {
    // A clock that is put back lets nothing ring longer.
    const timer = setTimeout(() => this.end(), expiresAt - clock.now());
    // Undone by the first `end`. Later calls, from the timer, the app's state or outside, find
    // `isOver` set.
    this.endings = [
      () => clearTimeout(timer),
      appState.subscribe((status) => {
        // The system's screen rings on.
        if (status !== 'active' && (call.stage === 'calling' || this.isRingtoneOn)) this.end();
      }),
    ];
    this.run(() => this.start());
  }

  end(): void {
    if (this.isOver) return;
    this.isOver = true;
    for (const end of this.endings) end();
    this.silence();
    // Needed besides `silence`: a start still waiting may yet present the system's screen, which
    // only `stop` dismisses.
    this.run(() => this.stop());
  }

  private get isAllowed(): boolean {
    return !this.isOver && clock.now() < this.expiresAt && !isSoundTaken();
  }

  private run(step: () => Promise<void>): void {
    inTurn(step).catch((error) => captureError(error, { operation: 'native_im_call_tone' }));
  }

  private async start(): Promise<void> {
    try {
      // The system's screen is tried first, whatever the app's state; ringtone and ringback need
      // the app to be active.
      if (!this.isAllowed || (await this.present()) || appState.current() !== 'active') return;
      if (this.call.stage === 'incoming') this.startRingtone();
      else await this.startRingback();
    } catch (error) {
      // Takes down what had begun before the failure. The error itself goes on to `run`, which
      // reports it.
      this.run(() => this.stop());
      throw error;
    }
  }

  /** Whether nothing else has to ring. */
  private async present(): Promise<boolean> {
    const { presentation } = this.call;
    if (!presentation) return false;
    const { expiresAt } = this;
    this.isPresented = await presentIncomingCall({ ...presentation, expiresAt });
    // The call may have expired during the wait without an `end` so far. `stop` clears
    // `isPresented`, so a later one doesn't dismiss twice.
    if (!this.isAllowed) await this.stop();
    return this.isPresented || !this.isAllowed;
  }

  private startRingtone(): void {
    // Rounded up and at least 1: with 1,200 ms left it is 2, and if the time has just run out it
    // is still 1.
    const seconds = Math.ceil((this.expiresAt - clock.now()) / 1000);
    startLegacyIncomingCallRingtone(Math.max(1, seconds));
    this.isRingtoneOn = true;
  }

  private async startRingback(): Promise<void> {
    const { ringback } = await preloadNativeImCallTone();
    if (!this.isAllowed) return;
    await syncCallAudioMode();
    if (!this.isAllowed) return;
    // Nothing waits between the last check and `play`, so `end` comes either before the loop
    // exists or when `silence` can find it.
    this.loop = callTones.createLoop(ringback);
    this.loop.play();
  }

  private async stop(): Promise<void> {
    this.silence();
    if (!this.isPresented) return;
    this.isPresented = false;
    await dismissIncomingCall(this.call.callId);
  }

  private silence(): void {
    const { loop } = this;
    this.loop = null;
    // Each step has its own `try`: a `pause` that throws doesn't keep the loop from being
    // released.
    for (const step of ['pause', 'remove', 'release'] as const) {
      try {
        loop?.[step]();
      } catch (error) {
        captureError(error, { operation: `native_im_call_tone_${step}` });
      }
    }
    if (!this.isRingtoneOn) return;
    this.isRingtoneOn = false;
    stopLegacyIncomingCallRingtone();
  }
}
