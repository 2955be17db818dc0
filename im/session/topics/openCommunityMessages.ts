/*
 * Puts together what the controller of one conversation works with: the requests, the message kept
 * on the phone, the cached history and the checks that tell when its time is over. User, session
 * and rights are captured once on opening, and `isSameUser` and `current` compare them with the
 * present at every call. A controller therefore never becomes valid for a new user or new rights;
 * another one has to be opened for them.
 */
import { captureError } from '@/api/log/captureError';
import {
  getWalletCoreSessionScope,
  type WalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import {
  getScopedTransportHistory,
  sendScopedTransportMessage,
} from '@/im/requests/scopedTransport';
import {
  deleteTransportMessage,
  readTransportConversation,
  revokeTransportMessage,
} from '@/im/requests/transportRequests';
import { groupMembershipScope, invalidateGroupData } from '../groups/groupChanges';
import { getGroupMembershipRevision } from '../groups/groupRevisions';
import type { NativeImState } from '../nativeImState';
import { isNativeImSessionCurrent } from '../sessionCapture';
import { atMostEvery } from './atMostEvery';
import { CommunityMessageController } from './communityMessageController';
import {
  communityMessageHistoryCacheKey,
  invalidateCommunityMessageHistory,
  readCommunityMessageHistory,
  rememberCommunityMessageHistory,
} from './communityMessageHistory';
import type { CommunityConversation, CommunityMessagePorts } from './communityMessagePorts';
import { createKeptMessage } from './keptMessage';
import { captureGroupTopicAccess } from './topicAccess';
import type { GroupTopicAccess } from './useGroupTopicAccess';

export interface CommunityReader {
  /** Made by `communityPendingOwner`; null for whoever can't read or write here at all. */
  readonly owner: string | null;
  readonly userId: string;
  readonly generation: number;
  /**
   * Compared by identity, so it must be the object that `getWalletCoreSessionScope` gave, not a
   * copy.
   */
  readonly walletScope: WalletCoreSessionScope;
  /** Of the conversation's group. */
  readonly access: Pick<GroupTopicAccess, 'groupId' | 'revision'>;
}

/** For the topics and the conversation list, which show what is unread. */
const UNREAD_REFRESH_MS = 5000;
const REPORT = { feature: 'community', action: 'message_request' } as const;

/** The messages of one conversation, for one user under their rights of now. */
export function openCommunityMessages(
  { conversationType, targetId }: CommunityConversation,
  reader: CommunityReader,
  readState: () => NativeImState,
): CommunityMessageController {
  const { userId, generation, access } = reader;
  const { groupId } = access;
  const owner = reader.owner ?? '';
  // The session of this moment. `readState` may give a later one, and the check below is there to
  // notice that.
  const { session } = readState();
  const membership = groupMembershipScope(generation, userId, groupId);
  // The membership revision goes in as the extra part, so a change of membership ends these rights
  // as a change of topic access does.
  const rights = captureGroupTopicAccess(groupId, () => getGroupMembershipRevision(membership));
  const isSameUser = () =>
    owner !== '' &&
    getWalletCoreSessionScope() === reader.walletScope &&
    isNativeImSessionCurrent(session, { generation, userId });
  // The reader's access was captured earlier than `rights`. If something changed in between, the
  // two revisions differ and nothing here is current from the start.
  const current = () => isSameUser() && rights.revision === access.revision && rights.current();

  // Checks again when it runs, as the user or their rights may have changed since the read.
  const showRead = atMostEvery(UNREAD_REFRESH_MS, () => {
    if (!current()) return;
    if (conversationType === 'CHANNEL') invalidateGroupData(membership, ['channels']);
    // A failure is dropped, because the read mark itself has already gone through and only the
    // lists lag behind.
    void readState()
      .refresh({ conversationsOnly: true })
      .catch(() => undefined);
  });
  // Only channels have a cached history, and only while the reader is current. Otherwise the
  // controller starts without a list and `remember` does nothing. The access revision is part of
  // the key, so what was kept under earlier rights is not found under new ones.
  const historyKey =
    conversationType === 'CHANNEL' && current()
      ? communityMessageHistoryCacheKey({
          owner,
          groupId,
          accessRevision: access.revision,
          conversationType,
          targetId,
        })
      : null;
  const ports: CommunityMessagePorts = {
    current,
    isSameUser,
    history: getScopedTransportHistory,
    send: sendScopedTransportMessage,
    // The lists are refreshed only after the service has taken the mark; before that they would
    // fetch the old unread counts.
    read: async (mark, signal) => {
      await readTransportConversation(mark, signal);
      showRead();
    },
    mutate: (kind, message, signal) =>
      (kind === 'delete' ? deleteTransportMessage : revokeTransportMessage)(message, signal),
    ...createKeptMessage(owner, `message:${conversationType}:${targetId}`),
    remember: (snapshot) => {
      if (!historyKey) return;
      if (snapshot) rememberCommunityMessageHistory(historyKey, groupId, snapshot);
      else invalidateCommunityMessageHistory(historyKey);
    },
    report: (error) => captureError(error, REPORT),
  };
  const cached = historyKey ? readCommunityMessageHistory(historyKey) : undefined;
  return new CommunityMessageController({ conversationType, targetId }, ports, cached, groupId);
}
