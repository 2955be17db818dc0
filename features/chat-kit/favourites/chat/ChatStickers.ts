/*
 * Keeps the sticker sheet of one open chat on top of the phone's own library. `follow` must supply
 * the ports first; then `show`, `add`, `remove` and `send` each go through `#run`, which lets one
 * task in at a time and turns failures into a text for state and `onStatus`. Tasks work with the
 * ports they began with and ask `isCurrent` again after waiting, so a late result doesn't reach
 * another chat. The list in the state is a copy of what the library holds.
 */
import '@/ui/i18n/messages/chatErrors';
import '@/ui/i18n/messages/messagingChat';
import '@/ui/i18n/messages/messagingFavorites';
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import type { ImConversationKind } from '@/im/model/conversationKey';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';
import { attachmentErrorMessageKey } from '../../attachments/attachmentErrorMessageKey';
import type { NativeImLocalLibraryItem } from '../library/libraryRecord';
import {
  listNativeImLocalLibrary,
  prepareNativeImLocalLibraryAttachment,
  readNativeImLocalLibraryItem,
  removeNativeImLocalLibrary,
  saveNativeImLocalLibrary,
} from '../library/localLibrary';
import type { FavoriteSender } from '../sendNativeImSocialFavorite';
import { pickSticker } from './pickSticker';

export interface ChatStickersInput {
  readonly kind: ImConversationKind;
  readonly targetId: string;
  readonly sender: FavoriteSender;
  /** A sticker may be sent now. */
  readonly enabled: boolean;
  /** Shows why something didn't work; null clears it. */
  readonly onStatus: (text: string | null) => void;
}

interface Ports extends ChatStickersInput {
  readonly libraryScope: string;
  /** Still the same user in the same chat. */
  readonly isCurrent: () => boolean;
}

interface ChatStickersState {
  readonly open: boolean;
  readonly items: readonly NativeImLocalLibraryItem[];
  /** One thing at a time. */
  readonly busy: boolean;
  readonly error: string | null;
}

/** The stickers of one user in one open chat. */
export class ChatStickers extends StateHolder<ChatStickersState> {
  #ports: Ports | null = null;

  constructor() {
    super({ open: false, items: [], busy: false, error: null });
  }

  follow(ports: Ports): void {
    this.#ports = ports;
  }

  readonly close = (): void => this.change({ open: false });

  readonly show = async (): Promise<void> => {
    if (!this.#ports?.isCurrent()) return;
    // Opens before `#run`, so the sheet appears even if a running task keeps the list from being
    // loaded now.
    this.change({ open: true });
    await this.#run('social.stickerLoadFailed', (ports) => this.#list(ports));
  };

  readonly add = (): Promise<void> =>
    this.#run('social.stickerAddFailed', async (ports) => {
      const { libraryScope, isCurrent } = ports;
      const draft = await pickSticker(isCurrent);
      // The user gave up or has left; neither counts as a failure.
      if (!draft) return;
      await saveNativeImLocalLibrary(libraryScope, 'stickers', draft, isCurrent);
      // Reads the list anew, since saving also settles the item's id and place.
      await this.#list(ports);
    });

  readonly remove = (item: NativeImLocalLibraryItem): Promise<void> =>
    this.#run('social.stickerDeleteFailed', async ({ libraryScope, isCurrent }) => {
      await removeNativeImLocalLibrary(libraryScope, 'stickers', item.id, isCurrent);
      if (!isCurrent()) return;
      // Reached only after the library has removed it, so a failed removal leaves the sticker on
      // screen.
      this.change({ items: this.getState().items.filter(({ id }) => id !== item.id) });
    });

  /**
   * Uses nothing but the item's id and reads the rest from the library, as the listed item may be
   * out of date.
   */
  readonly send = ({ id }: NativeImLocalLibraryItem): Promise<void> =>
    this.#run('social.messageSendFailed', async (ports) => {
      const { kind, targetId, sender, libraryScope: scope, isCurrent } = ports;
      // `enabled` comes from the latest ports, so a right withdrawn during a wait counts; target
      // and sender remain those of the start.
      const maySend = () => isCurrent() && this.#ports?.enabled === true && sender.isCurrent();
      if (!maySend()) return;
      const { attachment } = await readNativeImLocalLibraryItem(scope, 'stickers', id, isCurrent);
      if (!maySend() || !attachment) return;
      // Gets `maySend` in place of `isCurrent`: if sending is no longer allowed while the file is
      // copied, the copying fails and the copy is discarded.
      const copy = await prepareNativeImLocalLibraryAttachment(scope, 'stickers', id, maySend);
      if (!maySend()) return;
      // The sheet goes before the sending starts, so it doesn't stay open for as long as that
      // takes.
      this.close();
      const isSent = await sender.sendAttachment(kind, targetId, copy);
      if (!isCurrent()) return;
      if (isSent) this.close();
      else this.#ports?.onStatus(t('social.messageSendCancelled'));
    });

  async #list({ libraryScope, isCurrent }: Ports): Promise<void> {
    const items = await listNativeImLocalLibrary(libraryScope, 'stickers', isCurrent);
    if (isCurrent()) this.change({ items });
  }

  /**
   * Drops a call while another task runs. `busy` is set before the first wait, so two calls in a
   * row can't both start. An earlier error is cleared before the new task begins.
   */
  async #run(failureKey: MessageKey, task: (ports: Ports) => Promise<void>): Promise<void> {
    const ports = this.#ports;
    if (!ports?.isCurrent() || this.getState().busy) return;
    this.change({ busy: true });
    this.#tell(null);
    try {
      await task(ports);
    } catch (error) {
      captureError(error, { operation: 'native_im_stickers' });
      // Asks the ports of the start: a failure from a chat that was left is logged but not shown.
      if (ports.isCurrent()) this.#tell(t(attachmentErrorMessageKey(error, failureKey)));
    } finally {
      // Also after a failure or a change of chat, or no later task could start.
      this.change({ busy: false });
    }
  }

  #tell(error: string | null): void {
    this.change({ error });
    this.#ports?.onStatus(error);
  }
}
