/*
 * Uploads an attachment and gives back the message fields that point to the stored copy. A table
 * supplies the message type and media kind for each kind of attachment, plus a name and MIME type
 * for when the attachment has none. A deployment switch then picks one of two upload routes. One
 * route yields `remote`, the other `file` and `mediaId`, so a result carries one set or the other.
 */
import { isProductionSelfHostedDeployment } from '@/config/deploymentSwitches';
import type { ImAttachment, ImAttachmentKind } from '@/im/model/attachmentPolicy';
import { ImMessageType } from '@/im/model/imEnums';
import type { ImTransportMessage } from '@/im/model/transportMessage';
import { contentFields } from '@/im/model/wireMapping';
import { uploadTransportMedia } from '@/im/requests/transportRequests';
import type { ChatMediaKind } from './media/chatMedia';
import { uploadChatMedia } from './mediaUpload';

/** What a message says of its attachment. */
export type ImAttachmentFields = Pick<
  ImTransportMessage,
  'messageType' | 'remote' | 'file' | 'mediaId' | 'local' | 'name' | 'duration' | 'size'
>;

interface AttachmentRules {
  readonly name: string;
  readonly mimeType: string;
  readonly mediaKind: ChatMediaKind;
  readonly messageType: ImMessageType;
}

/**
 * Typed over the whole union of kinds: a new kind doesn't compile until it has a row here.
 */
const RULES: Readonly<Record<ImAttachmentKind, AttachmentRules>> = {
  image: {
    name: 'image.jpg',
    mimeType: 'image/jpeg',
    mediaKind: 'image',
    messageType: ImMessageType.IMAGE,
  },
  video: {
    name: 'video.mp4',
    mimeType: 'video/mp4',
    mediaKind: 'video',
    messageType: ImMessageType.SIGHT,
  },
  voice: {
    name: 'voice.m4a',
    mimeType: 'audio/mp4',
    mediaKind: 'audio',
    messageType: ImMessageType.VOICE,
  },
  file: {
    name: 'file.bin',
    mimeType: 'application/octet-stream',
    mediaKind: 'file',
    messageType: ImMessageType.FILE,
  },
};

/** Uploads an attachment; the message that shows it can be sent then. */
export async function prepareTransportAttachment(
  attachment: ImAttachment,
  signal?: AbortSignal,
): Promise<ImAttachmentFields> {
  const { uri, duration } = attachment;
  const { mediaKind, messageType, ...rules } = RULES[attachment.kind];
  // `||` replaces an empty name as well as a missing one: a voice attachment named '' goes up as
  // voice.m4a.
  const name = attachment.name || rules.name;
  const mimeType = attachment.mimeType || rules.mimeType;
  const common = { messageType, local: uri, duration };
  if (!isProductionSelfHostedDeployment()) {
    const { url, ...answer } = await uploadTransportMedia(uri, name, mimeType, signal);
    // `contentFields` reads the address as `remote`, hence the renaming of `url`. Name and size
    // are those of the upload's answer, not of the local file.
    const { remote, name: storedName, size } = contentFields({ ...answer, remote: url });
    // Without this, a message could go out with nothing for others to load.
    if (!remote) throw new Error('MEDIA_FILE_INVALID');
    return { ...common, remote, name: storedName, size };
  }
  const file = { uri, kind: mediaKind, name, mimeType, duration };
  const media = await uploadChatMedia(file, signal);
  const { mediaId, sizeBytes: size } = media;
  return { ...common, file: media.file, mediaId, name: media.name, size };
}
