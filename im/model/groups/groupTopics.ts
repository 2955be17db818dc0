import { isRecord } from '@/api/isRecord';
import { hasShape, isText, type RecordShape } from '../recordShape';
import {
  type ChannelAccessPolicy,
  type ChannelPermissions,
  type ChannelTemplate,
  isModeratorLimit,
} from './channelPermissions';

/** The group's own conversation, which is its topic, too. */
export const GENERAL_TOPIC = 'general';

export interface GroupTopicRegion {
  /** Two capital letters, or empty. */
  readonly countryCode: string;
  readonly subdivisionCode: string;
  readonly subdivisionName: string;
  readonly cityCode: string;
  readonly cityName: string;
}

export interface GroupTopicProfile {
  /** Empty for none. */
  readonly portraitUri: string;
  readonly region: GroupTopicRegion;
}

export interface GroupTopicGovernance {
  readonly moderatorLimit: number;
}

export interface GroupTopicLatest {
  /** In milliseconds; undefined when it can't be read. */
  readonly sentTime?: number;
  readonly recalled: boolean;
  /** Empty for what has no text. */
  readonly text: string;
}

/** A conversation within a group, as the user may see it. */
export interface GroupTopic {
  readonly groupId: string;
  readonly topicId: string;
  readonly status: 'active' | 'archived' | 'deleting' | 'closed';
  /** A change names the one that it is based on. */
  readonly revision: string;
  readonly sortOrder: number;
  readonly title: string;
  readonly description: string;
  readonly categoryName?: string;
  /** The group's own conversation. */
  readonly legacyDefault: boolean;
  readonly canManage: boolean;
  readonly canPost: boolean;
  readonly canRead: boolean;
  readonly canOperate: boolean;
  readonly canEditAccess: boolean;
  readonly membersCanViewProfiles?: boolean;
  readonly profile?: GroupTopicProfile;
  readonly permissions?: ChannelPermissions;
  readonly governance?: GroupTopicGovernance;
  readonly onlineCount?: number;
  readonly memberCount?: number;
  readonly visibility?: 'private' | 'public';
  readonly template: ChannelTemplate;
  readonly access: ChannelAccessPolicy;
  /** Absent where all members of the group are in. */
  readonly joined?: boolean;
  readonly canJoin?: boolean;
  readonly postDeniedReason?: 'archived' | 'policy';
  readonly hasUnread: boolean;
  readonly unreadUnknown: boolean;
  readonly unreadCount?: number;
  readonly latest?: GroupTopicLatest;
  /** Whether there is a latest message couldn't be found out. */
  readonly latestUnknown?: boolean;
  readonly transportType: 'GROUP' | 'CHANNEL';
  readonly transportTargetId: string;
}

export interface GroupTopicsPage {
  readonly groupId: string;
  readonly items: readonly GroupTopic[];
  /** They may stand among the items, too. */
  readonly pinnedTopics?: readonly GroupTopic[];
  readonly canManage: boolean;
  readonly canCreate: boolean;
  /** Changes with the order of the topics. */
  readonly orderRevision: string;
  readonly hasMore: boolean;
  readonly nextCursor?: string;
}

const MAX_PORTRAIT = 128;
const MAX_ORDER_REVISION = '18446744073709551615';

const REGION: RecordShape<GroupTopicRegion> = {
  countryCode: (code) => isText(code) && /^([A-Z]{2})?$/.test(code),
  subdivisionCode: isText,
  subdivisionName: isText,
  cityCode: isText,
  cityName: isText,
};

const PROFILE: RecordShape<GroupTopicProfile> = {
  portraitUri: (uri) =>
    isText(uri) && uri.length <= MAX_PORTRAIT && (uri === '' || /^https:\/\//i.test(uri)),
  region: (region) => hasShape(region, REGION),
};

export function emptyGroupTopicProfile(): GroupTopicProfile {
  const region = {
    countryCode: '',
    subdivisionCode: '',
    subdivisionName: '',
    cityCode: '',
    cityName: '',
  };
  return { portraitUri: '', region };
}

export function isGroupTopicProfile(value: unknown): value is GroupTopicProfile {
  return hasShape(value, PROFILE);
}

export function isGroupTopicGovernance(value: unknown): value is GroupTopicGovernance {
  return isRecord(value) && isModeratorLimit(value.moderatorLimit);
}

/** An unsigned number of 64 bits, as a decimal text. */
export function isTopicOrderRevision(value: unknown): value is string {
  if (!isText(value) || !/^(0|[1-9]\d{0,19})$/.test(value)) return false;
  return value.length < MAX_ORDER_REVISION.length || value <= MAX_ORDER_REVISION;
}
