import '@/ui/i18n/messages/messagingEntry';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { LatestWork } from '@/platform/queue/LatestWork';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { liveFailureText } from '../broadcast/liveFailure';

export interface SheetWorkState {
  readonly isLoading: boolean;
  /** Whose change is under way; one at a time. */
  readonly busyUserId: string | null;
  readonly error: string | null;
}

export const IDLE_WORK: SheetWorkState = { isLoading: false, busyUserId: null, error: null };

/** What the lists of a room's people have in common: they load, and change one person at a time. */
export abstract class SheetWork<State extends SheetWorkState> extends StateHolder<State> {
  private readonly loads = new LatestWork();

  constructor(
    start: State,
    protected readonly isCurrent: () => boolean,
  ) {
    super(start);
  }

  /** Later loads and `drop` make an earlier one count no more. */
  protected async loadLatest(read: () => Promise<Partial<State>>): Promise<void> {
    const isLatest = this.loads.begin(this.isCurrent);
    this.patch({ isLoading: true, error: null });
    try {
      const found = await read();
      if (isLatest()) this.change(found);
    } catch (error) {
      if (isLatest()) this.patch({ error: liveFailureText(error, 'social.unableToLoad') });
    }
    if (isLatest()) this.patch({ isLoading: false });
  }

  /** What is being loaded is no longer wanted. */
  drop(): void {
    this.loads.end();
    this.patch({ isLoading: false });
  }

  protected async changeUser(
    userId: string,
    failure: MessageKey,
    action: () => Promise<void>,
  ): Promise<void> {
    if (this.getState().busyUserId !== null || !this.isCurrent()) return;
    this.patch({ busyUserId: userId, error: null });
    try {
      await action();
    } catch (error) {
      if (this.isCurrent()) this.patch({ error: liveFailureText(error, failure) });
    }
    this.patch({ busyUserId: null });
  }

  private patch(changes: Partial<SheetWorkState>): void {
    this.change(changes as Partial<State>);
  }
}
