/*
 * Lays out the bottom of a chat: notices and mention suggestions on top, then a row with the voice
 * switch, the field, and either the voice button or the send slot. The draft and the recorder
 * belong to the caller and come in as objects; this component works out from them and the
 * permission props what can be used at the moment. The text field stays mounted in voice mode and
 * is only told to hide. Leaving that mode gives it the focus back through the hook at the end.
 */
import '@/ui/i18n/messages/messagingChat';
import '@/ui/i18n/messages/messagingComposer';
import '@/ui/i18n/messages/messagingVoice';
import AudioLines from 'lucide-react-native/icons/audio-lines';
import KeyboardIcon from 'lucide-react-native/icons/keyboard';
import MicOff from 'lucide-react-native/icons/mic-off';
import Plus from 'lucide-react-native/icons/plus';
import { type ComponentProps, useEffect, useEffectEvent, useRef } from 'react';
import { Keyboard, View } from 'react-native';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { ImInlineNotice } from '../messaging-kit/ImInlineNotice';
import { ComposerField } from './composer/ComposerField';
import { SendSlot } from './composer/SendSlot';
import { useKeyboardHold } from './composer/useKeyboardHold';
import { VoiceButton } from './composer/VoiceButton';
import { ImChatComposerIconAction } from './ImChatComposerIconAction';
import { ImChatComposerRow } from './ImChatComposerRow';
import { NativeImMentionSuggestions } from './NativeImMentionSuggestions';
import type { NativeImTextComposer } from './useNativeImTextComposer';
import type { NativeImVoiceRecorder } from './voice/types';

interface NativeImChatComposerProps {
  composer: NativeImTextComposer;
  voice: NativeImVoiceRecorder;
  /** Speaking takes the place of writing. */
  voiceMode: boolean;
  /** Whether the user may write here now. */
  enabled: boolean;
  /**
   * Follows enabled if left out, but can be set apart from it, so that a user may write and yet
   * not attach anything.
   */
  attachmentsEnabled?: boolean;
  /** An attachment is being picked or sent. */
  mediaBusy: boolean;
  attachmentsOpen: boolean;
  onVoiceModeChange: (isOn: boolean) => void;
  onAttachmentsToggle: () => void;
  onTextFocus: () => void;
  /** Left out in private chats. */
  mentionGroup?: Omit<ComponentProps<typeof NativeImMentionSuggestions>, 'composer'>;
  error: string | null;
  /** Why the user can't write here. */
  sendRestriction?: string;
  /** Nobody knows yet whether the user can. */
  checkingSendPermission?: boolean;
  /**
   * Giving this moves the restriction into a notice with a retry button above the row, and tells
   * the field that it is explained already.
   */
  onRetryRestriction?: () => void;
  onExplainRestriction?: () => void;
}

/** Where messages are written, spoken and picked. */
export function NativeImChatComposer(props: NativeImChatComposerProps) {
  const { composer, voice, voiceMode, enabled, attachmentsEnabled = enabled, mediaBusy } = props;
  // A restriction locks the field only once the check is over; while it runs, the text is passed
  // on but the field isn't locked.
  const { mentionGroup, error, sendRestriction, checkingSendPermission = false } = props;
  const { onRetryRestriction, onExplainRestriction } = props;
  const t = useT();
  const { errorAccent } = useBrandTokens();
  // The hook has to stay on the left: behind the && it would be skipped whenever writing is
  // disabled, and the order of hooks would change.
  const isFocusable = useNativeImSceneFocus() && enabled;
  const keyboard = useKeyboardHold(composer.inputRef, isFocusable);
  useFocusAfterVoice(composer, voiceMode, isFocusable);
  // Blocks the voice switch and the attachments and is passed to the send slot. The voice button
  // goes by its own rule, because a running recording must not disable the very button that
  // controls it; it also stays usable while the recorder is busy preparing.
  const busy = mediaBusy || voice.busy || voice.recording;
  // The send slot offers an explanation only if writing is disabled and nothing is in progress.
  // The field gets the callback unfiltered.
  const onExplain = enabled || busy ? undefined : onExplainRestriction;

  // Built once, as it stands in one of two places: beside the voice button, or inside the send
  // slot as its child.
  const attachments = (
    <ImChatComposerIconAction
      label={t('social.messageAttachments')}
      icon={Plus}
      disabled={!attachmentsEnabled || busy}
      expanded={props.attachmentsOpen}
      onPress={() => {
        // The keyboard goes first, so that it doesn't compete with the attachments for the space
        // below.
        Keyboard.dismiss();
        props.onAttachmentsToggle();
      }}
    />
  );
  return (
    <View>
      {sendRestriction && onRetryRestriction ? (
        <ImInlineNotice message={sendRestriction} icon={MicOff} onRetry={onRetryRestriction} />
      ) : null}
      {error ? (
        <Text
          size="sm"
          accessibilityLiveRegion="polite"
          className="px-[12px] py-[4px]"
          style={{ color: errorAccent }}
        >
          {error}
        </Text>
      ) : null}
      {mentionGroup && !voiceMode && enabled ? (
        <NativeImMentionSuggestions composer={composer} {...mentionGroup} />
      ) : null}
      <ImChatComposerRow>
        <ImChatComposerIconAction
          label={t(voiceMode ? 'social.voiceSwitchToText' : 'social.voiceSwitchToVoice')}
          icon={voiceMode ? KeyboardIcon : AudioLines}
          disabled={!enabled || busy}
          onPress={() => {
            Keyboard.dismiss();
            props.onVoiceModeChange(!voiceMode);
          }}
        />
        <ComposerField
          composer={composer}
          isHidden={voiceMode}
          restriction={sendRestriction}
          isLocked={sendRestriction !== undefined && !checkingSendPermission}
          isExplained={onRetryRestriction !== undefined}
          onExplain={onExplainRestriction}
          onFocus={props.onTextFocus}
          onBlur={keyboard.onBlur}
        />
        {voiceMode ? (
          <>
            <VoiceButton
              voice={voice}
              isUsable={enabled && !mediaBusy && (!voice.busy || voice.preparing)}
            />
            {attachments}
          </>
        ) : (
          <SendSlot
            composer={composer}
            enabled={enabled}
            busy={busy}
            onExplain={onExplain}
            holdKeyboard={keyboard.hold}
          >
            {attachments}
          </SendSlot>
        )}
      </ImChatComposerRow>
    </View>
  );
}

/** Whoever comes back from speaking wants to write. */
function useFocusAfterVoice(
  { inputRef }: NativeImTextComposer,
  voiceMode: boolean,
  isFocusable: boolean,
): void {
  // Starts with the current mode, so a chat that opens in text mode doesn't grab the focus.
  const wasVoiceMode = useRef(voiceMode);
  // An effect event reads isFocusable as it is when the frame runs. As a dependency instead, each
  // change of it would rerun the effect and cancel a focus still waiting.
  const focus = useEffectEvent(() => {
    if (isFocusable) inputRef.current?.focus();
  });
  useEffect(() => {
    const isBack = wasVoiceMode.current && !voiceMode;
    // Must be noted before the early return, or entering voice mode would go unrecorded and the
    // way back would never be noticed. From true to false isBack is true once; from false to true
    // it is false.
    wasVoiceMode.current = voiceMode;
    if (!isBack) return;
    // Waits a frame so that the field is shown again before it is focused; the cleanup drops the
    // request if the mode changes or the chat closes first.
    const frame = requestAnimationFrame(() => focus());
    return () => cancelAnimationFrame(frame);
  }, [voiceMode]);
}
