import { isProductionSelfHostedDeployment } from '@/config/deploymentSwitches';
import { canSendManagedChatAttachment } from '@/im/model/attachmentPolicy';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useScopedState } from '@/im/session/useScopedState';
import { type NativeImSender, useNativeImChatSender } from '../../chat-kit/useNativeImChatSender';
import { useNativeImMediaPicker } from '../../chat-kit/useNativeImMediaPicker';
import { useNativeImTextComposer } from '../../chat-kit/useNativeImTextComposer';
import { useNativeImVoiceRecorder } from '../../chat-kit/useNativeImVoiceRecorder';
import type { NativeImChatProps } from '../chatSurfaces';

interface ChatWritingOptions extends Pick<NativeImChatProps, 'kind' | 'targetId'> {
  /** Names the chat and its user. */
  readonly scope: string;
  readonly userId: string | undefined;
  readonly canCompose: boolean;
  /** Looks after the group. */
  readonly isManager: boolean;
  readonly sender: NativeImSender;
  readonly onPrivateMessageSent: () => void;
}

export type ChatWriting = ReturnType<typeof useChatWriting>;

/** All that is written, spoken and picked in the chat, and why it didn't go out. */
export function useChatWriting(options: ChatWritingOptions) {
  const { kind, targetId, scope, userId, canCompose, isManager, onPrivateMessageSent } = options;
  const [status, onStatus] = useScopedState<string | null>(scope, null);
  const [voiceMode, setVoiceMode] = useScopedState(scope, false);
  const [isTrayOpen, setTrayOpen] = useScopedState(scope, false);
  const generation = useNativeImSelector(({ session }) => session.generationRef.current);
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
    sendText: sender.sendText,
    onError: onStatus,
  });
  const sendAttachment = (attachment: Parameters<typeof sender.sendAttachment>[2]) =>
    sender.sendAttachment(kind, targetId, attachment);
  const voice = useNativeImVoiceRecorder({
    scope,
    enabled: canCompose && voiceMode,
    onSend: sendAttachment,
    onError: onStatus,
  });
  const canPickManaged = canSendManagedChatAttachment({
    canCompose,
    productionSelfHosted: isProductionSelfHostedDeployment(),
    kind,
    canManageGroup: isManager,
  });
  const picker = useNativeImMediaPicker({
    scope,
    enabled: canCompose && !voice.recording && !voice.busy,
    canPickManaged,
    onSend: sendAttachment,
    onSent: () => setTrayOpen(false),
    onError: onStatus,
  });

  return {
    status,
    onStatus,
    composer,
    voice,
    picker,
    canPickManaged,
    voiceMode,
    changeVoiceMode: (isOn: boolean) => {
      setTrayOpen(false);
      setVoiceMode(isOn);
    },
    isTrayOpen,
    setTrayOpen,
    retry: async ({ id }: NativeImMessage) => {
      onStatus(null);
      await sender.retryMessage(kind, targetId, id);
    },
  };
}
