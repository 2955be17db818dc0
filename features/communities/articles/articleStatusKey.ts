import type { MessageKey } from '@/ui/i18n/messageKeys';

/** Whatever isn't out, or taken back, is a draft. */
export function articleStatusKey(status: string): MessageKey {
  const isKnown = status === 'published' || status === 'withdrawn';
  return `community.articleStatus.${isKnown ? status : 'draft'}`;
}
