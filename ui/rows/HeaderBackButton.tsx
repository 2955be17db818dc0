/*
 * Draws a back chevron in a press area of 48 points with 8 more of slop around it. A press goes
 * back or home unless the caller gives `onPress`. The caller's style comes last and can replace
 * the size and margin.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import type { StyleProp, ViewStyle } from 'react-native';
import { useT } from '../i18n/t';
import { goBackOrHome } from '../navigation/goBackOrHome';
import { cn } from '../toolkit/cn';
import { Icon } from '../toolkit/Icon';
import { Pressable } from '../toolkit/Pressable';

const GLYPH_SIZE = 26;

interface HeaderBackButtonProps {
  onPress?: () => void;
  iconColor?: string;
  className?: string;
  style?: StyleProp<ViewStyle>;
}

export function HeaderBackButton(props: HeaderBackButtonProps) {
  const { onPress = goBackOrHome, iconColor, className, style } = props;
  const t = useT();
  // The handler is wrapped so that it is called without the press event.
  return (
    <Pressable
      accessibilityLabel={t('common.back')}
      hitSlop={8}
      onPress={() => onPress()}
      className={cn('items-center justify-center active:opacity-70', className)}
      style={[{ width: 48, height: 48, marginLeft: -8 }, style]}
    >
      <Icon as={ChevronLeft} size={GLYPH_SIZE} color={iconColor} />
    </Pressable>
  );
}
