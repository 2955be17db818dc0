/*
 * Holds everything with which the user puts something into a chat: text, voice, media, favorites,
 * stickers and calls. All sending goes through one sender, and all trouble ends in one status
 * text. Voice, picker and stickers exclude each other by looking at whether those before them are
 * busy, which fixes the order of these hooks. Status, voice mode and tray are kept under the
 * scope, so they belong to one user in one chat.
 */
import '@/ui/i18n/messages/messagingChat';
import { useEffect, useEffectEvent } from 'react';
import { isProductionSelfHostedDeployment } from '@/config/deploymentSwitches';
import { canSendManagedChatAttachment } from '@/im/model/attachmentPolicy';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import type { PrivateCallMediaType } from '@/im/requests/privateCalls';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useScopedState } from '@/im/session/useScopedState';
import { subscribeBackKey } from '@/platform/back-key/subscribeBackKey';
import { t } from '@/ui/i18n/t';
import { useNativeImChatFavorites } from '../../chat-kit/useNativeImChatFavorites';
import { type NativeImSender, useNativeImChatSender } from '../../chat-kit/useNativeImChatSender';
import { useNativeImChatStickers } from '../../chat-kit/useNativeImChatStickers';
import { useNativeImMediaPicker } from '../../chat-kit/useNativeImMediaPicker';
import { useNativeImTextComposer } from '../../chat-kit/useNativeImTextComposer';
import { useNativeImVoiceRecorder } from '../../chat-kit/useNativeImVoiceRecorder';
import type { NativeImChatProps } from '../chatSurfaces';
import { useChatCall } from './useChatCall';

interface ChatWritingOptions extends Pick<NativeImChatProps, 'kind' | 'targetId'> {
  /** Names the chat and its user. */
  readonly scope: string;
  readonly userId: string | undefined;
  readonly canRead: boolean;
  readonly canCompose: boolean;
  /** Whether more than texts may be sent; only who has let the user in takes that. */
  readonly canAttach: boolean;
  readonly canCall: boolean;
  /** Looks after the group. */
  readonly isManager: boolean;
  readonly messages: readonly NativeImMessage[];
  readonly sender: NativeImSender;
  readonly onPrivateMessageSent: () => void;
}

export type ChatWriting = ReturnType<typeof useChatWriting>;

/** All that is written, spoken, picked and kept in the chat, and why it didn't go out. */
export function useChatWriting(options: ChatWritingOptions) {
  const { kind, targetId, scope, userId, canCompose, isManager, onPrivateMessageSent } = options;
  // Narrower than the option of the same name, which doesn't ask whether the user may write at
  // all. The hooks below use this one; the hints about texts only use the option.
  const canAttach = canCompose && options.canAttach;
  const [status, onStatus] = useScopedState<string | null>(scope, null);
  const isConnected = useNativeImSelector(({ connection }) => connection === 'connected');
  const forgetStatus = useEffectEvent(() => onStatus(null));
  // What failed without a connection can be tried again now.
  useEffect(() => {
    // Runs when the connection comes back, and once at the start if it is already there. The
    // status isn't a dependency, so an error that appears while connected stays.
    if (isConnected) forgetStatus();
  }, [isConnected]);
  const [voiceMode, setVoiceMode] = useScopedState(scope, false);
  const [isTrayOpen, setTrayOpen] = useScopedState(scope, false);
  const generation = useNativeImSelector(({ session }) => session.generationRef.current);
  // Made before the composer, favorites and stickers, which all send through it.
  const sender = useNativeImChatSender({
    scope,
    kind,
    targetId,
    sender: options.sender,
    onPrivateMessageSent,
  });
  const composer = useNativeImTextComposer({
    userId,
    generation,
    kind,
    targetId,
    canCompose,
    canMentionAll: isManager,
    messages: options.messages,
    sendText: sender.sendText,
    retryMessage: sender.retryMessage,
    onError: onStatus,
  });
  // Binds the chat to the sender, so the recorder and the picker hand over only what they made.
  const sendAttachment = (attachment: Parameters<typeof sender.sendAttachment>[2]) =>
    sender.sendAttachment(kind, targetId, attachment);
  // Recording needs voice mode as well as the right to attach, so switching back to text also
  // disables the recorder.
  const voice = useNativeImVoiceRecorder({
    scope,
    enabled: canAttach && voiceMode,
    onSend: sendAttachment,
    onError: onStatus,
  });
  // Decides on the narrowed right, so nobody who can't write or attach is offered managed
  // attachments, whatever the deployment or their role.
  const canPickManaged = canSendManagedChatAttachment({
    canCompose: canAttach,
    productionSelfHosted: isProductionSelfHostedDeployment(),
    kind,
    canManageGroup: isManager,
  });
  // Off while a recording runs or is still being handled, so the two can't send at the same time.
  const picker = useNativeImMediaPicker({
    scope,
    enabled: canAttach && !voice.recording && !voice.busy,
    canPickManaged,
    onSend: sendAttachment,
    // The tray closes only after something was sent; a cancelled or failed pick leaves it open.
    onSent: () => setTrayOpen(false),
    onError: onStatus,
  });
  const favorites = useNativeImChatFavorites({
    kind,
    targetId,
    sender,
    canRead: options.canRead,
    canSend: canCompose,
    canSendAttachment: canAttach,
    canSendManagedAttachment: canPickManaged,
    onStatus,
  });
  const stickers = useNativeImChatStickers({
    kind,
    targetId,
    sender,
    enabled: canAttach && !voice.recording && !voice.busy && !picker.busy,
    onStatus,
  });

  // The back key closes what lies open before it leaves the chat.
  const closeTray = useEffectEvent(() => {
    setTrayOpen(false);
    // Reports the key press as handled, so that it doesn't leave the chat as well.
    return true;
  });
  useEffect(() => {
    // Listens only while the tray is open, so otherwise the key keeps its usual effect. The
    // returned value serves as the effect's cleanup and ends the listening.
    if (isTrayOpen) return subscribeBackKey(() => closeTray());
  }, [isTrayOpen]);

  const call = useChatCall({ targetId, voice, onStatus });
  // Shown when the other person hasn't let the user send more than texts.
  const tellTextsOnly = () => onStatus(t('social.privateTextsOnly'));

  return {
    status,
    onStatus,
    composer,
    voice,
    picker,
    favorites,
    stickers,
    canAttach,
    canPickManaged,
    voiceMode,
    // Closes the tray in either direction. Turning voice on needs the right to attach, but turning
    // it off works regardless, so mentions and replies can get back to the text field.
    changeVoiceMode: (isOn: boolean) => {
      setTrayOpen(false);
      if (isOn && !options.canAttach) tellTextsOnly();
      else setVoiceMode(isOn);
    },
    call: options.canCall
      ? (mediaType: PrivateCallMediaType) => {
          // The tray closes at once, without waiting for the recording to end or the call to
          // start. The promise can be dropped because failures become a status.
          setTrayOpen(false);
          void call(mediaType);
        }
      : undefined,
    isTrayOpen,
    setTrayOpen,
    toggleTray: () => {
      // The tray also opens for calls alone: with attachments refused but calls allowed it still
      // toggles. Only when both are missing does the user read why.
      if (options.canAttach || options.canCall) setTrayOpen((isOpen) => !isOpen);
      else tellTextsOnly();
    },
    // Clears the old error first, so a status seen afterwards belongs to this attempt. Only the id
    // is passed on, and the caller can wait for the outcome.
    retry: async ({ id }: NativeImMessage) => {
      onStatus(null);
      await sender.retryMessage(kind, targetId, id);
    },
  };
}
