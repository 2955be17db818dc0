import type { ImAttachmentKind } from '@/im/model/attachmentPolicy';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { useChatMediaVariants } from './useChatMediaVariants';

/** Where a message's medium lies: at the media service if it has an id there, else at its own address. */
export function useMessageMediaSources(message: NativeImMessage, kind: ImAttachmentKind) {
  const { mediaFileId, messageUId, mediaUri, historySource } = message;
  const fileId = historySource === 'rongcloud' ? undefined : mediaFileId;
  const isSeenAtOnce = kind === 'video' || (kind === 'image' && !message.mediaLocalUri);
  const { media, error, resolve } = useChatMediaVariants(fileId, messageUId, isSeenAtOnce);

  const resolveOriginal = async (force = false) =>
    mediaFileId ? (await resolve(force))?.variants.original.url : mediaUri;
  const resolvePreview = async (force = false) => {
    // After a failure the service is left alone for a while, but not by whoever opens the picture.
    const found = (await resolve(force)) ?? (force ? undefined : await resolve(true));
    const { screen, thumbnail, original } = found?.variants ?? {};
    return (screen ?? thumbnail ?? original)?.url;
  };
  const resolveSources = async () => {
    const variants = (await resolve())?.variants;
    return { preview: variants?.preview?.url, original: variants?.original.url };
  };
  return {
    variants: media?.variants,
    hasFailed: error,
    resolveOriginal,
    ...(mediaFileId && {
      resolvePreview,
      resolveSources,
      refresh: async () => (await resolve(true)) !== undefined,
    }),
  };
}
