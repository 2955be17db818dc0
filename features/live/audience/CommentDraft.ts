/*
 * Holds the text of a room's comment field and sends it. The field is emptied before the answer
 * comes, and a failed text returns if nothing was written since. isSending keeps a second send out
 * meanwhile.
 */
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { liveFailureText } from '../broadcast/liveFailure';

interface CommentDraftPorts {
  readonly isCurrent: () => boolean;
  readonly canSend: () => boolean;
  readonly send: (text: string) => Promise<void>;
  /** Empties the phone's own field at once. */
  readonly clearField: () => void;
  readonly onError: (text: string | null) => void;
}

/** What a user writes in one room. A comment that can't be sent comes back, unless they went on writing. */
export class CommentDraft extends StateHolder<{
  readonly text: string;
  readonly isSending: boolean;
}> {
  /**
   * Counts edits and sends, so that a send can tell whether the user wrote on while it was under
   * way.
   */
  private edits = 0;

  constructor(
    private readonly roomId: string,
    private readonly ports: CommentDraftPorts,
  ) {
    super({ text: '', isSending: false });
  }

  readonly edit = (text: string): void => {
    if (!this.ports.isCurrent()) return;
    this.edits += 1;
    this.change({ text });
  };

  readonly send = async (): Promise<void> => {
    const { ports } = this;
    const { text, isSending } = this.getState();
    if (!text.trim() || isSending || !ports.canSend() || !ports.isCurrent()) return;
    // After two edits the send makes this 3. A failure brings the text back, as typed, while it is
    // still 3; one more letter makes it 4, and the new text stays.
    this.edits += 1;
    const { edits } = this;
    this.change({ text: '', isSending: true });
    ports.clearField();
    ports.onError(null);
    try {
      await ports.send(text.trim());
    } catch (error) {
      captureError(error, { operation: 'native_im_live_comment_send', roomId: this.roomId });
      if (!ports.isCurrent()) return;
      if (edits === this.edits) this.change({ text });
      ports.onError(liveFailureText(error, 'social.liveCommentSendFailed'));
    } finally {
      this.change({ isSending: false });
    }
  };
}
