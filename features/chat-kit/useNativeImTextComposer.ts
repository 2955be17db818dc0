/*
 * Connects a TextComposer to the input of one chat. The composer holds the text, selection, reply
 * and mention query, while the hook gives it the newest options after each commit and works out
 * what may be shown or submitted.
 */
import '@/ui/i18n/messages/chatErrors';
import '@/ui/i18n/messages/messageRules';
import '@/ui/i18n/messages/messagingComposer';
import { useLayoutEffect, useSyncExternalStore } from 'react';
import { useScopedObject } from '@/im/session/useScopedObject';
import type { TextComposerPorts } from './composer/sendDraft';
import { TextComposer } from './composer/TextComposer';
import { useFocusRequests } from './useFocusRequests';

export type NativeImTextComposer = ReturnType<typeof useNativeImTextComposer>;

/** What the user is writing in a chat. It outlasts a new session, and is gone with the chat or the user. */
export function useNativeImTextComposer(options: TextComposerPorts) {
  const { userId, kind, targetId, canCompose } = options;
  const scope = [userId, kind, targetId].join(':');
  const composer = useScopedObject(scope, () => new TextComposer());
  const state = useSyncExternalStore(composer.subscribe, composer.getState);
  useLayoutEffect(() => composer.follow(options));
  // Closing depends on the composer alone, so it happens when the user or chat changes or the
  // screen goes, not with each new set of options.
  useLayoutEffect(() => () => composer.close(), [composer]);

  const { inputRef } = composer;
  useFocusRequests(inputRef, state.focusRequests, canCompose);

  // Spaces and line breaks alone don't count as text, though the text itself is returned
  // untrimmed.
  const hasText = state.text.trim() !== '';
  // The mention query is held back in private chats and while the user can't write.
  return {
    inputRef,
    text: state.text,
    inputSelection: state.inputSelection,
    hasText,
    canSubmit: canCompose && hasText && !state.isThrottled,
    mentionQuery: canCompose && kind === 'group' ? state.mentionQuery : undefined,
    reply: state.reply,
    onChangeText: composer.onChangeText,
    onSelectionChange: composer.onSelectionChange,
    dismissMentions: composer.dismissMentions,
    mentionUser: composer.mentionUser,
    replyTo: composer.replyTo,
    cancelReply: composer.cancelReply,
    submit: composer.submit,
  };
}
