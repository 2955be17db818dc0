/*
 * Loads the user's groups and group invites and writes them to the state. Each request takes a new
 * symbol, and its answer counts only while that symbol is the latest and its scope is live, so
 * slow answers can't overwrite newer ones. `confirm` keeps the ids that the service has named, to
 * which `recordJoinedGroup` adds a group at once, before the service is asked again.
 */
import { captureError } from '@/api/log/captureError';
import { type ImGroupRecord, listImGroupInvites, listImGroups } from '../../requests/groups/groups';
import type { NativeImOperations } from '../nativeImOperations';
import type { NativeImWriter } from '../nativeImWriter';
import { captureNativeImScope, type NativeImScope } from '../sessionScope';

interface GroupLists extends Pick<NativeImOperations, 'refreshGroupInvites' | 'recordJoinedGroup'> {
  refreshGroups(): Promise<void>;
}

/** The user's groups, and those to which somebody has invited them. */
export function createGroupLists(writer: NativeImWriter): GroupLists {
  const { session } = writer.getState();
  // Held with its scope, so that ids confirmed for a former session are not extended in the next
  // one.
  let confirmed: { readonly scope: NativeImScope; readonly ids: ReadonlySet<string> } | undefined;
  let latestGroups: symbol | undefined;
  let latestInvites: symbol | undefined;
  let invites: { readonly scope: NativeImScope; readonly request: Promise<void> } | undefined;

  function confirm(scope: NativeImScope, groups: readonly ImGroupRecord[]): void {
    confirmed = { scope, ids: new Set(groups.map(({ id }) => id)) };
    writer.batch(() => {
      writer.write({ groups });
      writer.setConfirmedGroupIds(confirmed?.ids);
    });
  }

  async function refreshGroups(): Promise<void> {
    const scope = captureNativeImScope(session);
    if (!scope) return;
    const mine = Symbol('groups');
    latestGroups = mine;
    const groups = await listImGroups();
    // If A is asked before B but answers after it, `latestGroups` holds B's symbol and A is
    // dropped. A's promise still resolves, without a write.
    if (latestGroups === mine && scope.isLive()) confirm(scope, groups);
  }

  async function loadInvites(scope: NativeImScope): Promise<void> {
    const mine = Symbol('invites');
    latestInvites = mine;
    const groupInvites = await listImGroupInvites();
    if (latestInvites === mine && scope.isLive()) writer.write({ groupInvites });
  }

  return {
    refreshGroups,
    refreshGroupInvites: async ({ force = false } = {}) => {
      const scope = captureNativeImScope(session);
      if (!scope) return;
      // Joins the request under way unless `force` is set. A forced one starts its own, whose
      // symbol makes the older answer void.
      if (!force && invites?.scope.isLive()) return invites.request;
      const flight = { scope, request: loadInvites(scope) };
      invites = flight;
      try {
        await flight.request;
      } finally {
        // A forced request may have taken the place meanwhile; its entry must stay.
        if (invites === flight) invites = undefined;
      }
    },
    recordJoinedGroup: async (group) => {
      const scope = captureNativeImScope(session);
      if (!scope) return;
      if (group) {
        const { groups } = writer.getState();
        const isListed = groups.some(({ id }) => id === group.id);
        const next = isListed ? groups : [...groups, group];
        // Until the service has told of all groups, none is confirmed.
        if (confirmed?.scope.isLive()) {
          const ids = new Set([...confirmed.ids, group.id]);
          confirmed = { scope, ids };
          writer.setConfirmedGroupIds(ids);
        }
        writer.write({ groups: next });
      }
      // Not awaited, so joining neither waits for it nor fails with it. It also voids a request
      // sent earlier, whose answer might not have the new group yet.
      refreshGroups().catch((error) =>
        captureError(error, { operation: 'native_im_join_groups_refresh' }),
      );
    },
  };
}
