import { MARUDO_ENGLISH_COMMUNITY_GROUP_ID } from '@/config/messaging';
import { ApiRefusal, invalidRequest } from '../../wallet-core/envelope';
import type { Draft } from './ChatLog';
import type { ChatSide } from './ChatSide';

const MOST_BYTES = 65_536;
const ENGLISH_REQUIRED = 40009;
/** The service's own words: phones obey them, or show them without a sender. */
export const SERVICE_TYPES: ReadonlySet<string> = new Set(['RC:GrpNtf', 'RC:RcCmd', 'RC:InfoNtf']);
/** Mentions of everybody may stay as they are. */
const EVERYBODY = /@(?:所有人|全体成员)/g;

/** What nobody may send, wherever they may write. */
export function refuseContent({ log }: ChatSide, { objectName, content }: Draft): void {
  if (SERVICE_TYPES.has(objectName)) throw invalidRequest('Only the service may say that');
  if (Buffer.byteLength(JSON.stringify(content)) > MOST_BYTES) {
    throw invalidRequest('The message is too long');
  }
  const text = String(content.content ?? '').replace(EVERYBODY, '');
  if (log.id === MARUDO_ENGLISH_COMMUNITY_GROUP_ID && /\p{Script=Han}/u.test(text)) {
    throw new ApiRefusal(400, ENGLISH_REQUIRED, 'English only');
  }
}
