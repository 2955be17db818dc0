/*
 * Puts mentions into the composer in two ways. The returned function serves taps on people in a
 * group, while an effect handles the person for whom the chat was opened. That second mention
 * waits until the user may write and a name is known, and then happens once.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { personName } from '@/im/model/personName';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import type { NativeImChatProps } from '../chatSurfaces';
import type { ChatWriting } from './useChatWriting';

interface ChatMentionOptions {
  readonly chat: NativeImChatProps;
  readonly canCompose: boolean;
  readonly writing: ChatWriting;
  /** Goes back from older messages to the latest. */
  readonly resumeLatest: () => void;
}

/** Mentions somebody in what the user writes next: whom they pick, and once whom the chat was opened for. */
export function useChatMention(options: ChatMentionOptions) {
  const { chat, canCompose, writing, resumeLatest } = options;
  const { kind, topicId, mentionUserId = '', mentionName } = chat;
  const profile = useNativeImSelector(({ profiles }) => profiles.get(mentionUserId));
  const name = mentionName || personName(profile);
  // Read only on the first render, so a later change of the chat's props doesn't ask for another
  // mention. A chat opened with a topic starts without one.
  const [isPending, setPending] = useState(mentionUserId !== '' && !topicId);

  function mentionUser(userId: string, userName: string): void {
    if (!canCompose || kind !== 'group') return;
    // First back to the latest messages and out of voice mode, so that the text field is there to
    // take the mention.
    resumeLatest();
    writing.changeVoiceMode(false);
    writing.composer.mentionUser({ userId, name: userName });
  }

  const mentionFirst = useEffectEvent(() => {
    // Cleared at once, so that losing and regaining the right to write doesn't mention the person
    // again.
    setPending(false);
    writing.composer.mentionUser({ userId: mentionUserId, name });
  });
  const canMention = isPending && canCompose && name !== '';
  useEffect(() => {
    if (canMention) mentionFirst();
  }, [canMention]);
  return mentionUser;
}
