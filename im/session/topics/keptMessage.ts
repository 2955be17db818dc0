import { captureError } from '@/api/log/captureError';
import {
  type CommunityPendingMessage,
  decodePendingCommunityMessage,
} from '@/im/model/topics/communityMessages';
import {
  type CommunityPendingIntent,
  clearCommunityPendingIntent,
  discardCommunityPendingIntent,
  loadCommunityPendingIntent,
  reserveCommunityPendingIntent,
} from '@/im/storage/communityPendingIntents';
import type { CommunityMessagePorts } from './communityMessagePorts';

/** The message that is kept on the phone until it has surely arrived. */
export function createKeptMessage(
  owner: string,
  scope: string,
): Pick<CommunityMessagePorts, 'load' | 'reserve' | 'clear' | 'discard'> {
  const discard = () => discardCommunityPendingIntent(owner, scope);
  return {
    load: async () => {
      try {
        return decodePendingCommunityMessage(await loadCommunityPendingIntent(owner, scope));
      } catch (error) {
        if (!isDamage(error)) throw error;
        // Nobody can send it any more, and as long as it is there, nothing else either.
        captureError(error, { feature: 'community', action: 'message_recovery' });
        await discard();
        return null;
      }
    },
    reserve: async (message) => decode(await reserveCommunityPendingIntent(owner, scope, message)),
    clear: (id) => clearCommunityPendingIntent(owner, scope, id),
    discard,
  };
}

function decode(intent: CommunityPendingIntent): CommunityPendingMessage {
  const message = decodePendingCommunityMessage(intent);
  if (!message) throw new Error('COMMUNITY_PENDING_CORRUPT');
  return message;
}

/** In the record, or in the message that it holds. */
function isDamage(error: unknown): boolean {
  return error instanceof Error && /^(COMMUNITY_PENDING_CORRUPT|IM_CONTENT_)/.test(error.message);
}
