import '@/ui/i18n/messages/liveCreation';
import type { ImLiveMetadataConfig } from '@/im/model/live/liveCategories';
import {
  cutLiveTitle,
  isValidNativeLiveTitle,
  type LiveBroadcastMode,
  type LiveRoomType,
  type LiveVisibility,
  liveCreateCategoryReady,
  liveCreateEligible,
  toggleLiveCreateGroup,
} from '@/im/model/live/liveCreation';
import type { ImLiveDirectoryRoom } from '@/im/model/live/liveDirectoryRoom';
import type { ImGroupRecord } from '@/im/requests/groups/groups';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';
import type { LiveDirectoryEligibility } from './useLiveDirectoryEligibility';

export interface LiveCreationForm {
  readonly open: boolean;
  readonly roomType: LiveRoomType;
  readonly visibility: LiveVisibility;
  readonly broadcastMode: LiveBroadcastMode;
  readonly sourceGroupIds: readonly string[];
  readonly name: string;
  /** A file of the app's own. */
  readonly cover: string | null;
  readonly coverPicking: boolean;
  readonly categoryId: string;
  readonly saving: boolean;
  readonly error: string | null;
  /** One that the user has already, offered in place of a new one. */
  readonly existingRoom: ImLiveDirectoryRoom | undefined;
}

/** What the user can change by hand. */
export type LiveCreationEdit = Partial<
  Pick<LiveCreationForm, 'visibility' | 'broadcastMode' | 'name' | 'cover' | 'categoryId'>
>;

/** What the form goes by, as it is when something is pressed. */
export interface LiveCreationFacts {
  /** Those for which the user may go on air. */
  readonly groups: readonly ImGroupRecord[];
  readonly isPlatformAdmin: boolean;
  readonly metadata: ImLiveMetadataConfig & { readonly loaded: boolean };
  readonly eligibility: LiveDirectoryEligibility;
}

export const CLOSED_LIVE_FORM: LiveCreationForm = {
  open: false,
  roomType: 'group',
  visibility: 'group',
  broadcastMode: 'audio',
  sourceGroupIds: [],
  name: '',
  cover: null,
  coverPicking: false,
  categoryId: '',
  saving: false,
  error: null,
  existingRoom: undefined,
};

/** The form as it opens: for the group that was asked for, or for what the user is likely to want. */
export function openLiveForm(
  { groups, metadata, isPlatformAdmin }: LiveCreationFacts,
  routeGroupId?: string,
): LiveCreationForm {
  const routeGroup = groups.find(({ id }) => id === routeGroupId);
  const group = routeGroup ?? groups[0];
  const categoryId = metadata.categories[0]?.id ?? '';
  const start = { ...CLOSED_LIVE_FORM, open: true, categoryId };
  if (isPlatformAdmin && !routeGroup) return { ...start, ...liveTypeFields('official') };
  if (!group) return { ...start, ...liveTypeFields('personal') };
  const sourceGroupIds = routeGroup ? [routeGroup.id] : [];
  return { ...start, sourceGroupIds, name: proposeTitle(group) };
}

/** What changes with a press on a group. A title that the user has written stays. */
export function toggleLiveFormGroup(
  { roomType, visibility, sourceGroupIds, name }: LiveCreationForm,
  group: ImGroupRecord,
  { groups, eligibility }: LiveCreationFacts,
) {
  const isGroup = roomType === 'group';
  const isMultiple = eligibility.personal?.capabilities.multipleSourceGroups === true;
  const next = toggleLiveCreateGroup(isGroup ? sourceGroupIds : [], group.id, isMultiple);
  const proposals = [t('social.livePersonal'), ...groups.map(proposeTitle)];
  const named = groups.find(({ id }) => id === next[0]) ?? group;
  return {
    error: null,
    roomType: 'group',
    visibility: isGroup ? visibility : 'group',
    sourceGroupIds: next,
    name: name && !proposals.includes(name) ? name : proposeTitle(named),
  } as const;
}

/** What keeps the form from being sent. */
export function findLiveFormFault(
  form: LiveCreationForm,
  facts: LiveCreationFacts,
): MessageKey | undefined {
  const { personal, groups: groupEligibility } = facts.eligibility;
  const isGroup = form.roomType === 'group';
  if (!isValidNativeLiveTitle(form.name)) return 'social.liveTitleInvalid';
  if (isGroup && form.sourceGroupIds.length === 0) return 'social.liveGroupRequired';
  if (!liveCreateCategoryReady(facts.metadata, form.categoryId)) {
    return 'social.liveCategoryRequired';
  }
  const isEligible = liveCreateEligible({
    ...form,
    groups: facts.groups,
    eligibility: personal,
    groupEligibility,
    capabilities: personal?.capabilities,
  });
  if (isEligible) return undefined;
  return isGroup ? 'social.liveGroupNotEligible' : 'social.livePersonalNotEligible';
}

/** Of rooms without a group. */
export function liveTypeFields(roomType: 'official' | 'personal') {
  const name = t(roomType === 'official' ? 'social.liveOfficial' : 'social.livePersonal');
  return { roomType, visibility: 'public', sourceGroupIds: [], name } as const;
}

/** A group's name may be as long as a title. */
function proposeTitle({ name }: ImGroupRecord): string {
  return cutLiveTitle(`${typeof name === 'string' ? name : ''} ${t('social.live')}`);
}
