import { getImPublicUid } from '@/im/model/imQrCode';
import type { ImRecord } from '@/im/requests/answers';
import { recordText } from '../../messaging-kit/recordText';

const NAME_FIELDS = ['groupNickname', 'nickname', 'displayName', 'name'] as const;
/** What the service calls those who have chosen no name. */
const PLACEHOLDER = /^(?:Zanthorel #\d+|u[0-9a-f]{32}|native.*)$/is;
const SOCIAL_UID = /^ZT\d{8}$/;
const MAX_NAME = 32;

/** By what people would know somebody who joined; either may be missing. */
export function joinNoticeIdentity(profile: ImRecord | undefined) {
  const socialUid = recordText(profile, 'socialUid');
  const publicUid = getImPublicUid(profile);
  return {
    name: NAME_FIELDS.map((field) => recordText(profile, field)).find(isName),
    uid: publicUid || (SOCIAL_UID.test(socialUid) ? socialUid : undefined),
  };
}

function isName(text: string): boolean {
  return (
    text !== '' && !PLACEHOLDER.test(text) && [...text].length <= MAX_NAME && !/[\r\n\t]/.test(text)
  );
}
