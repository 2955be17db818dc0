/*
 * Joins the settings object of a group with the session's state. The object and its actions belong
 * to an operation scope; the hook subscribes to the object, starts it while the page has focus,
 * and works out the group, the rights and the error text on each draw.
 */
import { useEffect, useSyncExternalStore } from 'react';
import { useGroupMembership } from '@/im/session/groups/useGroupMembership';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useImCapabilities } from '@/im/session/useImCapabilities';
import { useNativeImSelector, useNativeImStateReader } from '@/im/session/useNativeIm';
import { useNativeImAccountKey } from '@/im/session/useNativeImAccountKey';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { GroupSettings } from './GroupSettings';
import { createGroupSettingsActions } from './GroupSettingsActions';
import { readGroupRights } from './groupRights';

/** What a group's page shows, and what it can change. */
export function useNativeImGroupSettings(groupId: string) {
  const readState = useNativeImStateReader();
  const { scope: membershipScope } = useGroupMembership(groupId);
  const presenceScope = useNativeImAccountKey();
  const listed = useNativeImSelector(({ groups }) => groups.find(({ id }) => id === groupId));
  const { governanceVersion } = useImCapabilities();
  const isCurrent = useNativeImOperationScope(`group-settings:${groupId}`);
  // Page and actions are made together, so the actions work on the very object whose state is
  // shown.
  const { page, actions } = useScopedObject(isCurrent, () => {
    const ports = { groupId, membershipScope, presenceScope, readState, isCurrent };
    const created = new GroupSettings(ports);
    return { page: created, actions: createGroupSettingsActions(created) };
  });
  const { error, isReadError, ...state } = useSyncExternalStore(page.subscribe, page.getState);
  const failure = isReadError ? 'social.groupSettingsLoadFailed' : 'social.groupSettingsSaveFailed';
  const isFocused = useNativeImSceneFocus();
  // What start returns is the effect's cleanup, run on loss of focus or a change of page.
  useEffect(() => (isFocused ? page.start() : undefined), [page, isFocused]);

  // The listed group fills in until the page has its own record, but not after a denial, which
  // would else be hidden behind the list's entry.
  const group = state.group ?? (state.denied ? undefined : listed);
  return {
    ...state,
    ...actions,
    group,
    rights: readGroupRights(group, state.settings, governanceVersion),
    error: error ? messagingErrorText(error, failure) : null,
    reload: () => page.load(),
    forgetError: () => page.forgetError(),
  };
}
