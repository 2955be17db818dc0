/*
 * Works out what a message with a medium shows: its text, the address of the medium and its kind.
 * The address is found first and in the same way for all types, then the message type decides on
 * the rest. Images, voice messages, videos and files get content even when no address is known.
 */
import { attachmentText, voiceSeconds } from './attachmentText';
import { ImMessageType } from './imEnums';
import { parseNativeImMediaMetadata, readFileName } from './mediaMetadata';
import type { NativeImMessageContent } from './nativeImMessage';
import type { ImTransportMessage } from './transportMessage';

/** What images, videos, voice messages and files show; undefined for messages without a medium. */
export function mediaContent(message: ImTransportMessage): NativeImMessageContent | undefined {
  const mediaUri = mediaUriOf(message);
  switch (message.messageType) {
    case ImMessageType.IMAGE:
    case ImMessageType.GIF:
      return { text: attachmentText('image'), mediaUri, mediaKind: 'image' };
    case ImMessageType.VOICE: {
      const duration = voiceSeconds(message.duration);
      return {
        text: attachmentText('voice', '', duration),
        mediaUri,
        mediaKind: 'voice',
        duration,
      };
    }
    case ImMessageType.SIGHT: {
      const fileName = readFileName(message.name);
      const { duration } = message;
      return {
        text: attachmentText('video', fileName),
        mediaUri,
        mediaKind: 'video',
        fileName,
        duration,
      };
    }
    case ImMessageType.FILE: {
      // A video sent as a file is told by the duration in its metadata. Without one it stays a
      // file.
      const { originalName, videoDuration: duration } = parseNativeImMediaMetadata(message.extra);
      const fileName = readFileName(originalName ?? message.name);
      const mediaKind = duration === undefined ? 'file' : 'video';
      return { text: attachmentText(mediaKind, fileName), mediaUri, mediaKind, fileName, duration };
    }
    default:
      // Here the address alone decides: a message of another type counts as media only if it has
      // one.
      return mediaUri ? { text: '[媒体消息]', mediaUri, mediaKind: 'file' } : undefined;
  }
}

/** Media of the older history are gone from its service: only a copy on this device counts. */
function mediaUriOf(message: ImTransportMessage): string | undefined {
  // No falling back to the remote address here, so the result may be undefined.
  if (message.legacyMedia) return message.local;
  const stored = message.file && `im-media://${message.file}`;
  // Empty strings are passed over like missing values. The remote address wins over the local
  // copy, and the stored file is the last resort.
  return message.remote || message.local || stored || undefined;
}
