/*
 * Holds the pin of a group in a small store, fed from a shared cache and from the service. Reads
 * go to the cache first and store what the service answers; changes send a pin or unpin request
 * and take over the state in its answer. A change ends the reads under way, and while it runs the
 * record is busy, which turns away new reads and changes. Failed reads and failed changes are
 * recorded apart, and both also throw while their caller still counts.
 */
import { createStore } from 'zustand/vanilla';
import '@/ui/i18n/messages/chatErrors';
import { captureError } from '@/api/log/captureError';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import {
  deleteImGroupPin,
  getImGroupPin,
  type ImGroupPinReference,
  type ImGroupPinState,
  NO_GROUP_PIN,
  putImGroupPin,
} from '@/im/requests/groups/groupPin';
import { LatestWork } from '@/platform/queue/LatestWork';
import { t } from '@/ui/i18n/t';
import { groupPinCache } from '../caches/chatAccessCaches';
import { groupMemberReadFailure } from './groupReadFailure';

interface PinRecord {
  /** Null until the service, or the cache, has told. */
  readonly state: ImGroupPinState | null;
  readonly busy: boolean;
  /**
   * Concerns reads: set by a failure other than a refusal, and cleared by the next state accepted.
   * A failed change fills errorMessage instead, which stays until the next change begins.
   */
  readonly error: boolean;
  readonly errorMessage: string | null;
}

type Valid = () => boolean;

/**
 * The codes are searched for within an error's message, and the first one found decides the text.
 */
const UPDATE_ERRORS = [
  ['IM_GROUP_PIN_HISTORY_UNAVAILABLE', 'social.groupPinHistoryUnavailable'],
  ['IM_GROUP_PIN_MESSAGE_UNVERIFIED', 'social.groupPinUnverified'],
  ['IM_GROUP_PIN_FORBIDDEN', 'social.groupPinForbidden'],
  ['IM_GROUP_PIN_CHANGED', 'social.groupPinChanged'],
] as const;

/**
 * The pinned message of one group, for one membership of the user's. `isValid` tells each operation whether
 * its caller still stands in front of the group.
 */
export function createNativeImGroupPin(groupId: string, membershipScope: string) {
  // Starts with whatever the cache holds, so that a known pin can show before the first read.
  const { getState, setState, subscribe } = createStore<PinRecord>(() => ({
    state: groupPinCache.peek(membershipScope) ?? null,
    busy: false,
    error: false,
    errorMessage: null,
  }));
  /** Each change ends them: what was being read before it comes too late. */
  const reads = new LatestWork();

  function accept(state: ImGroupPinState): void {
    setState({ state, error: false });
    groupPinCache.write(membershipScope, state);
  }

  // A refusal wipes the pin from cache and record. After any other failure the last known pin
  // stays visible, but without the right to manage, so update refuses changes until a state that
  // grants it is accepted.
  function failRead(error: unknown): void {
    if (groupMemberReadFailure(error) === 'denied') {
      groupPinCache.delete(membershipScope);
      setState({ state: NO_GROUP_PIN, error: false });
    } else {
      const held = groupPinCache.peek(membershipScope) ?? NO_GROUP_PIN;
      setState({ state: { ...held, canManage: false }, error: true });
    }
  }

  async function update(reference: ImGroupPinReference, isPin: boolean, isValid: Valid) {
    const { state, busy } = getState();
    // Returns without an error: a second tap during a change, or one before the state is known,
    // simply does nothing.
    if (!isValid() || busy || !state?.enabled || !state.canManage) return;
    const scope = { requireCurrent: () => requireValid(isValid, 'Group pin scope changed') };
    // A read begun earlier could otherwise bring back the pin from before the change.
    reads.end();
    setState({ busy: true, errorMessage: null });
    try {
      const next = isPin
        ? await putImGroupPin(groupId, reference, scope)
        : await deleteImGroupPin(groupId, reference.messageUId, scope);
      scope.requireCurrent();
      // Taken over before the comparison, so that the record shows the service's pin even if it
      // isn't the one asked for. If Two was to be pinned and the answer names One, One is shown
      // and the change fails; so does an unpinning whose answer still holds the same pin.
      accept(next);
      if (isSamePin(next.pin, reference) !== isPin) throw new Error('IM_GROUP_PIN_CHANGED');
    } catch (error) {
      captureError(error, { operation: 'native_im_group_pin_update' });
      // Only its answer may be lost: the next read asks the service.
      groupPinCache.invalidate(membershipScope);
      // With the caller gone there is nobody to tell; busy is still reset below.
      if (!isValid()) return;
      const errorMessage = describeFailure(error);
      setState({ errorMessage });
      throw new Error(errorMessage, { cause: error });
    } finally {
      reads.end();
      setState({ busy: false });
    }
  }

  return {
    getRecord: getState,
    subscribe,

    /** Fails for the poller to slow down. */
    read: async (isValid: Valid): Promise<void> => {
      const { state: held, busy, error: hasFailed } = getState();
      if (busy) return;
      const isCurrent = reads.begin(isValid);
      const fresh = groupPinCache.read(membershipScope);
      if (fresh) {
        // Skips the update when the record already holds this very object and no error, so
        // subscribers aren't called for nothing.
        if (isCurrent() && (fresh !== held || hasFailed)) {
          setState({ state: fresh, error: false });
        }
        return;
      }
      const requireCurrent = () => requireValid(isCurrent, 'Group pin read scope changed');
      try {
        const state = await getImGroupPin(groupId, { requireCurrent });
        if (isCurrent()) accept(state);
      } catch (error) {
        // A read that was overtaken ends quietly: its failure says nothing about the present pin
        // and mustn't slow the poller.
        if (!isCurrent()) return;
        failRead(error);
        throw error;
      }
    },

    /** Pins the message, or unpins it. */
    toggle: async (message: NativeImMessage, isValid: Valid): Promise<void> => {
      const { messageUId, sentTime } = message;
      if (!messageUId || !canBePinned(message, groupId)) return;
      const reference = { messageUId, sentTime };
      // Compared with the pin held now: the same message is unpinned, and another one replaces it
      // without an unpinning first.
      await update(reference, !isSamePin(getState().state?.pin ?? null, reference), isValid);
    },

    remove: async (isValid: Valid): Promise<void> => {
      const pin = getState().state?.pin;
      if (pin) await update(pin, false, isValid);
    },
  };
}

/**
 * Only sent, ordinary messages of this very group qualify; system messages and recalled ones
 * don't.
 */
function canBePinned(message: NativeImMessage, groupId: string): boolean {
  const { conversationKind, targetId, delivery, system, recalled, historySource } = message;
  const isOfGroup = conversationKind === 'group' && targetId === groupId;
  return isOfGroup && delivery === 'sent' && !system && !recalled && historySource !== 'rongcloud';
}

/**
 * Both id and time must agree. No pin at all equals no reference, as its id is undefined.
 */
function isSamePin(pin: ImGroupPinReference | null, reference: ImGroupPinReference): boolean {
  return pin?.messageUId === reference.messageUId && pin.sentTime === reference.sentTime;
}

function requireValid(isValid: Valid, message: string): void {
  if (!isValid()) throw new Error(message);
}

/**
 * Anything without a known code, even a thrown value that is no Error, gets the general text.
 */
function describeFailure(error: unknown): string {
  const message = error instanceof Error ? error.message : '';
  const [, key] = UPDATE_ERRORS.find(([code]) => message.includes(code)) ?? [];
  return t(key ?? 'social.groupPinFailed');
}
