import '@/ui/i18n/messages/systemMessages';
import type { Translate } from '@/ui/i18n/t';
import { type ImAttachmentKind, VOICE_MAX_DURATION_SECONDS } from './attachmentPolicy';
import type { NativeImMessage } from './nativeImMessage';

const LABELS = [
  ['[图片]', 'systemMessages.image'],
  ['[语音]', 'systemMessages.voice'],
  ['[视频]', 'systemMessages.video'],
  ['[文件]', 'systemMessages.file'],
  ['[媒体消息]', 'systemMessages.media'],
  ['[红包]', 'systemMessages.redPacket'],
  ['[暂不支持的消息]', 'systemMessages.unsupported'],
] as const;

/** Whole seconds, as a voice message tells its length. */
export function voiceSeconds(duration: number | undefined): number {
  return Math.min(Math.max(Math.ceil(duration || 1), 1), VOICE_MAX_DURATION_SECONDS);
}

/** The line that stands for an attachment in lists, quotes and notifications. */
export function attachmentText(kind: ImAttachmentKind, name?: string, duration?: number): string {
  if (kind === 'image') return '[图片]';
  if (kind === 'voice') return `[语音] ${voiceSeconds(duration)}″`;
  const label = kind === 'video' ? '[视频]' : '[文件]';
  return name ? `${label} ${name}` : label;
}

/** Messages carry that line in Chinese: this is it in the reader's language. */
export function translateAttachmentText(text: string, t: Translate): string {
  const found = LABELS.find(([label]) => text.startsWith(label));
  return found ? t(found[1]) + text.slice(found[0].length) : text;
}

/** A text that somebody wrote stays as it is. */
export function shownMessageText(
  { mediaKind, text }: Pick<NativeImMessage, 'mediaKind' | 'text'>,
  t: Translate,
): string {
  return mediaKind ? translateAttachmentText(text, t) : text;
}
