/*
 * Turns a parsed social status into what the campaign card can say: the next reward, the share of
 * the way and short dates.
 */
import '@/ui/i18n/messages/socialGathering';
import type { Translate } from '@/ui/i18n/t';
import { type ImSocialStatus, permanentInvitationFrames } from '../socialStatus';

/** As many valid invitations as the dearest frame takes. */
const GOAL = 50;

/**
 * Takes the first locked frame, so it relies on the nearest one coming first. With 3 valid
 * invitations and a next frame at 5, count is 2.
 */
export function nextRewardLabel(status: ImSocialStatus, t: Translate): string {
  const next = permanentInvitationFrames(status).find(({ unlocked }) => !unlocked);
  if (!next) return t('social.gatheringAllUnlocked');
  const count = next.requiredInviteCount - status.validInviteCount;
  return t('social.gatheringNextReward', { count, name: next.name });
}

/** From 0 to 1. */
export function progressOf({ validInviteCount }: ImSocialStatus): number {
  // 20 invitations give 0.4; 60 would give 1.2 and are held at 1.
  return Math.min(validInviteCount / GOAL, 1);
}

/**
 * No time zone is passed, so the day is that of the device.
 */
export function formatCampaignDate(time: string, language: string): string {
  return new Date(time).toLocaleDateString(language, { month: '2-digit', day: '2-digit' });
}
