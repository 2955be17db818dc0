import { AppBusinessError } from '@/api/http/errors';
import { MARUDO_COMMUNITY_GROUP_IDS, MARUDO_ENGLISH_COMMUNITY_GROUP_ID } from '@/config/messaging';
import { parseUrl } from '@/config/parseUrl';

const ENGLISH_REQUIRED = 'social.messageEnglishRequired';
/** What the service answers to a message that has to be in English. */
const ENGLISH_REQUIRED_CODE = 40_009;
const EVERYONE_TOKENS = ['@所有人', '@全体成员'];
const HAN = /\p{Script=Han}/u;
const BOUNDARY = /^[\s\p{P}]$/u;
const WEB_ADDRESS = /https?:\/\/[^\s"'<>]+/g;

/** A mention in a draft: where it stands, in UTF-16 units, and whom it means. */
export interface DraftMention {
  readonly userId?: string;
  readonly all?: boolean;
  /** Its text, which begins with "@". */
  readonly token: string;
  readonly start: number;
  readonly end: number;
}

export interface ImSendPolicyInput {
  readonly conversationType: 'PERSON' | 'GROUP' | 'CHANNEL' | 'THREAD';
  readonly targetId: string;
  /** The group that a channel or thread belongs to. */
  readonly parentGroupId?: string;
  readonly text: string;
  readonly mentions?: readonly DraftMention[];
}

export function isMarudoOfficialCommunityGroup(groupId: string): boolean {
  return Object.values(MARUDO_COMMUNITY_GROUP_IDS).includes(groupId);
}

/** The service refuses Chinese in the English community: found here, the draft stays with the user. */
export function localImMessageSendPolicyErrorKey(
  input: ImSendPolicyInput,
): typeof ENGLISH_REQUIRED | null {
  if (governingGroupId(input) !== MARUDO_ENGLISH_COMMUNITY_GROUP_ID) return null;
  const own = withoutAllowedUrls(withoutSelectedMentions(input.text, input.mentions ?? []));
  // Circled and squared characters become plain ones.
  return HAN.test(own.normalize('NFKC')) ? ENGLISH_REQUIRED : null;
}

export function imMessageSendPolicyErrorKey(error: unknown): typeof ENGLISH_REQUIRED | null {
  const isRefusal = error instanceof AppBusinessError && error.code === ENGLISH_REQUIRED_CODE;
  return isRefusal ? ENGLISH_REQUIRED : null;
}

function governingGroupId(input: ImSendPolicyInput): string | undefined {
  if (input.conversationType === 'PERSON') return undefined;
  return input.conversationType === 'GROUP' ? input.targetId : input.parentGroupId;
}

/** Members may have Chinese names. */
function withoutSelectedMentions(text: string, mentions: readonly DraftMention[]): string {
  return mentions
    .filter((mention) => isSelected(mention, text))
    .sort((one, other) => other.start - one.start)
    .reduce((rest, { start, end }) => `${rest.slice(0, start)} ${rest.slice(end)}`, text);
}

/** Whether the mention was picked, and still stands in the text as it was. */
function isSelected({ userId, all, token, start, end }: DraftMention, text: string): boolean {
  return (
    (Boolean(userId) || (all === true && EVERYONE_TOKENS.includes(token))) &&
    Number.isInteger(start) &&
    Number.isInteger(end) &&
    start >= 0 &&
    start < end &&
    end <= text.length &&
    token.startsWith('@') &&
    text.slice(start, end) === token &&
    (start === 0 || BOUNDARY.test(text.charAt(start - 1))) &&
    (end === text.length || BOUNDARY.test(text.charAt(end)))
  );
}

function withoutAllowedUrls(text: string): string {
  return text.replace(WEB_ADDRESS, (address) => (isAllowedUrl(address) ? ' ' : address));
}

/** A host in Chinese is judged like other text, and so is an address that hides a name before its host. */
function isAllowedUrl(address: string): boolean {
  const [, authority = ''] = /^https?:\/\/([^/?#]*)/.exec(address) ?? [];
  if (authority === '' || Array.from(authority).some((character) => character > '\u007f')) {
    return false;
  }
  const url = parseUrl(address);
  return url !== null && url.hostname !== '' && url.username === '' && url.password === '';
}
