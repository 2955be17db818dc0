/*
 * Draws the settings row that shares a group's link. A `GroupShare` object, kept for as long as
 * the operation scope lasts, holds the status, and the row subscribes to it and picks texts and
 * press action to match. An effect starts the load when the row appears and again when a field
 * changes on which the link or its message depends.
 */
import '@/ui/i18n/messages/messagingEntry';
import '@/ui/i18n/messages/groupInvite';
import { useEffect, useEffectEvent, useSyncExternalStore } from 'react';
import type { ImGroupRecord } from '@/im/requests/groups/groups';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { ImSettingsRow } from '../../../messaging-kit/ImSettingsRow';
import { GroupShare, type GroupShareState } from './GroupShare';

/** Hands the link of a group to another app. */
export function NativeImGroupShareRow({ group }: { group: ImGroupRecord }) {
  const t = useT();
  // The group's id is part of the scope's name, so another group gets a scope of its own.
  const isCurrent = useNativeImOperationScope(`group-share:${group.id}`);
  const link = useScopedObject(isCurrent, () => new GroupShare(isCurrent));
  const { status, sharing, shareFailed } = useSyncExternalStore(link.subscribe, link.getState);
  // Taken apart for the effect's dependencies. A new `group` object with the same values in these
  // fields doesn't cause another request.
  const { name, groupNo, role, official, visibility, joinPolicy } = group;
  // An effect event sees the `group` of the latest render without being a dependency itself.
  const load = useEffectEvent(() => void link.load(group));
  // biome-ignore lint/correctness/useExhaustiveDependencies: only what the link depends on asks for it anew
  useEffect(load, [link, name, groupNo, role, official, visibility, joinPolicy]);

  const { value, description } = TEXTS[status];
  // A failed share leaves the status at 'ready', which has no description, so its message is put
  // in here.
  const hint = shareFailed ? 'social.groupInviteLinkShareFailed' : description;
  const act = { ready: () => void link.share(), error: () => void link.load(group) };
  // Ready shares and error loads again. The other statuses give no action, which also disables the
  // row.
  const onPress = status === 'ready' || status === 'error' ? act[status] : undefined;
  return (
    <ImSettingsRow
      label={t('social.groupInviteLink')}
      value={t(sharing ? 'social.groupInviteLinkLoading' : value)}
      description={hint && t(hint)}
      disabled={sharing || !onPress}
      last
      onPress={onPress}
    />
  );
}

/**
 * Typed as a record over the statuses, so a status without a text here fails the type check.
 */
const TEXTS: Readonly<
  Record<
    GroupShareState['status'],
    { readonly value: MessageKey; readonly description?: MessageKey }
  >
> = {
  loading: { value: 'social.groupInviteLinkLoading' },
  forbidden: {
    value: 'social.groupInviteLinkUnavailable',
    description: 'social.groupInviteLinkNoPermissionHint',
  },
  unavailable: {
    value: 'social.groupInviteLinkUnavailable',
    description: 'social.groupInviteLinkUnavailableHint',
  },
  ready: { value: 'social.groupInviteLinkShare' },
  error: { value: 'social.retry', description: 'social.groupInviteLinkLoadFailed' },
};
