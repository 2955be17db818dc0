import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import type { MessageKey } from '@/ui/i18n/messageKeys';

interface SearchActionsState {
  /** Names the one action that runs. */
  readonly busyKey: string | null;
  /** What became of an action; for the user. */
  readonly notice: string | null;
}

/** What the user does with the results of one search: one thing at a time. */
export class SearchActions extends StateHolder<SearchActionsState> {
  constructor() {
    super({ busyKey: null, notice: null });
  }

  /** `isActive` tells whether the user still looks at the results, `failureKey` what went wrong. */
  readonly run = async (
    key: string,
    isActive: () => boolean,
    failureKey: MessageKey,
    work: () => Promise<void>,
  ): Promise<void> => {
    if (this.getState().busyKey !== null || !isActive()) return;
    this.change({ busyKey: key, notice: null });
    try {
      await work();
    } catch (error) {
      if (!isActive()) return;
      captureError(error, { operation: 'native_im_search_action' });
      this.tellFailure(error, failureKey);
    } finally {
      this.change({ busyKey: null });
    }
  };

  readonly tell = (notice: string | null): void => this.change({ notice });

  readonly tellFailure = (error: unknown, failureKey: MessageKey): void =>
    this.tell(messagingErrorText(error, failureKey));
}
