/*
 * Draws a round-ended button, centred, with enough space below it to clear the floating tab bar.
 * The wrapper doesn't place itself at the bottom of the screen; that is up to the parent. It takes
 * no touches itself, while the button inside still does.
 */
import AudioLines from 'lucide-react-native/icons/audio-lines';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarOverlayHeight } from '@/frame/tabs/floatingTabBarInset';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

interface NativeImLiveHostButtonProps {
  label: string;
  /**
   * Blocks presses and also fades the button to an opacity of 0.45.
   */
  disabled: boolean;
  onPress: () => void;
}

/**
 * Comes on top of the overlay height, which is worked out from the bottom inset. The inset must
 * therefore not be added a second time.
 */
const GAP = 12;

/** Stands above the tab bar; what is beside it can still be touched. */
export function NativeImLiveHostButton({ label, disabled, onPress }: NativeImLiveHostButtonProps) {
  const { bottom } = useSafeAreaInsets();
  const { gradientFrom, onGradient } = useBrandTokens();
  return (
    <View
      className="items-center pt-[8px]"
      style={{
        pointerEvents: 'box-none',
        paddingBottom: getFloatingTabBarOverlayHeight(bottom) + GAP,
      }}
    >
      <Pressable
        disabled={disabled}
        className="min-h-[48px] min-w-[156px] flex-row items-center justify-center gap-[8px] rounded-full px-[20px] active:opacity-70"
        style={{ backgroundColor: gradientFrom, opacity: disabled ? 0.45 : 1 }}
        onPress={onPress}
      >
        <Icon as={AudioLines} size={20} color={onGradient} />
        <Text bold style={{ color: onGradient }}>
          {label}
        </Text>
      </Pressable>
    </View>
  );
}
