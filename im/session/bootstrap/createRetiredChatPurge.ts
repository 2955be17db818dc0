import { purgeRetiredNativeConversations } from '../../model/retiredUsers';
import type { NativeImSessionPayload } from '../../requests/bootstrap';
import { removeRetiredImPrivateConversation } from '../../transport/conversationOperations';
import type { NativeImState } from '../nativeImState';

/** Takes the chats with retired users off the service, once for each start of an account. */
export function createRetiredChatPurge({ generationRef }: NativeImState['session']) {
  let purged: number | undefined;
  return (payload: NativeImSessionPayload): void => {
    const generation = generationRef.current;
    if (purged === generation) return;
    purged = generation;
    const isCurrent = () => generationRef.current === generation;
    void purgeRetiredNativeConversations(payload, isCurrent, removeRetiredImPrivateConversation);
  };
}
