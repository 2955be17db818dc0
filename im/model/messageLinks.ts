import '@/ui/i18n/messages/messageRules';
import { TELEGRAM_ORIGIN } from '@/config/deployment';
import type { ImConversationKind } from './conversationKey';
import { FIXED_ERROR_TEXTS } from './fixedErrorTexts';
import type { ImGroupRole } from './memberPermissions';

/** The host of short links to Telegram's profiles, which people write without "https://". */
const TELEGRAM_LINK_HOST = TELEGRAM_ORIGIN.replace(/^https?:\/\//, '');
const LINK_START = `(?:https?://|www\\.|${TELEGRAM_LINK_HOST.replaceAll('.', '\\.')}/)`;
const HAS_LINK = new RegExp(LINK_START, 'i');
const LINKS = new RegExp(`${LINK_START}[^\\s<，。！？；：、）】》」』]+`, 'gi');
/** Belongs to the sentence when a link ends with it. */
const SENTENCE_MARKS = '!),.:;>?]}、。》」』】！），：；？';

const MOBILE_NUMBER = /\b1[3-9]\d{9}\b/;
const CHAT_ACCOUNT = /(?:微信|wx|qq)\s*(?:[:：]\s*)?[\w-]{5}/i;
const LURES = ['跟我投资', '加我微信', '私聊我', '扫码进群'];

/** Who may send links may also mention everybody. */
export function canSendImMessageLinks(
  kind: ImConversationKind,
  isPlatformAdmin: boolean,
  role?: ImGroupRole,
): boolean {
  return isPlatformAdmin || (kind === 'group' && (role === 'owner' || role === 'admin'));
}

/** Why a text isn't sent: a message key, or a text that is shown as it stands. */
export function messagePolicyError(text: string, areLinksAllowed = false) {
  if (!areLinksAllowed && HAS_LINK.test(text)) return 'social.messageLinksRestricted';
  const isContact = MOBILE_NUMBER.test(text) || CHAT_ACCOUNT.test(text);
  if (isContact) return FIXED_ERROR_TEXTS.contactsRestricted;
  const isLure = LURES.some((lure) => text.includes(lure));
  return isLure ? FIXED_ERROR_TEXTS.lureRestricted : undefined;
}

export interface NativeImMessageToken {
  readonly kind: 'text' | 'link';
  readonly text: string;
}

/** The parts of a text, in order: together they are the text again. */
export function tokenizeNativeImMessageText(text: string): readonly NativeImMessageToken[] {
  const tokens: NativeImMessageToken[] = [];
  let end = 0;
  for (const { 0: match, index } of text.matchAll(LINKS)) {
    const link = withoutSentenceMarks(match);
    if (index > end) tokens.push({ kind: 'text', text: text.slice(end, index) });
    tokens.push({ kind: 'link', text: link });
    end = index + match.length;
    if (link !== match) tokens.push({ kind: 'text', text: match.slice(link.length) });
  }
  if (end < text.length || tokens.length === 0)
    tokens.push({ kind: 'text', text: text.slice(end) });
  return tokens;
}

function withoutSentenceMarks(link: string): string {
  let end = link.length;
  while (end > 0 && SENTENCE_MARKS.includes(link.charAt(end - 1))) end -= 1;
  return link.slice(0, end);
}
