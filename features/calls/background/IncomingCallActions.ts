/*
 * Reads the pending answers of one user from the system's bridge, hands each to the handler and
 * acknowledges those that are done. A pass starts on construction, on a signal from the bridge and
 * when the app comes to the front. Passes never overlap: a signal during one asks for a repeat.
 * Whoever creates an instance must call `end`.
 */
import { captureError } from '@/api/log/captureError';
import {
  acknowledgeIncomingCallAction,
  getPendingIncomingCallActions,
  subscribeIncomingCallActions,
  type ZantIncomingCallAction,
} from '@/im/rtc/sound/incomingCallBridge';
import {
  captureNativeImSession,
  isNativeImSessionCurrent,
  type NativeImSessionCapture,
  type NativeImSessionRefs,
} from '@/im/session/sessionCapture';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';

/** Whether the answer is dealt with; otherwise it is handed over again later. */
export type IncomingCallActionHandler = (
  action: ZantIncomingCallAction,
  session: NativeImSessionCapture,
  isCurrent: () => boolean,
) => Promise<boolean>;

/** Collects what one user answers on the system's screen, and acknowledges what is dealt with. */
export class IncomingCallActions {
  private isOver = false;
  private isDraining = false;
  /** More has come in meanwhile. */
  private mustRepeat = false;
  private readonly endings: readonly (() => void)[];

  constructor(
    private readonly userId: string,
    private readonly refs: NativeImSessionRefs,
    private readonly handle: IncomingCallActionHandler,
  ) {
    this.endings = [
      subscribeIncomingCallActions(() => void this.drain()),
      appState.subscribe((status) => {
        if (status === 'active') void this.drain();
      }),
    ];
    // Picks up answers given before this object existed.
    void this.drain();
  }

  end(): void {
    this.isOver = true;
    for (const end of this.endings) end();
  }

  private async drain(): Promise<void> {
    // Set before the early return, so that a call during a running pass leaves its mark there.
    this.mustRepeat = this.isDraining;
    const session = captureNativeImSession(this.refs);
    if (this.isOver || this.isDraining || session?.userId !== this.userId) return;
    // Asked again after each wait, since the user may have changed or `end` been called.
    const isCurrent = () => !this.isOver && isNativeImSessionCurrent(this.refs, session);
    this.isDraining = true;
    try {
      do {
        this.mustRepeat = false;
        for (const action of await getPendingIncomingCallActions(this.userId)) {
          if (!isCurrent()) return;
          // An answer waits until the person sees the app; a refusal doesn't.
          if (action.action === 'accept' && appState.current() !== 'active') continue;
          // An expired answer counts as dealt with and never reaches the handler.
          const isDealtWith =
            action.expiresAt <= clock.now() || (await this.handle(action, session, isCurrent));
          if (isDealtWith && isCurrent()) {
            await acknowledgeIncomingCallAction(this.userId, action.actionId);
          }
        }
      } while (this.mustRepeat && isCurrent());
    } catch (error) {
      // The failing answer isn't acknowledged, so it and those after it come up again in a later
      // pass.
      captureError(error, { operation: 'native_im_incoming_call_action' });
    } finally {
      this.isDraining = false;
    }
  }
}
