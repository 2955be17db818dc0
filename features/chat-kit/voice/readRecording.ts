import { type ImAttachment, VOICE_MAX_DURATION_SECONDS } from '@/im/model/attachmentPolicy';
import { files } from '@/platform/files/files';

/** A finished recording as it will be sent; its length is in milliseconds. */
export async function readRecording(uri: string | null, length: number): Promise<ImAttachment> {
  if (!uri) throw new Error('Recording completed without a file');
  const size = await files.readSize(uri);
  if (!size) throw new Error('Recording file is unavailable');
  return { kind: 'voice', uri, duration: toVoiceSeconds(length), size };
}

/** As people are told it: a begun second counts, and no message is shorter than one. */
export function toVoiceSeconds(milliseconds: number): number {
  return Math.max(1, Math.min(VOICE_MAX_DURATION_SECONDS, Math.ceil(milliseconds / 1000)));
}
