/*
 * Renders the comment field of a live room with an emoji tray, a send button and an optional
 * button for the room's other controls. The text belongs to the parent: typing and emoji both go
 * out through onChangeText and return as value. Only the tray's open state is held here, and tray
 * and keyboard take turns, as focusing the field closes the tray and the emoji button dismisses
 * the keyboard.
 */
import '@/ui/i18n/messages/liveStage';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import Send from 'lucide-react-native/icons/send-horizontal';
import Smile from 'lucide-react-native/icons/smile';
import { type RefObject, useState } from 'react';
import { Keyboard, StyleSheet, TextInput, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens, useThemeTokenMode } from '@/ui/theme/themeContext';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';

interface NativeImLiveComposerProps {
  value: string;
  onChangeText: (text: string) => void;
  onSend: () => unknown;
  disabled?: boolean;
  presentation?: 'audio' | 'video';
  inputRef: RefObject<TextInput | null>;
  sending: boolean;
  /** The room's other controls are hidden. */
  controlsCollapsed: boolean;
  /**
   * Without this handler the button for the other controls isn't drawn at all.
   */
  onToggleControls?: () => void;
}

/**
 * Counted in UTF-16 units, as string length does, so each emoji below takes two.
 */
const LONGEST = 200;
const EMOJI = ['🌹', '👏', '👍', '❤️', '🎉', '🔥'];

/** Writes a comment in a live room. */
export function NativeImLiveComposer(props: NativeImLiveComposerProps) {
  const { value, onChangeText, disabled = false, presentation = 'audio', sending } = props;
  const t = useT();
  const brand = useBrandTokens();
  const text = useTextTokens();
  const theme = useThemeTokenMode();
  const fontScale = useFontScale();
  const [isTrayOpen, setTrayOpen] = useState(false);
  const isVideo = presentation === 'video';
  // Text of nothing but spaces can't be sent, though the value itself is passed on untrimmed.
  const canSend = !disabled && !sending && value.trim() !== '';
  const size = isVideo ? styles.videoButton : styles.button;
  const send = () => {
    // Checked here as well as on the button, because the keyboard's send key calls this directly
    // and knows nothing of the button's disabled state.
    if (canSend) void props.onSend();
  };
  // Built once and placed by presentation: before the emoji button for audio, at the end of the
  // row for video.
  const toggle = props.onToggleControls ? (
    <ComposerButton
      icon={props.controlsCollapsed ? ChevronUp : ChevronDown}
      label={t(props.controlsCollapsed ? 'social.liveShowControls' : 'social.liveHideControls')}
      expanded={!props.controlsCollapsed}
      size={size}
      onPress={props.onToggleControls}
    />
  ) : null;
  return (
    <View>
      {isTrayOpen ? (
        <View style={styles.tray}>
          {EMOJI.map((emoji) => {
            // The field's maxLength limits typing only, so the tray checks for itself: with 199
            // characters held, an emoji would make 201 and is switched off, while at 198 it still
            // fits.
            const isFull = value.length + emoji.length > LONGEST;
            const isOff = disabled || sending || isFull;
            return (
              <Pressable
                key={emoji}
                accessibilityLabel={emoji}
                disabled={isOff}
                style={[styles.button, { opacity: isOff ? 0.4 : 1 }]}
                onPress={() => onChangeText(value + emoji)}
              >
                <Text size="xl">{emoji}</Text>
              </Pressable>
            );
          })}
        </View>
      ) : null}
      <View style={styles.row}>
        <TextInput
          ref={props.inputRef}
          value={value}
          onChangeText={onChangeText}
          editable={!disabled}
          maxLength={LONGEST}
          accessibilityLabel={t('social.liveComposerPlaceholder')}
          placeholder={t(disabled ? 'social.liveChatNotReady' : 'social.liveComposerPlaceholder')}
          placeholderTextColor={text.muted}
          returnKeyType="send"
          submitBehavior="submit"
          onSubmitEditing={send}
          onFocus={() => setTrayOpen(false)}
          allowFontScaling={false}
          keyboardAppearance={theme}
          style={[
            styles.field,
            {
              color: text.primary,
              backgroundColor: brand.actionSurface,
              fontSize: Math.round(13 * fontScale),
            },
          ]}
        />
        {isVideo ? null : toggle}
        <ComposerButton
          icon={Smile}
          label={t('social.liveEmoji')}
          expanded={isTrayOpen}
          color={isTrayOpen ? brand.accentHighlight : undefined}
          size={size}
          onPress={() => {
            // Dismissed first, so the tray opens without the keyboard up. Closing the tray doesn't
            // bring the keyboard back.
            Keyboard.dismiss();
            setTrayOpen(!isTrayOpen);
          }}
        />
        <Pressable
          accessibilityLabel={t('social.liveSend')}
          accessibilityState={{ disabled: !canSend, busy: sending }}
          disabled={!canSend}
          onPress={send}
          style={size}
        >
          {sending ? (
            <Spinner />
          ) : (
            <Icon as={Send} size={20} color={canSend ? brand.accentHighlight : text.muted} />
          )}
        </Pressable>
        {isVideo ? toggle : null}
      </View>
    </View>
  );
}

/**
 * What the emoji button and the controls button share. expanded is passed to screen readers as the
 * state of what the button opens, and a missing color falls back to the secondary text colour.
 */
interface ComposerButtonProps {
  icon: IconGlyph;
  label: string;
  expanded: boolean;
  color?: string;
  size: object;
  onPress: () => void;
}

function ComposerButton({ icon, label, expanded, color, size, onPress }: ComposerButtonProps) {
  const { secondary } = useTextTokens();
  return (
    <Pressable
      accessibilityLabel={label}
      accessibilityState={{ expanded }}
      onPress={onPress}
      style={size}
    >
      <Icon as={icon} size={20} color={color ?? secondary} />
    </Pressable>
  );
}

/**
 * The const assertion keeps the literal types that the style typings ask for; as plain strings the
 * spreads below wouldn't type-check.
 */
const centred = { alignItems: 'center', justifyContent: 'center' } as const;

/**
 * The field takes the width that the buttons leave, and its minWidth of 0 lets it shrink in a
 * narrow row. Video buttons are 38 wide instead of at least 44, which leaves the field more room.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  tray: { flexDirection: 'row', justifyContent: 'space-around' },
  field: { flex: 1, minWidth: 0, minHeight: 40, borderRadius: 20, paddingHorizontal: 14 },
  button: { ...centred, minWidth: 44, height: 44 },
  videoButton: { ...centred, width: 38, height: 40 },
});
