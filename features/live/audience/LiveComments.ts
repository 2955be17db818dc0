import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import type { LiveComment, subscribeImLiveComments } from '@/im/transport/liveChatrooms';
import { createKeyedQueue } from '@/platform/queue/createKeyedQueue';

interface LiveCommentPorts {
  readonly subscribe: typeof subscribeImLiveComments;
  readonly join: (roomId: string) => Promise<void>;
  readonly leave: (roomId: string) => Promise<void>;
}

const MOST_KEPT = 16;
/** Robots may write that much. The own field (`NativeImLiveComposer`) must stop earlier: what is longer is cut here. */
const LONGEST = 255;

/** A late leave of the last visit must not end the next one. */
const inTurn = createKeyedQueue();

/** The newest comments of a room, for as long as its screen shows. */
export class LiveComments extends StateHolder<{ readonly comments: readonly LiveComment[] }> {
  private unsubscribe: (() => void) | undefined;
  private isOpen = false;

  constructor(
    private readonly roomId: string,
    private readonly ports: LiveCommentPorts,
  ) {
    super({ comments: [] });
  }

  open(): void {
    this.isOpen = true;
    this.listen();
  }

  /** Once more after each loss of the connection, which also drops whoever listened. */
  readonly join = async (): Promise<void> => {
    const { roomId, ports } = this;
    if (!roomId || !this.isOpen) return;
    await inTurn(roomId)(async () => {
      if (this.isOpen) await ports.join(roomId);
    });
    if (this.isOpen) this.listen();
  };

  close(): void {
    const { roomId, ports } = this;
    this.isOpen = false;
    this.unsubscribe?.();
    if (!roomId) return;
    inTurn(roomId)(() => ports.leave(roomId)).catch((error) =>
      captureError(error, { operation: 'native_im_live_comment_leave', roomId }),
    );
  }

  private listen(): void {
    this.unsubscribe?.();
    if (this.roomId) this.unsubscribe = this.ports.subscribe(this.roomId, (one) => this.add(one));
  }

  private add(comment: LiveComment): void {
    const others = this.getState().comments.filter(({ id }) => id !== comment.id);
    const text = comment.text.slice(0, LONGEST);
    this.change({ comments: [...others, { ...comment, text }].slice(-MOST_KEPT) });
  }
}
