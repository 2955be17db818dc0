/*
 * Joins a governance holder, which keeps the record and does the reading and writing, to React and
 * to the session. The component renders from the holder's record, while effects tell the holder
 * when to watch and when what it holds is outdated. What is returned is worked out anew at each
 * render from the record, the capability version and the connection. Version 1 turns governance
 * on, version 0 leaves expanding and interacting open without it, and any other value closes both.
 */
import { useEffect, useRef, useSyncExternalStore } from 'react';
import { governanceCanInteract } from '@/im/model/groups/governanceState';
import { isGovernanceOffered, refreshImCapabilities } from '@/im/requests/capabilities';
import { useNativeImSceneFocus } from '../sceneFocus';
import { useImCapabilities } from '../useImCapabilities';
import { useNativeImSelector, useNativeImStateReader } from '../useNativeIm';
import { useNativeImOperationScope } from '../useNativeImOperationScope';
import { useScopedObject } from '../useScopedObject';
import {
  governanceNow,
  isGovernanceActionOpen,
  isGovernanceFresh,
  isGovernanceWritable,
} from './governance/governanceRecord';
import { createGroupGovernance } from './groupGovernance';
import type { ImGroupGovernanceController } from './groupGovernanceController';
import { subscribeGroupMembership } from './groupRevisions';
import { useGroupMembership } from './useGroupMembership';

export type { ImGroupGovernanceController };

/**
 * A group's life: who owns it, and whether it closes. "manage" also changes it, and polls; a chat only follows
 * the group's notices. An empty id is no group.
 */
export function useImGroupGovernance(
  groupId: string,
  mode: 'manage' | 'chat' = 'manage',
): ImGroupGovernanceController {
  const isManager = mode === 'manage';
  const isFocused = useNativeImSceneFocus();
  const readState = useNativeImStateReader();
  const { scope: membershipScope } = useGroupMembership(groupId);
  const isConnected = useNativeImSelector(({ connection }) => connection === 'connected');
  const isCurrent = useNativeImOperationScope(`governance:${groupId}`);
  const { governanceVersion } = useImCapabilities();
  const supported = governanceVersion === 1;

  const holder = useScopedObject(isCurrent, () =>
    createGroupGovernance({
      groupId,
      membershipScope,
      isCurrent,
      isManager,
      // Read from the store at the time of the call, so the holder sees the present connection and
      // not that of the render that created it.
      isConnected: () => readState().connection === 'connected',
    }),
  );
  const record = useSyncExternalStore(holder.subscribe, holder.getRecord);

  // Watching ends when the scene loses focus, and an empty id never starts it.
  useEffect(
    () => (isFocused && supported && groupId ? holder.watch() : undefined),
    [holder, isFocused, supported, groupId],
  );
  useEffect(
    () => (isManager ? undefined : subscribeGroupMembership(membershipScope, holder.outdate)),
    [holder, isManager, membershipScope],
  );
  const notice = useNativeImSelector(({ businessNotification }) =>
    isManager ? businessNotification?.revision : undefined,
  );
  // Starts with the notice present at mount, so that an old one doesn't outdate the record; only a
  // later change of revision does. In a chat it stays undefined.
  const seenNotice = useRef(notice);
  useEffect(() => {
    if (seenNotice.current === notice) return;
    seenNotice.current = notice;
    holder.outdate();
  }, [holder, notice]);

  const { held: known, error, writing, resolving, pending } = record;
  const state = supported ? (known?.state ?? null) : null;
  const fresh = supported && isGovernanceFresh(record);
  const mayWrite = supported && isManager && isConnected;
  // Comparisons with NaN are false, so without support no deadline counts as reached or as still
  // ahead.
  const now = supported ? governanceNow(record) : Number.NaN;
  return {
    state,
    governanceVersion,
    supported,
    knownLegacy: governanceVersion === 0,
    now,
    fresh,
    loading: supported && (record.loading || (!state && !error)),
    error,
    busy: writing || resolving,
    uncertain: record.uncertain && pending !== null,
    lastOperation: record.lastOperation,
    canExpand:
      governanceVersion === 0 || (state?.capabilities.canExpand === true && fresh && !error),
    canInteract: governanceVersion === 0 || governanceCanInteract(state ?? undefined, now, fresh),
    writable:
      mayWrite && isGovernanceWritable(record) && state?.operation?.status !== 'provider_pending',
    canSubmit: (action) => mayWrite && isGovernanceActionOpen(record, action),
    // Asks at the time of the call, not of the render: where governance isn't offered there is no
    // record to read, so the capabilities are read again instead.
    reload: async () => {
      if (isGovernanceOffered()) await holder.reload();
      else await refreshImCapabilities();
    },
    submit: (action, fields, supplyProof, expectedVersion) =>
      holder.submit({ action, fields, supplyProof, expectedVersion }),
    resolvePending: holder.resolvePending,
    requireCurrent: holder.requireCurrent,
  };
}
