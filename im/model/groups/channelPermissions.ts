import { isRecord } from '@/api/isRecord';
import { clock } from '@/platform/clock/clock';
import { isOneOf } from '../fieldChecks';
import { isGroupTitleId } from './groupTitles';

/** What somebody may manage in one topic of a group. */
export interface ChannelPermissions {
  /** Other people's messages. */
  readonly manageContent: boolean;
  readonly editProfile: boolean;
  /** Who may read and write there. */
  readonly editAccess: boolean;
  readonly manageModerators: boolean;
  /** Archive, reopen, delete and restore it. */
  readonly manageLifecycle: boolean;
}

export interface ChannelAudience {
  readonly mode: 'members' | 'moderators' | 'titles';
  /** Of the titles that let in; empty in the other modes. */
  readonly titleIds: readonly string[];
}

/** Whoever may post may read, too. */
export interface ChannelAccessPolicy {
  readonly read: ChannelAudience;
  readonly post: ChannelAudience;
}

interface RevokeQuestion {
  readonly canPost: boolean;
  readonly removed: boolean;
  readonly canManageContent: boolean;
  readonly own: boolean;
  /** In milliseconds, or a date text. */
  readonly sentAt: number | string;
  readonly now?: number;
}

export const deniedChannelPermissions: ChannelPermissions = Object.freeze({
  manageContent: false,
  editProfile: false,
  editAccess: false,
  manageModerators: false,
  manageLifecycle: false,
});
/** Of whoever creates one. */
export const allChannelPermissions: ChannelPermissions = Object.freeze({
  manageContent: true,
  editProfile: true,
  editAccess: true,
  manageModerators: true,
  manageLifecycle: true,
});
const PERMISSIONS = Object.keys(deniedChannelPermissions);

/** What a moderator can be allowed. */
export const channelDelegateCapabilities = ['content', 'profile', 'access'] as const;
export type ChannelDelegateCapability = (typeof channelDelegateCapabilities)[number];

/** In the order in which they are offered. */
export const CHANNEL_TEMPLATES = ['discussion', 'announcement', 'staff', 'identity'] as const;
export type ChannelTemplate = (typeof CHANNEL_TEMPLATES)[number];

export const CHANNEL_MODERATOR_LIMIT = 5;
export const CHANNEL_OWN_REVOKE_WINDOW_MS = 3_600_000;
export const MAX_CHANNEL_TITLE_CONDITIONS = 8;

/** More than can be set now: older topics keep theirs. */
const MAX_MODERATORS = 30;
const AUDIENCE_MODES = ['members', 'moderators', 'titles'] as const;
const TEMPLATE_MODES = {
  discussion: ['members', 'members'],
  announcement: ['members', 'moderators'],
  staff: ['moderators', 'moderators'],
  identity: ['titles', 'titles'],
} as const;

export function isChannelPermissions(value: unknown): value is ChannelPermissions {
  return isRecord(value) && PERMISSIONS.every((name) => typeof value[name] === 'boolean');
}

export function isChannelDelegateCapabilities(
  value: unknown,
): value is readonly ChannelDelegateCapability[] {
  return (
    Array.isArray(value) &&
    value.length > 0 &&
    new Set(value).size === value.length &&
    value.every((entry) => isOneOf(entry, channelDelegateCapabilities))
  );
}

export function canRevokeChannelMessage(question: RevokeQuestion): boolean {
  const { canPost, removed, canManageContent, own, sentAt, now = clock.now() } = question;
  if (!canPost || removed) return false;
  if (canManageContent) return true;
  const time = typeof sentAt === 'number' ? sentAt : Date.parse(sentAt);
  return own && Number.isFinite(time) && now - time <= CHANNEL_OWN_REVOKE_WINDOW_MS;
}

/** The limit that a stored draft of a topic holds, as earlier versions of the app wrote it, too. */
export function recoverChannelModeratorLimit(draft: unknown): number | undefined {
  if (!isRecord(draft)) return undefined;
  const ofProfile = isRecord(draft.profile) ? draft.profile.moderatorLimit : undefined;
  if (ofProfile !== undefined && !isModeratorLimit(ofProfile)) return undefined;
  if (draft.governance === undefined) return ofProfile ?? MAX_MODERATORS;
  const limit = isRecord(draft.governance) ? draft.governance.moderatorLimit : undefined;
  return isModeratorLimit(limit) ? limit : undefined;
}

export function isModeratorLimit(value: unknown): value is number {
  return Number.isSafeInteger(value) && Number(value) >= 1 && Number(value) <= MAX_MODERATORS;
}

export function isChannelTemplate(value: unknown): value is ChannelTemplate {
  return isOneOf(value, CHANNEL_TEMPLATES);
}

export function isChannelAudience(value: unknown): value is ChannelAudience {
  if (!isRecord(value) || !isOneOf(value.mode, AUDIENCE_MODES)) return false;
  const { mode, titleIds } = value;
  return (
    Array.isArray(titleIds) &&
    titleIds.length <= MAX_CHANNEL_TITLE_CONDITIONS &&
    titleIds.every(isGroupTitleId) &&
    new Set(titleIds).size === titleIds.length &&
    (mode === 'titles') === titleIds.length > 0
  );
}

/** Whether all who may post may read. */
export function isChannelPostSubset(read: ChannelAudience, post: ChannelAudience): boolean {
  if (read.mode === 'members' || post.mode === 'moderators') return true;
  return (
    read.mode === 'titles' &&
    post.mode === 'titles' &&
    post.titleIds.every((titleId) => read.titleIds.includes(titleId))
  );
}

export function isChannelAccessPolicy(value: unknown): value is ChannelAccessPolicy {
  return (
    isRecord(value) &&
    isChannelAudience(value.read) &&
    isChannelAudience(value.post) &&
    isChannelPostSubset(value.read, value.post)
  );
}

/** That of "identity" holds once its titles are chosen. */
export function channelTemplateDefaults(template: ChannelTemplate): ChannelAccessPolicy;
export function channelTemplateDefaults(template: unknown): ChannelAccessPolicy | undefined;
export function channelTemplateDefaults(template: unknown): ChannelAccessPolicy | undefined {
  if (!isChannelTemplate(template)) return undefined;
  const [read, post] = TEMPLATE_MODES[template];
  return { read: { mode: read, titleIds: [] }, post: { mode: post, titleIds: [] } };
}

/** Whether the group still has all titles that let in. */
export function channelPolicyReferencesCatalog(
  policy: unknown,
  titleIds: readonly string[],
): boolean {
  return (
    isChannelAccessPolicy(policy) &&
    [...policy.read.titleIds, ...policy.post.titleIds].every((id) => titleIds.includes(id))
  );
}
