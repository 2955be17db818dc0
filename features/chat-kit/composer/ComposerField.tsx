/*
 * Draws the text field of a chat and lays over it the reason why writing is restricted. The
 * composer owns the draft: it gets changes of text and caret from the field, and gives back the
 * value and the selection to show. A locked field is covered by a button, while the layer over an
 * unlocked one lets touches through.
 */
import { StyleSheet, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImChatComposerTextInput } from '../ImChatComposerTextInput';
import type { NativeImTextComposer } from '../useNativeImTextComposer';

interface ComposerFieldProps {
  composer: NativeImTextComposer;
  /** It keeps its place in the page, and the draft. */
  isHidden: boolean;
  /**
   * While this is set, the placeholder stays blank and the screen reader is given this text in its
   * place.
   */
  restriction: string | undefined;
  /** Nobody may write here: a press tells why. */
  isLocked: boolean;
  /** The reason stands elsewhere already. */
  isExplained: boolean;
  /**
   * Takes effect only while the field is locked.
   */
  onExplain: (() => void) | undefined;
  onFocus: () => void;
  onBlur: () => void;
}

export function ComposerField(props: ComposerFieldProps) {
  const { composer, isHidden, restriction, isLocked, isExplained, onFocus, onBlur } = props;
  const t = useT();
  const placeholder = t('social.messageInputPlaceholder');
  // The reason lies where the draft is drawn, so any text in the field, even a space, keeps it
  // away.
  const reason =
    restriction && !isExplained && !composer.text ? (
      <Text size="sm" numberOfLines={1} className="text-fg-muted">
        {restriction}
      </Text>
    ) : null;
  return (
    <View className="min-w-0 flex-1 flex-row" style={isHidden && styles.hidden}>
      <ImChatComposerTextInput
        inputRef={composer.inputRef}
        value={composer.text}
        selection={composer.inputSelection}
        editable={!isHidden && !isLocked}
        placeholder={restriction ? '' : placeholder}
        accessibilityLabel={restriction ?? placeholder}
        onChangeText={composer.onChangeText}
        onSelectionChange={({ nativeEvent }) => composer.onSelectionChange(nativeEvent.selection)}
        onFocus={onFocus}
        onBlur={onBlur}
      />
      {isLocked ? (
        <Pressable
          accessibilityLabel={restriction}
          style={[StyleSheet.absoluteFill, styles.reason]}
          onPress={props.onExplain}
        >
          {reason}
        </Pressable>
      ) : (
        <View pointerEvents="none" style={[StyleSheet.absoluteFill, styles.reason]}>
          {reason}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  hidden: { display: 'none' },
  reason: { justifyContent: 'center', paddingHorizontal: 12 },
});
