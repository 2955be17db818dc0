/*
 * Puts together what stands below the messages: the notice, the reply preview, the composer, the
 * attachment tray while it is open, and the confirmation of a picked attachment. Text, voice,
 * picker and tray state all come in through `writing`, and the dock only turns them into props and
 * passes taps back. A picked file goes from the tray to `picker`, whose selection the confirmation
 * shows until it is sent or cancelled. Red packets arrive separately as entries that the tray can
 * open.
 */
import { View } from 'react-native';
import type { ImConversationKind } from '@/im/model/conversationKey';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { ImAttachmentConfirmation } from '../../chat-kit/ImAttachmentConfirmation';
import { ImAttachmentTray } from '../../chat-kit/ImAttachmentTray';
import { describeMessageSender } from '../../chat-kit/messageSender';
import { NativeImChatComposer } from '../../chat-kit/NativeImChatComposer';
import { NativeImReplyPreview } from '../../chat-kit/NativeImReplyPreview';
import { useMessageSenderName } from '../../chat-kit/useMessageSenderName';
import { ElsewhereNotice } from '../../messaging-kit/ElsewhereNotice';
import type { ChatRedPacketEntries } from '../../social-wallet/ChatRedPackets';
import type { ChatWriting } from './useChatWriting';
import type { SendRestriction } from './useSendRestriction';

interface ChatDockProps {
  kind: ImConversationKind;
  targetId: string;
  writing: ChatWriting;
  /** Null where there are no red packets. */
  packets: ChatRedPacketEntries | null;
  /** What the group calls its members, by their ids. */
  memberNames: ReadonlyMap<string, string>;
  /**
   * False doesn't close every way to the tray: the composer's attachment button also stays enabled
   * while `writing.call` is set, so a call can be started where nothing can be written.
   */
  canCompose: boolean;
  canMentionAll: boolean;
  /** Why the user can't write here. */
  restriction: SendRestriction | undefined;
}

/** The foot of the chat, with what opens from it. */
export function ChatDock(props: ChatDockProps) {
  const { kind, targetId, writing, packets, canCompose, canMentionAll, restriction } = props;
  const { composer, voice, picker, isTrayOpen, setTrayOpen } = writing;
  const { reply } = composer;
  // Empty without a reply, because the two hooks below must run at each render whether or not
  // there is one. The name passed on is then empty too.
  const replyTo = reply?.senderUserId ?? '';
  const profile = useNativeImSelector((state) => state.profiles.get(replyTo));
  const replyName = useMessageSenderName(
    replyTo,
    reply ? describeMessageSender(reply, profile).name : '',
    props.memberNames.get(replyTo),
  );
  // Wraps an entry so that the tray closes before the entry opens. Without an entry it returns
  // undefined rather than a function that does nothing: while `packets` is null, the tray gets no
  // handler for either red packet button.
  const leaveTrayFor = (open: (() => void) | undefined) =>
    open &&
    (() => {
      setTrayOpen(false);
      open();
    });
  // One flag for images and other attachments, so that picking can't start while another pick or a
  // voice message is under way. With `canAttach` true and `voice.recording` true it is false,
  // though the tray itself stays open. Managed attachments need `canPickManaged` on top.
  const canPick = writing.canAttach && !picker.busy && !voice.recording && !voice.busy;
  return (
    <View>
      <ElsewhereNotice />
      <NativeImReplyPreview message={reply} name={replyName} onCancel={composer.cancelReply} />
      <NativeImChatComposer
        composer={composer}
        voice={voice}
        voiceMode={writing.voiceMode}
        enabled={canCompose}
        attachmentsEnabled={canCompose || writing.call !== undefined}
        mediaBusy={picker.busy}
        attachmentsOpen={isTrayOpen}
        onVoiceModeChange={writing.changeVoiceMode}
        onAttachmentsToggle={writing.toggleTray}
        onTextFocus={() => setTrayOpen(false)}
        mentionGroup={kind === 'group' ? { groupId: targetId, canMentionAll } : undefined}
        error={writing.status}
        {...restriction}
      />
      {isTrayOpen ? (
        <ImAttachmentTray
          canCompose={canPick}
          canSendImage={canPick}
          canSendManagedAttachment={canPick && writing.canPickManaged}
          onImage={() => void picker.pick('image')}
          onOriginalImage={() => void picker.pick('image', true)}
          onVideo={() => void picker.pick('video')}
          onFile={() => void picker.pick('file')}
          onCall={writing.call}
          onFavorite={() => void writing.favorites.show()}
          onSticker={() => void writing.stickers.show()}
          canSendRedPacket={packets?.canCreate}
          onRedPacket={leaveTrayFor(packets?.create)}
          onRedPacketWallet={leaveTrayFor(packets?.showWallet)}
        />
      ) : null}
      <ImAttachmentConfirmation
        attachment={picker.selection}
        busy={picker.confirming}
        error={picker.error}
        onSend={() => void picker.confirm()}
        onClose={picker.cancel}
        onOriginalChange={picker.setOriginal}
      />
    </View>
  );
}
