import type { NativeImMessage } from '@/im/model/nativeImMessage';

interface MessageActions {
  /** Left out while nobody may write. */
  readonly onRetry?: (message: NativeImMessage) => void;
}

/** What can be done with one message: so far, sending it again. */
export function useImMessageActionSheet({ onRetry }: MessageActions) {
  return {
    show: (message: NativeImMessage) => {
      if (message.delivery === 'failed') onRetry?.(message);
    },
  };
}
