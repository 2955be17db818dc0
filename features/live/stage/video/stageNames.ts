/*
 * Makes the texts that name somebody on stage, for the eye and for a screen reader.
 */
import { personName } from '@/im/model/personName';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { Translate } from '@/ui/i18n/t';
import type { LiveMicState } from '../seatState';
import type { StageMember } from './arrangeVideoStage';

export function stageName(t: Translate, member: StageMember, hostName: string | undefined): string {
  const { isHost, seat, userId } = member;
  // The host's seat isn't asked, even if it has a profile; an empty name gives way to the role.
  if (isHost) return hostName || t('social.liveHostRole');
  // Without a name, the last six characters of the id stand in.
  return personName(seat?.profile) || userId.slice(-6);
}

/** What a screen reader says of somebody on stage: each part that there is. */
export function joinStageLabel(
  t: Translate,
  parts: readonly (string | undefined)[],
  { isOwn, mic }: { readonly isOwn: boolean; readonly mic: LiveMicState | undefined },
  hint?: string,
): string {
  const ownKey: MessageKey | undefined = isOwn ? 'social.liveSeatSelf' : undefined;
  // Empty and missing parts drop out before joining, so no separator stands alone.
  return [...parts, ownKey && t(ownKey), hint, mic && t(mic)].filter(Boolean).join(' · ');
}
