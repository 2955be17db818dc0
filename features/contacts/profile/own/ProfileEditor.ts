/*
 * Holds the unsaved changes to a user's own profile and runs the steps that prepare and save them.
 * A picked picture is prepared, put into the state as a draft and sent only when saveAvatar is
 * called, while a nickname goes straight to the save. Both saves share one private method, which
 * turns failures into an error text and a false result. The page must call open before a picture
 * is picked, because a picture that is ready while the editor is closed is thrown away.
 */
import '@/ui/i18n/messages/profileEditing';
import '@/ui/i18n/messages/profilePictures';
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import type { NativeImOperations, NativeImProfileChange } from '@/im/session/nativeImOperations';
import { media } from '@/platform/media/media';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';
import { discardPicture } from '../../../messaging-kit/fitPicture';
import {
  ImProfileAvatarPreparationError,
  type PreparedAvatar,
  prepareImProfileAvatar,
} from '../../../messaging-kit/prepareImProfileAvatar';

interface ProfileEditorState {
  readonly isNaming: boolean;
  /** Chosen, but not saved. */
  readonly avatar: PreparedAvatar | null;
  readonly isPicking: boolean;
  readonly isSaving: boolean;
  readonly error: string | null;
}

/** What one user changes about themselves: picking, naming and saving never overlap. */
export class ProfileEditor extends StateHolder<ProfileEditorState> {
  readonly #update: NativeImOperations['updateProfile'];
  /**
   * Kept outside the state because nothing drawn depends on it; only #propose reads it.
   */
  #isOpen = false;

  constructor(update: NativeImOperations['updateProfile']) {
    super({ isNaming: false, avatar: null, isPicking: false, isSaving: false, error: null });
    this.#update = update;
  }

  /** Until the page calls what this gives, a picture that is chosen has a place. */
  readonly open = (): (() => void) => {
    this.#isOpen = true;
    return () => {
      this.#isOpen = false;
    };
  };

  readonly startNaming = (): void => this.change({ isNaming: true, error: null });
  readonly endNaming = (): void => this.change({ isNaming: false, error: null });
  readonly saveNickname = (nickname: string): Promise<boolean> => this.#save({ nickname });

  readonly pickAvatar = async (): Promise<void> => {
    const { isNaming, isPicking, isSaving } = this.getState();
    // The flag set on the next line makes a second tap return here while the picker is still open.
    if (isNaming || isPicking || isSaving) return;
    this.change({ isPicking: true });
    try {
      const picture = await media.pickSquareImage();
      // Without a picture nothing changes: an avatar chosen earlier stays, and so does an error
      // shown earlier.
      if (picture) await this.#propose(await prepareImProfileAvatar(picture));
    } catch (error) {
      captureError(error, { operation: 'native_im_profile_avatar_prepare' });
      this.change({ error: t(pictureErrorKey(error)) });
    } finally {
      this.change({ isPicking: false });
    }
  };

  readonly dropAvatar = async (): Promise<void> => {
    const { avatar } = this.getState();
    // The state lets go of the picture before it is discarded, so nothing is told to draw it while
    // it goes. A second call finds null and discards nothing.
    this.change({ avatar: null });
    if (avatar) await discardPicture(avatar.uri);
  };

  readonly saveAvatar = async (): Promise<void> => {
    const { avatar, isSaving } = this.getState();
    // A failed save keeps the avatar, so that the user can try again without picking anew.
    if (avatar && !isSaving && (await this.#save({ avatar }))) await this.dropAvatar();
  };

  /** The wallet may have been changed while the picture was being chosen. */
  async #propose(avatar: PreparedAvatar): Promise<void> {
    if (!this.#isOpen) return discardPicture(avatar.uri);
    // An earlier choice has to be discarded here, since overwriting it in the state would lose the
    // only reference to its uri.
    await this.dropAvatar();
    this.change({ avatar, error: null });
  }

  /**
   * Never rejects because of a failed update: a refusal and an exception both give false and leave
   * an error text, so callers need only look at the result.
   */
  async #save(change: NativeImProfileChange): Promise<boolean> {
    this.change({ isSaving: true, error: null });
    try {
      const isSaved = await this.#update(change);
      if (!isSaved) this.change({ error: t('imProfile.saveFailed') });
      return isSaved;
    } catch (error) {
      captureError(error, { operation: 'native_im_profile_save' });
      this.change({ error: messagingErrorText(error, 'imProfile.saveFailed') });
      return false;
    } finally {
      this.change({ isSaving: false });
    }
  }
}

/**
 * Only the preparation error with the code 'too-large' has its own text; whatever else goes wrong
 * while picking or preparing counts as an invalid picture.
 */
function pictureErrorKey(error: unknown): MessageKey {
  const isLarge = error instanceof ImProfileAvatarPreparationError && error.code === 'too-large';
  return isLarge ? 'imProfile.avatarTooLarge' : 'imProfile.avatarInvalid';
}
