import '@/ui/i18n/messages/socialHub';
import type { Translate } from '@/ui/i18n/t';
import { type ImSocialStatus, permanentInvitationFrames } from './socialStatus';

/** Which of the frames that invitations earn the user has. */
export function summarizeFrames(status: ImSocialStatus, t: Translate): string {
  return permanentInvitationFrames(status)
    .map(({ unlocked, requiredInviteCount: count }) =>
      unlocked ? `${count} · ${t('social.frameUnlocked')}` : t('social.frameLocked', { count }),
    )
    .join(' · ');
}
