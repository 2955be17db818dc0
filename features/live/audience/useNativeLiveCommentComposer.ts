/*
 * Connects a text field to a CommentDraft, which holds the text and the sending state. Edits go
 * from the field into the draft, send goes from the draft to the chatroom, and the result comes
 * back through the store subscription.
 */
import '@/ui/i18n/messages/chatErrors';
import { useRef, useSyncExternalStore } from 'react';
import type { TextInput } from 'react-native';
import { useLatest } from '@/im/session/useLatest';
import { useScopedObject } from '@/im/session/useScopedObject';
import { sendImLiveChatroomText } from '@/im/transport/sending';
import { CommentDraft } from './CommentDraft';

interface CommentComposerInput {
  readonly roomId: string;
  /** Empty while nobody is signed in. */
  readonly userId: string;
  /** Another function for each user, session and room. */
  readonly isCurrent: () => boolean;
  readonly canSend: boolean;
  readonly onError: (text: string | null) => void;
}

export function useNativeLiveCommentComposer(input: CommentComposerInput) {
  const { roomId, userId, isCurrent } = input;
  const latest = useLatest(() => input);
  const inputRef = useRef<TextInput>(null);
  // The native field is cleared directly through its ref; before it is mounted or after it is gone
  // this does nothing.
  const clearField = useLatest(() => inputRef.current?.clear());
  const draft = useScopedObject(
    isCurrent,
    () =>
      new CommentDraft(roomId, {
        isCurrent,
        // canSend is read at the time of sending, but userId is the one from when the draft was
        // built. That fits because isCurrent differs for each user and so brings a new draft.
        canSend: () => latest().canSend && userId !== '',
        send: (text) => sendImLiveChatroomText(roomId, text, userId),
        clearField,
        onError: (text) => latest().onError(text),
      }),
  );
  const { text, isSending } = useSyncExternalStore(draft.subscribe, draft.getState);
  return { inputRef, value: text, onChangeText: draft.edit, send: draft.send, sending: isSending };
}
