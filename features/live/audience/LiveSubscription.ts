/*
 * Holds the two notification flags of a room and flips the one named by field. load fills them
 * from the service, and toggle saves them and takes over the values in the answer. Once the user
 * has toggled, a load that finishes later no longer counts.
 */
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import type { ImRecord } from '@/im/requests/answers';
import type { ImLiveSubscription } from '@/im/requests/live/audience';
import { liveFailureText } from '../broadcast/liveFailure';

interface LiveSubscriptionPorts {
  readonly isCurrent: () => boolean;
  readonly read: (roomId: string) => Promise<ImRecord>;
  readonly save: (subscription: ImLiveSubscription) => Promise<ImRecord>;
  readonly onError: (text: string) => void;
}

interface LiveSubscriptionState {
  readonly memberNotify: boolean;
  readonly followerNotify: boolean;
  readonly isSaving: boolean;
}

/** Whether the user wants to hear of a room's broadcasts. */
export class LiveSubscription extends StateHolder<LiveSubscriptionState> {
  /**
   * Set by the first toggle and not reset, even if saving fails.
   */
  private hasChanged = false;

  constructor(
    private readonly roomId: string,
    private readonly field: 'memberNotify' | 'followerNotify',
    private readonly ports: LiveSubscriptionPorts,
  ) {
    super({ memberNotify: false, followerNotify: false, isSaving: false });
  }

  async load(): Promise<void> {
    try {
      const found = await this.ports.read(this.roomId);
      if (this.ports.isCurrent() && !this.hasChanged) this.take(found);
    } catch (error) {
      const { roomId } = this;
      if (this.ports.isCurrent()) {
        captureError(error, { operation: 'native_im_live_subscription', roomId });
      }
    }
  }

  readonly toggle = async (): Promise<void> => {
    const { ports, roomId, field } = this;
    const { isSaving, ...held } = this.getState();
    if (isSaving || !ports.isCurrent()) return;
    this.hasChanged = true;
    this.change({ isSaving: true });
    try {
      // Both flags are sent, with only the chosen one flipped: for memberNotify, false and true
      // become true and true. The state waits for the answer, so a failed save leaves the flags as
      // they were.
      const saved = await ports.save({ roomId, ...held, [field]: !held[field] });
      if (ports.isCurrent()) this.take(saved);
    } catch (error) {
      if (ports.isCurrent()) ports.onError(liveFailureText(error, 'social.liveNotifyFailed'));
    } finally {
      this.change({ isSaving: false });
    }
  };

  /**
   * Only a literal true switches a flag on; a missing field counts as off.
   */
  private take({ memberNotify, followerNotify }: ImRecord): void {
    this.change({
      memberNotify: memberNotify === true,
      followerNotify: followerNotify === true,
    });
  }
}
