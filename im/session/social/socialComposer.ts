/*
 * Holds the text, mentions and uploaded files of a post that is being written, and publishes them.
 * Picking and publishing both go through `run`, which sets `busy` for their duration, so neither
 * can start while the other is under way. Uploads finish before a file enters the state, and
 * `send` therefore only passes on addresses. After each wait `isCurrent` is asked again, so an
 * answer that comes after the session has ended changes nothing.
 */
import '@/ui/i18n/messages/chatErrors';
import '@/ui/i18n/messages/messagingEntry';
import '@/ui/i18n/messages/socialFeed';
import { createStore } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import { toggleMention } from '@/im/model/social/mentionTarget';
import { type ImSocialPost, parseImSocialPost } from '@/im/model/social/socialPost';
import { isFilledText } from '@/im/requests/answers';
import { createImSocialPost, uploadImSocialMedia } from '@/im/requests/socialFeed';
import { clock } from '@/platform/clock/clock';
import { files } from '@/platform/files/files';
import { media } from '@/platform/media/media';
import type { PickedMedia } from '@/platform/media/types';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';

interface SocialMediaItem {
  readonly id: string;
  /** The picked file. */
  readonly localUri: string;
  /**
   * The address the service gave for the upload; this is what goes into the post.
   */
  readonly url: string;
  readonly mediaType: 'image' | 'video';
}

interface SocialComposerState {
  readonly text: string;
  readonly media: readonly SocialMediaItem[];
  readonly mentioned: readonly string[];
  /** Files are being picked or sent, or the post is. */
  readonly busy: boolean;
}

export interface SocialComposerPorts {
  readonly isCurrent: () => boolean;
  readonly onPublished: (post: ImSocialPost) => void;
  readonly onError: (text: string) => void;
}

export const MAX_SOCIAL_MEDIA = 9;
/**
 * This is 25 × 1024 × 1024 bytes. A file of exactly this size is still accepted.
 */
const MAX_BYTES = 26_214_400;

/** A new post. Its files go up as soon as they are picked. */
export function createSocialComposer({ isCurrent, onPublished, onError }: SocialComposerPorts) {
  const store = createStore<SocialComposerState>(() => ({
    text: '',
    media: [],
    mentioned: [],
    busy: false,
  }));
  const { getState } = store;

  const change = (changes: Partial<SocialComposerState>) => {
    if (isCurrent()) store.setState(changes);
  };
  // Sets `busy` before the first wait, so a second press in the same moment is already refused. A
  // failure is reported and not thrown on, and `busy` ends either way, which leaves the draft
  // ready for another try.
  async function run(
    act: () => Promise<void>,
    operation: string,
    failureKey: MessageKey,
  ): Promise<void> {
    change({ busy: true });
    try {
      await act();
    } catch (error) {
      if (isCurrent()) {
        captureError(error, { operation });
        onError(t(failureKey));
      }
    }
    change({ busy: false });
  }

  async function pickAndUpload(): Promise<void> {
    // With 7 files held, the picker is asked for at most 2.
    const picked = await media.pickMedia('post', MAX_SOCIAL_MEDIA - getState().media.length);
    if (picked.length === 0 || !isCurrent()) return;
    const sizes = await Promise.all(picked.map(({ uri }) => files.readSize(uri)));
    if (!isCurrent()) return;
    // Checked before the first upload, so one file that is too large stops the whole pick. A file
    // whose size is unknown (null) passes.
    if (sizes.some((size) => size !== null && size > MAX_BYTES)) {
      return onError(t('social.mediaTooLarge'));
    }
    // The results keep the order of the pick, whichever upload ends first. One failure rejects
    // them all, and nothing of the pick is added.
    const items = await Promise.all(picked.map(upload));
    // Cut once more, in case the picker returned more files than it was asked for.
    change({ media: [...getState().media, ...items].slice(0, MAX_SOCIAL_MEDIA) });
  }

  async function send(): Promise<void> {
    const { text, mentioned, media: items } = getState();
    const urls = items.map(({ url }) => url);
    const post = parseImSocialPost(await createImSocialPost(text, mentioned, urls));
    if (!post) throw new TypeError('Invalid social post');
    if (!isCurrent()) return;
    // Comes before the draft is emptied, and is reached only with a post that could be read. After
    // a failure, text and files are still there.
    onPublished(post);
    change({ text: '', media: [], mentioned: [] });
  }

  return {
    subscribe: store.subscribe,
    getSnapshot: getState,
    write: (text: string) => change({ text }),
    toggleMention: (socialUid: string) =>
      change({ mentioned: toggleMention(getState().mentioned, socialUid) }),
    removeMedia: (id: string) => {
      const { busy, media: items } = getState();
      // During publishing the addresses have already been taken from the state, so a removal then
      // would not reach the post.
      if (!busy) change({ media: items.filter((item) => item.id !== id) });
    },
    pickMedia: async () => {
      const { busy, media: items } = getState();
      if (!isCurrent() || busy || items.length >= MAX_SOCIAL_MEDIA) return;
      await run(pickAndUpload, 'native_im_social_media_picker', 'social.mediaUploadFailed');
    },
    publish: async () => {
      // A post needs text other than spaces, or at least one file.
      if (!isCurrent() || getState().busy || !isSocialPostFilled(getState())) return;
      await run(send, 'native_im_publish_social_post', 'social.unableToLoad');
    },
  };
}

export function isSocialPostFilled({
  text,
  media: items,
}: Pick<SocialComposerState, 'text' | 'media'>): boolean {
  return text.trim() !== '' || items.length > 0;
}

async function upload({ uri, mimeType, duration }: PickedMedia, index: number) {
  // Without a type from the picker, a duration decides: 12 gives `video/mp4`, while 0 or none
  // gives `image/jpeg`.
  const type = mimeType ?? (duration ? 'video/mp4' : 'image/jpeg');
  const { url, mediaType } = await uploadImSocialMedia(uri, type);
  if (!isFilledText(url)) throw new TypeError('Invalid social media upload');
  // The service's own answer goes first, and the type that was sent stands in when there is none.
  // Both `video` and `video/mp4` count as video.
  const isVideo = String(mediaType ?? type).includes('video');
  // Files of one pick can get the same time, so the index keeps their ids apart.
  const item: SocialMediaItem = {
    id: `${clock.now()}-${index}`,
    localUri: uri,
    url,
    mediaType: isVideo ? 'video' : 'image',
  };
  return item;
}
