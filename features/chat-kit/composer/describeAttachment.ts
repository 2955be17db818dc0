/*
 * Turns an attachment's size, format, length and kind into what the composer can show: ready text
 * for the first three, a message key for the kind.
 */
import { type ImAttachment, MIB } from '@/im/model/attachmentPolicy';
import type { MessageKey } from '@/ui/i18n/messageKeys';

const KIB = 1024;

/** A file's size as people read it. */
export function attachmentBytes(size: number | undefined): string {
  // Zero gets the dash too, just like a size that is missing or NaN.
  if (!size || !Number.isFinite(size)) return '—';
  if (size < KIB) return `${size} B`;
  return size < MIB ? `${(size / KIB).toFixed(1)} KiB` : `${(size / MIB).toFixed(1)} MiB`;
}

/** Undefined for a type that neither the file nor its name tells. */
export function attachmentFormat({
  mimeType,
  name,
}: Pick<ImAttachment, 'mimeType' | 'name'>): string | undefined {
  return mimeType || /\.([^.]+)$/.exec(name ?? '')?.[1]?.toUpperCase();
}

/**
 * Minutes don't roll over into hours: 75 gives 1:15, and 3600 gives 60:00.
 */
export function attachmentLength(seconds: number): string {
  return `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`;
}

export function attachmentKindKey(kind: ImAttachment['kind']): MessageKey {
  if (kind === 'image') return 'social.attachmentImage';
  return kind === 'video' ? 'social.attachmentVideo' : 'social.attachmentFile';
}
