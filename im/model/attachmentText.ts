import { type ImAttachmentKind, VOICE_MAX_DURATION_SECONDS } from './attachmentPolicy';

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
