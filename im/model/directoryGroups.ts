/** Each group once: what arrives takes the place of what is held, and new groups follow. */
export function mergeNativeImDirectoryGroups<Group extends { readonly groupId: string }>(
  current: readonly Group[],
  incoming: readonly Group[],
): readonly Group[] {
  const groups = new Map<string, Group>();
  for (const group of [...current, ...incoming]) groups.set(group.groupId, group);
  return [...groups.values()];
}
