import type { MessageKey } from '@/ui/i18n/messageKeys';

/** When a message was sent, for who asks. */
export interface ExactTime {
  /** Empty while it isn't shown. */
  readonly text: string;
  /** Left out for a message without a time. */
  readonly onToggle?: () => void;
}

export function exactTimeHint({ text, onToggle }: ExactTime): MessageKey | undefined {
  if (!onToggle) return undefined;
  return text ? 'social.messageTimeHideHint' : 'social.messageTimeShowHint';
}
