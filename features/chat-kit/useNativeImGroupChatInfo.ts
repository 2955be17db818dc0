const EVERYTHING = { canCompose: true };

/** What the user may do in an open group. Everybody may write: the service refuses what it must. */
export function useNativeImGroupChatInfo(_groupId: string) {
  return EVERYTHING;
}
