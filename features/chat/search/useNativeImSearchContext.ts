import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import type { ImConversationKind } from '@/im/model/conversationKey';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { createNativeImSearchContext } from '@/im/session/history/searchContext';
import {
  isSearchedMessage,
  liveSearchWindow,
  type NativeImSearchTarget,
} from '@/im/session/history/searchWindow';
import type { NativeImConnection } from '@/im/session/nativeImState';
import type { NativeImSessionRefs } from '@/im/session/sessionCapture';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImAccountKey } from '@/im/session/useNativeImAccountKey';
import { useNativeImProfilesOf } from '@/im/session/useNativeImProfilesOf';
import { useScopedState } from '@/im/session/useScopedState';

interface SearchContextOptions {
  readonly kind: ImConversationKind;
  readonly targetId: string;
  /** Undefined for a chat that is open at its latest messages. */
  readonly messageId?: string;
  readonly messageSentTime?: number;
  /** Another one asks for the same message again. */
  readonly requestRevision?: number;
  readonly session: NativeImSessionRefs;
  readonly normalMessages: readonly NativeImMessage[];
}

export interface NativeImSearchContextView {
  /** What the chat lists: the message and those before it, or its own messages while inactive. */
  readonly messages: readonly NativeImMessage[];
  readonly loading: boolean;
  readonly error: string | null;
  readonly active: boolean;
  /** Where the searched message stands in `messages`, or the latest one while inactive. */
  readonly initialIndex: number;
  /** Goes back to the latest messages. */
  readonly resumeLatest: () => void;
}

/** How much of a chat can be read now: nothing, what this phone has stored, all. */
const REACH: Readonly<Record<NativeImConnection, number>> = {
  idle: 0,
  connecting: 0,
  reconnecting: 0,
  error: 1,
  connected: 2,
};
const NOTHING: readonly NativeImMessage[] = [];

/** A chat that is open at one message. */
export function useNativeImSearchContext(options: SearchContextOptions): NativeImSearchContextView {
  const { kind, targetId, messageId, messageSentTime, requestRevision, normalMessages } = options;
  const account = useNativeImAccountKey();
  const request = JSON.stringify([
    account,
    kind,
    targetId,
    messageId,
    messageSentTime,
    requestRevision,
  ]);
  const [target] = useScopedState<NativeImSearchTarget | null>(
    request,
    messageId ? { kind, targetId, messageId, messageSentTime } : null,
  );
  const [isResumed, setResumed] = useScopedState(request, false);
  const [context] = useState(() => createNativeImSearchContext(options.session));
  const published = useSyncExternalStore(context.subscribe, context.getWindow);
  const isSignedIn = !account.endsWith(':');
  const sought = isSignedIn && !isResumed ? target : null;

  const open = useEffectEvent((wanted: NativeImSearchTarget) =>
    context.open(wanted, normalMessages),
  );
  const reach = useNativeImSelector(({ connection }) => REACH[connection]);
  const [bestReach, setBestReach] = useScopedState(request, reach);
  if (reach > bestReach) setBestReach(reach);
  // Nothing can be read while the app still connects; what failed offline is sought again online.
  useEffect(() => (sought && bestReach > 0 ? open(sought) : undefined), [sought, bestReach]);

  const window = published?.target === sought ? published : null;
  const found = window ? liveSearchWindow(window.messages, normalMessages) : NOTHING;
  useNativeImProfilesOf(sought ? found.map(({ senderUserId }) => senderUserId) : []);

  const resumeLatest = () => setResumed(true);
  if (!sought) {
    return {
      messages: normalMessages,
      loading: false,
      error: null,
      active: false,
      initialIndex: Math.max(0, normalMessages.length - 1),
      resumeLatest,
    };
  }
  return {
    messages: found,
    loading: window?.loading ?? true,
    error: window?.error ?? null,
    active: true,
    initialIndex: Math.max(
      0,
      found.findIndex((message) => isSearchedMessage(message, sought)),
    ),
    resumeLatest,
  };
}
