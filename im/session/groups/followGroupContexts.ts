import { shallow } from 'zustand/vanilla/shallow';
import { captureError } from '@/api/log/captureError';
import type { NativeImWriter } from '../nativeImWriter';
import { groupMembershipScope } from './groupChanges';
import { subscribeNativeImGroupContext } from './groupContext';
import { subscribeAllGroupData } from './groupRevisions';

const GATHER_MS = 1000;

/**
 * Keeps the list of groups as new as what is read of each one; what changes in a group that nobody looks at
 * has the list read anew. Gives the function that ends it.
 */
export function followGroupContexts(
  writer: NativeImWriter,
  refreshGroups: () => Promise<void>,
): () => void {
  /** Groups that have changed since they were read. */
  const stale = new Set<string>();
  let timer: ReturnType<typeof setTimeout> | undefined;

  const findGroupId = (scope: string) => {
    const { session, payload, groups } = writer.getState();
    const generation = session.generationRef.current;
    const isOf = ({ id }: { readonly id: string }) =>
      groupMembershipScope(generation, payload?.userId ?? '', id) === scope;
    return groups.find(isOf)?.id;
  };

  function readStale(): void {
    timer = undefined;
    if (stale.size === 0) return;
    stale.clear();
    refreshGroups().catch((error) =>
      captureError(error, { operation: 'native_im_group_list_refresh' }),
    );
  }

  const ends = [
    subscribeNativeImGroupContext((scope, { group }) => {
      if (findGroupId(scope) !== group.id) return;
      stale.delete(group.id);
      const { groups } = writer.getState();
      const next = groups.map((listed) => {
        const merged = listed.id === group.id ? { ...listed, ...group } : listed;
        return shallow(merged, listed) ? listed : merged;
      });
      if (next.some((entry, index) => entry !== groups[index])) writer.write({ groups: next });
    }),
    subscribeAllGroupData(({ scope, resources, accessChanged, userIds }) => {
      const ownUserId = writer.getState().payload?.userId ?? '';
      const isOfUser = accessChanged && userIds.includes(ownUserId);
      // An announcement tells of the group's data, too, and changes nothing that the list shows.
      const isOfGroup = resources.includes('info') && !resources.includes('announcements');
      const groupId = isOfUser || isOfGroup ? findGroupId(scope) : undefined;
      if (groupId === undefined) return;
      stale.add(groupId);
      timer ??= setTimeout(readStale, GATHER_MS);
    }),
  ];
  return () => {
    clearTimeout(timer);
    for (const end of ends) end();
  };
}
