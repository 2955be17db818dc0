/*
 * Draws one button for the viewer's bars, with an icon and at times a text. The caller decides
 * when it is disabled; it then looks faded and takes no press.
 */
import { StyleSheet } from 'react-native';
import { Text } from '@/ui/text/Text';
import { useTextTokens } from '@/ui/theme/themeContext';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

interface ViewerActionProps {
  icon: IconGlyph;
  /**
   * For the screen reader; on screen only `text` appears.
   */
  label: string;
  text?: string;
  disabled?: boolean;
  /** Icon and text side by side; others share their bar equally. */
  wide?: boolean;
  onPress: () => void;
}

export function ViewerAction(props: ViewerActionProps) {
  const { icon, label, text, disabled = false, wide = false, onPress } = props;
  const { primary } = useTextTokens();
  return (
    <Pressable
      accessibilityLabel={label}
      accessibilityState={{ disabled }}
      disabled={disabled}
      onPress={onPress}
      style={[styles.action, wide ? styles.wide : styles.equal, { opacity: disabled ? 0.4 : 1 }]}
    >
      <Icon as={icon} size={18} color={primary} />
      {text ? (
        <Text size="sm" numberOfLines={1} className="shrink">
          {text}
        </Text>
      ) : null}
    </Pressable>
  );
}

/**
 * Equal buttons split their bar: four of them in a window 168 wide get 42 each. A wide one follows
 * its content up to 52 % of the bar, so a long text can't push the title out.
 */
const styles = StyleSheet.create({
  action: { height: '100%', flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  equal: { flex: 1, minWidth: 30 },
  wide: { gap: 6, maxWidth: '52%', paddingHorizontal: 14 },
});
