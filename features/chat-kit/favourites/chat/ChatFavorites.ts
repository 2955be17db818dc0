/*
 * Keeps the favourites list of one open chat and runs what the user does with it: open, load
 * further pages, save a message, send or remove an item. `follow` has to hand over the ports
 * first, since each action but `setOpen` starts by taking a chat from them and does nothing
 * without one. The chat goes to the injected `FavoriteSource`, which does the reading and writing,
 * and answers come back as state changes. Loading has its own flags, while save, send and remove
 * share `busy`. Failures end up both in the state and in the caller's `onStatus`.
 */
import '@/ui/i18n/messages/chatErrors';
import '@/ui/i18n/messages/messagingChat';
import '@/ui/i18n/messages/messagingFavorites';
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import type { ImConversationKind } from '@/im/model/conversationKey';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';
import { showToast } from '@/ui/toast/toasts';
import { appendNew } from '../appendNew';
import {
  type FavoriteSender,
  isNativeImFavoriteUnavailableError,
} from '../sendNativeImSocialFavorite';
import type { ChatFavorite, FavoriteChat, FavoritePage, FavoriteSource } from './types';

export interface ChatFavoritesInput {
  readonly kind: ImConversationKind;
  readonly targetId: string;
  /**
   * Its own `isCurrent` must hold too before anything is sent, besides `canSend`.
   */
  readonly sender: FavoriteSender;
  readonly canRead: boolean;
  readonly canSend: boolean;
  /** On top of `canSend`. */
  readonly canSendAttachment: boolean;
  /** Films and documents, on top of both. */
  readonly canSendManagedAttachment: boolean;
  /** Shows why something didn't work; null clears it. */
  readonly onStatus: (text: string | null) => void;
}

interface Ports extends ChatFavoritesInput {
  /**
   * Passed on with the chat; `localFavorites` uses it to pick the library it works on.
   */
  readonly libraryScope: string;
  /** Still the same user in the same chat. */
  readonly isCurrent: () => boolean;
}

interface ChatFavoritesState {
  readonly open: boolean;
  readonly items: readonly ChatFavorite[];
  readonly hasMore: boolean;
  readonly loading: boolean;
  readonly loadingMore: boolean;
  /** Something is being saved, sent or deleted: one at a time. */
  readonly busy: boolean;
  readonly error: string | null;
}

const CLOSED: ChatFavoritesState = {
  open: false,
  items: [],
  hasMore: false,
  loading: false,
  loadingMore: false,
  busy: false,
  error: null,
};

/** The favourites of one user in one open chat. */
export class ChatFavorites extends StateHolder<ChatFavoritesState> {
  #ports: Ports | null = null;
  /**
   * Where the next page starts in the source's own counting. It adds up what pages took up, which
   * needn't equal the number of items shown.
   */
  #offset = 0;

  constructor(private readonly source: FavoriteSource) {
    super(CLOSED);
  }

  /**
   * Has to be called again whenever a right or callback changes: work already under way reads the
   * rights from the latest ports, not from those it began with.
   */
  follow(ports: Ports): void {
    this.#ports = ports;
  }

  /**
   * Touches the flag alone, so items and offset outlive a closed sheet. Loading is left to `show`.
   */
  readonly setOpen = (open: boolean): void => this.change({ open });

