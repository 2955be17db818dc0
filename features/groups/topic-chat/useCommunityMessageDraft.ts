/*
 * Ties a MessageDraft to React. The holder keeps the draft's state outside the component,
 * useSyncExternalStore redraws when that state changes, and the ports are handed to the holder
 * after each render. The result joins the current state with the holder's own functions.
 */
import { useLayoutEffect, useSyncExternalStore } from 'react';
import { useScopedObject } from '@/im/session/useScopedObject';
import { useFocusRequests } from '../../chat-kit/useFocusRequests';
import { type DraftPorts, MessageDraft } from './MessageDraft';

interface CommunityMessageDraftOptions extends DraftPorts {
  /** Whose draft it is: another one begins anew, with `initialValue`. */
  readonly owner: string;
  readonly initialValue?: string;
}

export type CommunityMessageDraft = ReturnType<typeof useCommunityMessageDraft>;

export function useCommunityMessageDraft(options: CommunityMessageDraftOptions) {
  const { owner, initialValue, ...ports } = options;
  const holder = useScopedObject(owner, () => new MessageDraft(initialValue));
  const state = useSyncExternalStore(holder.subscribe, holder.getState);
  // Without a dependency list this runs after each commit, so the holder works with the ports of
  // the latest render and not those it began with.
  useLayoutEffect(() => holder.follow(ports));
  // Closes a holder when another takes its place or the component unmounts.
  useLayoutEffect(() => () => holder.close(), [holder]);

  const { inputRef } = holder;
  useFocusRequests(inputRef, state.focusRequests);

  const { value, reply } = state.draft;
  return {
    inputRef,
    value,
    reply,
    inputSelection: state.inputSelection,
    mentionQuery: state.mentionQuery,
    error: state.error,
    onChangeText: holder.onChangeText,
    onCursor: holder.onCursor,
    dismissMentions: holder.dismissMentions,
    mentionUser: holder.mentionUser,
    replyTo: holder.replyTo,
    cancelReply: holder.cancelReply,
    send: holder.send,
  };
}
