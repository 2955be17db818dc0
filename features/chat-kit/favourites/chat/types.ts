import type { ImConversationKind } from '@/im/model/conversationKey';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { FavoriteType } from '../favoriteDraft';
import type { NativeImLocalLibraryAttachment } from '../library/libraryRecord';
import type { FavoriteSender } from '../sendNativeImSocialFavorite';

/** One of the service's favourites, or of this phone's. */
export interface ChatFavorite {
  readonly id: string | number;
  readonly itemType: FavoriteType;
  readonly content: string;
  readonly mediaUrls: readonly string[];
  /** Of this phone's only. */
  readonly attachment?: NativeImLocalLibraryAttachment;
}

/** An open chat, as it was when some work on its favourites began. */
export interface FavoriteChat {
  readonly kind: ImConversationKind;
  readonly targetId: string;
  readonly sender: FavoriteSender;
  readonly libraryScope: string;
  readonly isCurrent: () => boolean;
  /** These tell what is allowed now, not then. */
  readonly mayRead: () => boolean;
  readonly maySend: () => boolean;
  readonly maySendFile: (kind: 'image' | 'video' | 'file') => boolean;
  readonly closeSheet: () => void;
  readonly tell: (key: MessageKey) => void;
}

export interface FavoritePage {
  readonly items: readonly ChatFavorite[];
  /** How many the page took up. */
  readonly received: number;
  readonly hasMore: boolean;
}

/** Where a chat's favourites lie. */
export interface FavoriteSource {
  readonly list: (chat: FavoriteChat, offset: number) => Promise<FavoritePage>;
  /** Gives what to tell the user; nothing once nobody waits for it any more. */
  readonly save: (chat: FavoriteChat, message: NativeImMessage) => Promise<MessageKey | undefined>;
  readonly send: (chat: FavoriteChat, item: ChatFavorite) => Promise<void>;
  readonly remove: (chat: FavoriteChat, item: ChatFavorite) => Promise<void>;
}
