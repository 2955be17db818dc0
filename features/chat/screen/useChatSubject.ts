/*
 * Works out the name, portrait, presence and other facts that a chat's header shows. The title is
 * its own hook, which the subject calls with a group that may be remembered from before. Facts
 * that would be stale after a removal are taken only from the group as it is listed now.
 */
import { isCount } from '@/im/requests/answers';
import {
  useNativeImContactName,
  useNativeImContactRemarksRefresh,
} from '@/im/session/contacts/useNativeImContactRemarks';
import { useNativeImSocialPresence } from '@/im/session/presenceHooks';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useScopedState } from '@/im/session/useScopedState';
import type { NativeImConversationView } from '../../chat-kit/useNativeImConversation';
import { recordText } from '../../messaging-kit/recordText';
import type { NativeImChatProps } from '../chatSurfaces';

/** What the user calls the group or the other person. */
export function useChatTitle(
  { kind, targetId }: Pick<NativeImChatProps, 'kind' | 'targetId'>,
  { group, profile }: Pick<NativeImConversationView, 'group' | 'profile'>,
): string {
  // Without a profile the bare id is enough to ask for a name. In a group nothing is asked.
  const peerName = useNativeImContactName(
    kind === 'private' ? (profile ?? { userId: targetId }) : undefined,
  );
  // The user's own remark goes before the group's name.
  const groupName = recordText(group, 'remark') || recordText(group, 'name');
  // The address is the last resort, when neither a group name nor a contact name is found.
  return groupName || peerName || recordText(group ?? profile, 'address');
}

/** What the header tells of the group, or of the other person. */
export function useChatSubject(
  { kind, targetId }: NativeImChatProps,
  { group: listed, profile }: Pick<NativeImConversationView, 'group' | 'profile'>,
) {
  // Whoever is removed from the group still reads which one it was.
  const [known, setKnown] = useScopedState(targetId, listed);
  // Sets state during rendering; the comparison stops it once the newest record is stored. When
  // the group disappears, nothing is set and the last record stays.
  if (listed && listed !== known) setKnown(listed);
  const group = listed ?? known;
  const isFocused = useNativeImSceneFocus();
  const online = useNativeImSocialPresence(recordText(profile, 'socialUid'), kind === 'private', {
    userId: targetId,
    refreshEnabled: isFocused,
  });
  useNativeImContactRemarksRefresh();
  const title = useChatTitle({ kind, targetId }, { group, profile });
  const about = group ?? profile;
  // From the profile alone, unlike the title, which can also fall back on a group's address.
  const address = recordText(profile, 'address');
  return {
    kind,
    title,
    portraitUri: recordText(about, 'portraitUri') || undefined,
    address,
    online,
    memberCount: isCount(listed?.memberCount) ? listed.memberCount : undefined,
    official: group?.official === true,
  };
}
