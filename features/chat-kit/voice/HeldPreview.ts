import type { ImAttachment } from '@/im/model/attachmentPolicy';
import { discardFile } from '../../messaging-kit/discardFile';

/** A finished recording, and its file for as long as somebody needs it. */
export class HeldPreview {
  #isSending = false;
  #isDiscarded = false;
  /** A failed message stands in the chat, and can only be sent again from this file. */
  #isNeeded = false;

  constructor(
    readonly scope: string,
    readonly attachment: ImAttachment,
  ) {}

  async discard(): Promise<void> {
    this.#isDiscarded = true;
    await this.#removeUnneeded();
  }

  async send(onSend: (attachment: ImAttachment) => Promise<boolean>): Promise<boolean> {
    this.#isSending = true;
    let isSent = false;
    try {
      isSent = await onSend(this.attachment);
      return isSent;
    } finally {
      this.#isSending = false;
      this.#isNeeded ||= !isSent;
      await this.#removeUnneeded();
    }
  }

  async #removeUnneeded(): Promise<void> {
    const isNeeded = this.#isSending || this.#isNeeded;
    if (this.#isDiscarded && !isNeeded) await removeRecording(this.attachment.uri);
  }
}

export function removeRecording(uri: string): Promise<void> {
  return discardFile(uri, 'native_im_voice_preview_cleanup');
}
