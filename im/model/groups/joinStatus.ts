/** How somebody stands to a group, as the service tells whoever looks at it from outside. */
export type GroupJoinStatus = (typeof GROUP_JOIN_STATUSES)[number];
export const GROUP_JOIN_STATUSES = [
  'joined',
  'pending',
  'syncing',
  'available',
  'invite_required',
  'invited',
] as const;
