import type { ImRecord } from '@/im/requests/answers';
import { type ImGroupRecord, isGroupRecord, updateImGroup } from '@/im/requests/groups/groups';
import type { ImRequestScope } from '@/im/requests/requestIdentity';
import { readGroupNow } from './readGroupNow';

type GroupRecordChange = Partial<Readonly<Record<'name' | 'announcement' | 'portraitUri', string>>>;

interface GroupToChange {
  readonly groupId: string;
  readonly membershipScope: string;
  /** As the store lists it: it knows how people get in, which not every context tells. */
  readonly listed: ImGroupRecord | undefined;
}

/**
 * Changes one thing of the group. The service only takes the whole record, so the rest is read anew just
 * before: else somebody's change of a minute ago would be undone, for everybody. Gives the group as it is now,
 * if the answer tells.
 */
export async function changeGroupRecord(
  { groupId, membershipScope, listed }: GroupToChange,
  change: GroupRecordChange,
  scope: ImRequestScope,
): Promise<ImGroupRecord | undefined> {
  const { group } = await readGroupNow(groupId, membershipScope, scope);
  scope.requireCurrent();
  const known: ImRecord = { ...listed, ...group };
  const { name, announcement = '', portraitUri = '', visibility, joinPolicy } = known;
  if (!visibility || !joinPolicy) throw new Error('NATIVE_IM_GROUP_RECORD_INCOMPLETE');
  const record = { groupId, name, announcement, portraitUri, visibility, joinPolicy, ...change };
  const changed = await updateImGroup(record);
  scope.requireCurrent();
  return isGroupRecord(changed) && changed.id === groupId ? changed : undefined;
}
