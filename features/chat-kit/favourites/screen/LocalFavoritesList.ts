/*
 * Keeps the state of the favourites stored on the phone for one scope: the entries, the signs of
 * waiting, the last failure and the picture on show. Opening and deleting share one guard, which
 * lets a single action run at a time and reports its failure under a message of its own. Opening
 * reads the entry again from the library by id and doesn't rely on the one held in the list.
 */
import '@/ui/i18n/messages/messagingFavorites';
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { openLocalMedia } from '../../media/openLocalMedia';
import type { NativeImLocalLibraryItem } from '../library/libraryRecord';
import {
  listNativeImLocalLibrary,
  readNativeImLocalLibraryItem,
  removeNativeImLocalLibrary,
} from '../library/localLibrary';

interface LocalFavoritesState {
  readonly items: readonly NativeImLocalLibraryItem[];
  readonly loading: boolean;
  readonly refreshing: boolean;
  /** Being opened or deleted: one at a time. */
  readonly busyId: number | null;
  /** Why something didn't work. */
  readonly failure: MessageKey | null;
  /** The file of the picture that is shown. */
  readonly preview: string | null;
}

/** What one user has kept on this phone. */
export class LocalFavoritesList extends StateHolder<LocalFavoritesState> {
  constructor(
    private readonly scope: string,
    private readonly isCurrent: () => boolean,
  ) {
    super({
      items: [],
      loading: true,
      refreshing: false,
      busyId: null,
      failure: null,
      preview: null,
    });
  }

  /**
   * A failed load leaves the entries that were already shown and adds only the failure.
   */
  readonly load = async (isPulled = false): Promise<void> => {
    if (!this.isCurrent()) return;
    this.change({ failure: null, ...(isPulled ? { refreshing: true } : { loading: true }) });
    try {
      const items = await listNativeImLocalLibrary(this.scope, 'favorites', this.isCurrent);
      if (this.isCurrent()) this.change({ items });
    } catch (error) {
      // The error is logged even if the user has left meanwhile; only the message on the screen
      // depends on isCurrent.
      captureError(error, { operation: 'native_im_local_favorites_list' });
      if (this.isCurrent()) this.change({ failure: 'social.localLibraryUnavailable' });
    }
    if (this.isCurrent()) this.change({ loading: false, refreshing: false });
  };

  readonly open = ({ id }: NativeImLocalLibraryItem): Promise<void> =>
    this.#work(id, 'native_im_local_favorites_preview', 'social.favoriteUnavailable', async () => {
      const { attachment } = await this.#read(id);
      if (!attachment || !this.isCurrent()) return;
      const { kind, uri, mimeType } = attachment;
      // A picture is shown within the screen by way of the state, while other files go to
      // openLocalMedia, with a general type if none was kept.
      if (kind === 'image') this.change({ preview: uri });
      else await openLocalMedia(uri, mimeType || 'application/octet-stream', this.isCurrent);
    });

  readonly remove = ({ id, attachment }: NativeImLocalLibraryItem): Promise<void> =>
    this.#work(id, 'native_im_local_favorites_remove', 'social.favoriteDeleteFailed', async () => {
      await removeNativeImLocalLibrary(this.scope, 'favorites', id, this.isCurrent);
      if (!this.isCurrent()) return;
      const { items, preview } = this.getState();
      // The entry leaves the list only after the library has removed it, so a failed delete keeps
      // it on the screen.
      this.change({ items: items.filter((item) => item.id !== id) });
      // Closes the picture on show if it belonged to the deleted entry, whose file must not be
      // shown any longer.
      if (preview && preview === attachment?.uri) this.closePreview();
    });

  readonly closePreview = (): void => this.change({ preview: null });

  /** Where the player finds a film. */
  readonly findFilm = async ({ id }: NativeImLocalLibraryItem) => {
    // This read goes around #work, so a player can ask while another entry is busy, and an error
    // reaches the player instead of the failure message.
    const uri = (await this.#read(id)).attachment?.uri;
    // There is a single kept file, so it serves as both preview and original.
    return { preview: uri, original: uri };
  };

  #read(id: number): Promise<NativeImLocalLibraryItem> {
    return readNativeImLocalLibraryItem(this.scope, 'favorites', id, this.isCurrent);
  }

  async #work(
    busyId: number,
    operation: string,
    failure: MessageKey,
    work: () => Promise<void>,
  ): Promise<void> {
    // busyId is itself the lock: it is set before the first wait, and a second action is dropped,
    // not queued.
    if (this.getState().busyId !== null || !this.isCurrent()) return;
    this.change({ busyId, failure: null });
    try {
      await work();
    } catch (error) {
      captureError(error, { operation });
      if (this.isCurrent()) this.change({ failure });
    }
    // Runs without asking isCurrent, so the lock is opened in every case, after a failure too.
    this.change({ busyId: null });
  }
}
