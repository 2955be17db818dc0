import { useEffect, useSyncExternalStore } from 'react';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useNativeImOperationScope } from '../useNativeImOperationScope';
import { useScopedObject } from '../useScopedObject';
import { createCommunityIntent } from './communityIntent';
import { areCommunityWritesAvailable, useCommunityPendingOwner } from './communityOwner';

export { CommunityUnsubmittedIntentError } from './communityIntent';

export interface CommunityIntent<Payload> {
  /** False where this deployment has no such writes: the form's place says so then. */
  readonly available: boolean;
  /** A write of this form waits for its outcome. */
  readonly pending: boolean;
  /** What is kept has been read: the form may be used. */
  readonly ready: boolean;
  readonly error: MessageKey | null;
  /** What the waiting write sends; only this may be submitted then. */
  readonly restored: Payload | null;
  /** The form may be left though a write waits: a repeat of it failed. */
  readonly mayLeave: boolean;
  /** What is kept can never be settled, so the user may give it up. */
  readonly canDiscard: boolean;
  /** Runs one write; `submit` sends the id along. Fails as `submit` does. */
  readonly execute: <T>(payload: Payload, submit: (id: string) => Promise<T>) => Promise<T>;
  readonly discard: () => Promise<void>;
  /** Reads again what is kept. */
  readonly retryRecovery: () => Promise<void>;
}

/** Keeps what a form writes until its outcome is sure. `isPayload` has to be a function of a module. */
export function useCommunityIntent<Payload>(
  scope: string,
  isPayload: (payload: unknown) => payload is Payload,
): CommunityIntent<Payload> {
  const owner = useCommunityPendingOwner();
  const isCurrent = useNativeImOperationScope(`pending:${scope}`);
  const intent = useScopedObject([owner, isCurrent], () =>
    createCommunityIntent({ owner, scope, isPayload, isCurrent }),
  );
  const state = useSyncExternalStore(intent.subscribe, intent.getState);
  useEffect(() => void intent.load(), [intent]);

  const payload = state.pending?.payload;
  return {
    available: areCommunityWritesAvailable(),
    pending: state.pending !== null,
    ready: state.ready,
    error: state.error,
    restored: isPayload(payload) ? payload : null,
    mayLeave: state.hasRepeatFailed,
    canDiscard: state.canDiscard,
    execute: intent.execute,
    discard: intent.discard,
    retryRecovery: intent.load,
  };
}
