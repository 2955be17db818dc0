/*
 * Shows either a notice that the user can't write here, or a row with an attachment button, a text
 * field and a send button, plus a sheet for attachments. The text belongs to the caller: it comes
 * in as value and changes go back through the callbacks. Only whether the tray is open is kept
 * here. Three conditions build on each other, from may edit to may send something to has text to
 * send, and they enable the field, the attachments and the send button in turn.
 */
import '@/ui/i18n/messages/communityChat';
import '@/ui/i18n/messages/messagingChat';
import '@/ui/i18n/messages/messagingComposer';
import Plus from 'lucide-react-native/icons/plus';
import { type Ref, useState } from 'react';
import { Keyboard, type TextInput } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { ImAttachmentTray } from '../../chat-kit/ImAttachmentTray';
import { ImChatComposerIconAction } from '../../chat-kit/ImChatComposerIconAction';
import { ImChatComposerRow } from '../../chat-kit/ImChatComposerRow';
import { ImChatComposerSendAction } from '../../chat-kit/ImChatComposerSendAction';
import { ImChatComposerTextInput } from '../../chat-kit/ImChatComposerTextInput';

interface CommunityChatComposerProps {
  value: string;
  inputRef?: Ref<TextInput>;
  selection?: { start: number; end: number };
  /** The user may write in the conversation. */
  canPost: boolean;
  /** Something can be sent now. */
  canSend: boolean;
  /** A message is on its way. */
  busy: boolean;
  /** Whether the user may write isn't known yet. */
  verificationPending?: boolean;
  /** Why they may not. */
  readOnlyReason?: string;
  onChangeText?: (text: string) => void;
  /**
   * Receives the end of the selection, so a selected range counts as a cursor at its end.
   */
  onCursor?: (position: number) => void;
  onSend?: () => void;
  onPick?: (kind: 'image' | 'video' | 'file', original?: boolean) => void;
}

const MAX_LENGTH = 4000;

/** The foot of a topic's chat: its field, and what opens from it. */
export function CommunityChatComposer(props: CommunityChatComposerProps) {
  const { value, canPost, canSend, busy, verificationPending = false, onPick } = props;
  const t = useT();
  const [isTrayOpen, setTrayOpen] = useState(false);
  // While the right to write is still being checked the row stays, with its field locked, so the
  // notice doesn't flash up for someone who turns out to be allowed.
  if (!canPost && !verificationPending) {
    return (
      <ImChatComposerRow>
        <Text size="sm" className="min-h-[44px] flex-1 py-[12px] text-center text-fg-muted">
          {props.readOnlyReason ?? t('community.messages.readOnly')}
        </Text>
      </ImChatComposerRow>
    );
  }

  const isEditable = canPost && !verificationPending;
  // Governs attachments, which need no text. With canPost true and busy true the field can still
  // be edited, but neither tray nor send button can be used.
  const isOpen = isEditable && canSend && !busy;
  // Returns a handler for one kind of attachment. The tray closes before the caller hears of the
  // choice; only the original image passes a second argument.
  const pick = (kind: 'image' | 'video' | 'file', original?: boolean) => () => {
    setTrayOpen(false);
    onPick?.(kind, original);
  };
  const placeholder = t('community.messages.placeholder');
  // Spaces and line breaks alone don't count as text, so the send button stays disabled for them.
  const isReady = isOpen && value.trim() !== '';
  return (
    <>
      <ImChatComposerRow>
        <ImChatComposerIconAction
          label={t('social.messageAttachments')}
          icon={Plus}
          disabled={!isOpen}
          expanded={isTrayOpen}
          onPress={() => {
            // Keyboard and tray take turns: opening the tray puts the keyboard away, and focusing
            // the field closes the tray.
            Keyboard.dismiss();
            setTrayOpen(true);
          }}
        />
        <ImChatComposerTextInput
          inputRef={props.inputRef ?? null}
          value={value}
          selection={props.selection}
          editable={isEditable}
          maxLength={MAX_LENGTH}
          placeholder={placeholder}
          accessibilityLabel={placeholder}
          onChangeText={props.onChangeText}
          onSelectionChange={({ nativeEvent }) => props.onCursor?.(nativeEvent.selection.end)}
          onFocus={() => setTrayOpen(false)}
        />
        <ImChatComposerSendAction
          caption={t('social.send')}
          isReady={isReady}
          disabled={!isReady}
          busy={busy}
          onPress={props.onSend}
        />
      </ImChatComposerRow>
      <SheetShell isOpen={isTrayOpen && canPost} onClose={() => setTrayOpen(false)}>
        <SheetHeader
          title={t('social.messageAttachments')}
          noBorder
          onClose={() => setTrayOpen(false)}
        />
        <ImAttachmentTray
          canCompose={isOpen}
          canSendImage={isOpen}
          canSendManagedAttachment={isOpen}
          onImage={pick('image')}
          onOriginalImage={pick('image', true)}
          onVideo={pick('video')}
          onFile={pick('file')}
        />
      </SheetShell>
    </>
  );
}
