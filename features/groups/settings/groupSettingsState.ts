import type { ImRecord } from '@/im/requests/answers';
import type { ImGroupPreferences } from '@/im/requests/groups/groupPreferences';
import type { ImGroupSettings } from '@/im/requests/groups/groupSettings';
import type { ImGroupRecord } from '@/im/requests/groups/groups';
import type { ImGroupMember } from '@/im/requests/groups/memberRecords';
import type { NativeImState } from '@/im/session/nativeImState';

export interface GroupSettingsState {
  readonly group?: ImGroupRecord;
  readonly members: readonly ImGroupMember[];
  readonly announcements: readonly ImRecord[];
  readonly settings?: ImGroupSettings;
  readonly preferences?: ImGroupPreferences;
  /** Nothing has changed since the service told all this: only then may it be acted on. */
  readonly verified: boolean;
  /** The group is closed to the user. */
  readonly denied: boolean;
  readonly loading: boolean;
  readonly busy: boolean;
  /** What failed last; the page shows it through `messagingErrorText`. */
  readonly error: unknown;
  /** It was a look at the group, not a change of it. */
  readonly isReadError: boolean;
}

export interface GroupSettingsPorts {
  readonly groupId: string;
  readonly membershipScope: string;
  readonly presenceScope: string;
  readonly readState: () => NativeImState;
  /** Whether the page still stands, for the same user. */
  readonly isCurrent: () => boolean;
}

/** While the group is closed to the user, or not read yet. */
export const NOTHING = {
  group: undefined,
  members: [],
  announcements: [],
  settings: undefined,
  preferences: undefined,
  verified: false,
} satisfies Partial<GroupSettingsState>;
