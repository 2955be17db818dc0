import { useEffect, useState } from 'react';
import { PreparationQueue } from './preparation/preparationRun';
import { prepareGroupAccess } from './preparation/prepareGroupAccess';
import { prepareGroupTopics } from './preparation/prepareGroupTopics';
import { prepareHistory } from './preparation/prepareHistory';
import { useNativeImSelector, useNativeImStateReader } from './useNativeIm';
import { useNativeImAccountKey } from './useNativeImAccountKey';
import { useNativeImOperationScope } from './useNativeImOperationScope';

interface ConversationPreparationProps {
  /** There is a user, and a list of their chats. */
  enabled: boolean;
  /** The list is in front. */
  visible: boolean;
}

/** Has the first chats of the list ready before anybody opens them. It draws nothing. */
export function NativeImConversationPreparation({
  enabled,
  visible,
}: ConversationPreparationProps): null {
  const readState = useNativeImStateReader();
  const isCurrent = useNativeImOperationScope('inbox-conversation-preparation');
  const account = useNativeImAccountKey();
  const isConnected = useNativeImSelector(({ connection }) => connection === 'connected');
  const hasChats = useNativeImSelector(({ conversations }) => conversations.length > 0);
  const groupCount = useNativeImSelector(
    ({ conversations }) => conversations.filter(({ kind }) => kind === 'group').length,
  );
  const isReady = useNativeImSelector(
    ({ payload, walletIdentityStatus }) => payload !== null && walletIdentityStatus === 'ready',
  );
  const [topicQueue] = useState(() => new PreparationQueue());
  const [accessQueue] = useState(() => new PreparationQueue());
  const canPrepare = enabled && isReady;
  const hasGroups = groupCount > 0;

  // biome-ignore lint/correctness/useExhaustiveDependencies: each account begins anew
  useEffect(() => {
    if (!canPrepare || !visible || !hasGroups) return;
    return prepareGroupTopics({ readState, isCurrent }, topicQueue);
  }, [canPrepare, visible, hasGroups, account, readState, isCurrent, topicQueue]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another account, or a new group, begins anew
  useEffect(() => {
    if (!canPrepare || !hasGroups) return;
    return prepareGroupAccess({ readState, isCurrent }, accessQueue);
  }, [canPrepare, groupCount, account, readState, isCurrent, accessQueue]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each account begins anew
  useEffect(() => {
    if (!canPrepare || !hasChats || !isConnected) return;
    return prepareHistory({ readState, isCurrent });
  }, [canPrepare, hasChats, isConnected, account, readState, isCurrent]);

  return null;
}