  readonly save = (message: NativeImMessage): Promise<void> =>
    this.#work('social.favoriteSaveFailed', async (chat) => {
      const { kind, targetId, mayRead, isCurrent } = chat;
      // A message of another chat is dropped silently, without an error or a toast.
      const isHere = message.conversationKind === kind && message.targetId === targetId;
      if (!isHere || !mayRead()) return;
      const result = await this.source.save(chat, message);
      // The source gives nothing when there is nothing to tell, and a user who has left the chat
      // sees no toast about it.
      if (result && isCurrent()) showToast({ message: t(result) });
    });

  readonly send = (item: ChatFavorite): Promise<void> =>
    this.#work('social.favoriteSendFailed', async (chat) => {
      // A first check before the source starts. The source gets the same live checks with the
      // chat, so it can ask again after each wait of its own.
      if (chat.maySend()) await this.source.send(chat, item);
    });

  readonly remove = (item: ChatFavorite): Promise<void> =>
    this.#work('social.favoriteDeleteFailed', async (chat) => {
      // Comes before the list changes: if it throws, the item stays visible and `#work` reports
      // the failure.
      await this.source.remove(chat, item);
      if (!chat.isCurrent()) return;
      // What follows has moved up.
      this.#offset -= 1;
      // With 20 taken up and one removed, the offset is now 19, so the next page starts at what
      // used to be place 20 and skips nothing.
      this.change({ items: this.getState().items.filter(({ id }) => id !== item.id) });
    });

  readonly show = async (): Promise<void> => {
    const chat = this.#openChat();
    if (!chat) return;
    this.change({ open: true });
    // The sheet is opened even while an earlier call still loads; that call then fills it, and no
    // second request starts.
    if (this.getState().loading) return;
    this.#tell(null);
    this.change({ loading: true });
    // Starts again from 0 and replaces both offset and items, rather than adding to them. `#load`
    // catches its own failures, so the line after it is reached either way.
    await this.#load(chat, 0, ({ items, received }) => {
      this.#offset = received;
      return items;
    });
    if (chat.isCurrent()) this.change({ loading: false });
  };

  readonly loadMore = async (): Promise<void> => {
    const chat = this.#openChat();
    const { loading, loadingMore, hasMore } = this.getState();
    // Waits for neither a first page nor another further one: two requests from the same offset
    // would bring the same page and count it twice.
    if (!chat || loading || loadingMore || !hasMore) return;
    this.change({ loadingMore: true });
    await this.#load(chat, this.#offset, ({ items, received }) => {
      // One may have been deleted meanwhile.
      this.#offset += received;
      // Reads the list once the page is here, so an item removed during the wait isn't brought
      // back from an older copy.
      return appendNew(this.getState().items, items);
    });
    if (chat.isCurrent()) this.change({ loadingMore: false });
  };

  /**
   * Fetches one page and lets `join` decide how it meets the list. `join` also moves the offset,
   * so it runs only after a successful answer for a chat that is still current; a failed page can
   * be asked for again from the same place.
   */
  async #load(
    chat: FavoriteChat,
    offset: number,
    join: (page: FavoritePage) => readonly ChatFavorite[],
  ): Promise<void> {
    try {
      const page = await this.source.list(chat, offset);
      if (!chat.isCurrent()) return;
      this.change({ items: join(page), hasMore: page.hasMore });
    } catch (error) {
      this.#report(error, 'social.favoriteLoadFailed', chat);
    }
  }

  /**
   * Runs one save, send or removal. A call that comes while another runs is dropped, not queued.
   * No wait lies between the check of `busy` and setting it, so two quick taps can't both get
   * through.
   */
  async #work(failureKey: MessageKey, work: (chat: FavoriteChat) => Promise<void>): Promise<void> {
    const chat = this.#openChat();
    if (!chat || this.getState().busy) return;
    this.change({ busy: true, error: null });
    try {
      await work(chat);
    } catch (error) {
      this.#report(error, failureKey, chat);
    } finally {
      // Done even when the chat is no longer current; otherwise `busy` would stay set and block
      // all later work of this object.
      this.change({ busy: false });
    }
  }

  /**
   * Fixes which chat the work belongs to, but leaves the rights open: `kind`, `targetId` and
   * `isCurrent` are those of this moment, while the `may…` checks look at `#ports` anew at each
   * call.
   */
  #openChat(): FavoriteChat | null {
    const ports = this.#ports;
    if (!ports?.isCurrent()) return null;
    const { kind, targetId, sender, libraryScope, isCurrent } = ports;
    const allows = (right: (latest: Ports) => boolean) =>
      isCurrent() && this.#ports !== null && right(this.#ports);
    const maySend = () => sender.isCurrent() && allows(({ canSend }) => canSend);
    return {
      kind,
      targetId,
      sender,
      libraryScope,
      isCurrent,
      mayRead: () => allows(({ canRead }) => canRead),
      maySend,
      // With `canSend` and `canSendAttachment` but without `canSendManagedAttachment`, an image
      // passes and a video or file doesn't.
      maySendFile: (file) =>
        maySend() &&
        allows(
          ({ canSendAttachment, canSendManagedAttachment }) =>
            canSendAttachment && (file === 'image' || canSendManagedAttachment),
        ),
      closeSheet: () => this.change({ open: false }),
      tell: (key) => {
        // Asks the chat the work began in, so a late message isn't shown in the next one.
        if (isCurrent()) this.#ports?.onStatus(t(key));
      },
    };
  }

  #report(error: unknown, fallbackKey: MessageKey, { isCurrent }: FavoriteChat): void {
    // The log gets the error even if the user has left; only the message on screen depends on
    // that.
    captureError(error, { operation: 'native_im_chat_favorites' });
    if (!isCurrent()) return;
    const isLost = isNativeImFavoriteUnavailableError(error);
    this.#tell(isLost ? t('social.favoriteUnavailable') : messagingErrorText(error, fallbackKey));
  }

  #tell(error: string | null): void {
    this.change({ error });
    this.#ports?.onStatus(error);
  }
}
