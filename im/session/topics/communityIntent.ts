import '@/ui/i18n/messages/communityErrors';
import { createStore } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import {
  type CommunityPendingIntent,
  clearCommunityPendingIntent,
  discardCommunityPendingIntent,
  loadCommunityPendingIntent,
  reserveCommunityPendingIntent,
} from '@/im/storage/communityPendingIntents';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { isDefiniteCommunityRejection } from '../groups/communityFailure';

/** Says that a write has never left this phone. `cause` is what stopped it. */
export class CommunityUnsubmittedIntentError extends Error {
  override readonly name = 'CommunityUnsubmittedIntentError';

  constructor(cause: unknown) {
    super('COMMUNITY_MUTATION_NOT_SUBMITTED', { cause });
  }
}

interface IntentState {
  /** What is kept has been read. */
  readonly ready: boolean;
  readonly pending: CommunityPendingIntent | null;
  readonly error: MessageKey | null;
  /** The last repeat of what is kept failed. */
  readonly hasRepeatFailed: boolean;
  /** What is kept can't be read, or a repeat was surely not carried out. */
  readonly canDiscard: boolean;
}

interface IntentPorts {
  /** Null while nobody can write: nothing is read then. */
  readonly owner: string | null;
  readonly scope: string;
  /** Whether a stored payload is what the form writes. */
  readonly isPayload: (payload: unknown) => boolean;
  readonly isCurrent: () => boolean;
}

/** The phone's own refusals: they come before anything is sent. */
const NEVER_SENT = [
  'IM_GROUP_TOPIC_ACCESS_INVALID',
  'IM_MEDIA_UNAVAILABLE',
  'NATIVE_IM_REQUEST_PATH_INVALID',
  'PRODUCTION_IM_FEATURE_UNAVAILABLE',
  'PRODUCTION_IM_NATIVE_UPGRADE_REQUIRED',
];

const UNREAD: IntentState = {
  ready: false,
  pending: null,
  error: null,
  hasRepeatFailed: false,
  canDiscard: false,
};

/** The one write that a form may have under way: kept on the phone until its outcome is sure. */
export function createCommunityIntent({ owner, scope, isPayload, isCurrent }: IntentPorts) {
  const store = createStore<IntentState>(() => UNREAD);
  let reads = 0;

  const publish = (changes: Partial<IntentState>) => {
    if (isCurrent()) store.setState(changes);
  };
  const settled = { pending: null, hasRepeatFailed: false, canDiscard: false };

  async function load(): Promise<void> {
    if (!owner || !isCurrent()) return;
    reads += 1;
    const read = reads;
    let next: IntentState;
    try {
      const pending = await loadCommunityPendingIntent(owner, scope);
      if (pending && !isPayload(pending.payload)) throw new Error('COMMUNITY_PENDING_CORRUPT');
      next = { ...UNREAD, ready: true, pending };
    } catch {
      next = { ...UNREAD, error: 'community.recoveryUnavailable', canDiscard: true };
    }
    if (read === reads) publish(next);
  }

  async function settle(intent: CommunityPendingIntent): Promise<void> {
    await clearCommunityPendingIntent(intent.owner, scope, intent.id);
    publish(settled);
  }

  return {
    getState: store.getState,
    subscribe: (listener: () => void) => store.subscribe(listener),
    load,

    /** Writes the payload under an id that stays the same until it is sure what became of it. */
    execute: async <T>(payload: unknown, submit: (id: string) => Promise<T>): Promise<T> => {
      if (!owner || !store.getState().ready || !isCurrent()) {
        throw new Error('COMMUNITY_PENDING_NOT_READY');
      }
      const id = crypto.randomUUID();
      const intent = await reserveCommunityPendingIntent(owner, scope, { id, payload });
      if (!isCurrent()) throw new Error('COMMUNITY_PENDING_OWNER_CHANGED');
      publish({ pending: intent });
      let result: T;
      try {
        result = await submit(intent.id);
      } catch (error) {
        const isSurelyUndone = wasNeverSent(error) || isDefiniteCommunityRejection(error);
        // An earlier try of the same write may still have been carried out.
        if (intent.id !== id) publish({ hasRepeatFailed: true, canDiscard: isSurelyUndone });
        else if (isSurelyUndone) await settle(intent).catch(report);
        throw error;
      }
      await settle(intent);
      return result;
    },

    /** Gives up what is kept, whatever became of it. */
    discard: async (): Promise<void> => {
      if (!owner || !isCurrent()) return;
      await discardCommunityPendingIntent(owner, scope);
      publish({ ...UNREAD, ready: true });
    },
  };
}

function report(error: unknown): void {
  captureError(error, { feature: 'community', action: 'recovery' });
}

function wasNeverSent(error: unknown): boolean {
  return (
    error instanceof CommunityUnsubmittedIntentError ||
    (error instanceof Error && NEVER_SENT.includes(error.message))
  );
}
