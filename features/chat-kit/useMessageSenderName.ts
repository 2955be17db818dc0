import { useNativeImContactName } from '@/im/session/contacts/useNativeImContactRemarks';

/**
 * How an open chat shows somebody: by the name that only this group has for them, by the user's own name for
 * them, or by the one that they have given themselves. Never to be sent.
 */
export function useMessageSenderName(
  userId: string,
  ownName: string,
  groupName: string | undefined,
): string {
  const known = useNativeImContactName({ userId, nickname: ownName }, groupName);
  return groupName && groupName !== ownName ? groupName : known;
}
