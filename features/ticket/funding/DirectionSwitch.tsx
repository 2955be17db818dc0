import ArrowUpDown from 'lucide-react-native/icons/arrow-up-down';
import { useEffect, useRef } from 'react';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { useT } from '@/ui/i18n/t';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useTicketTheme } from '../shared/useTicketTheme';

const TURN = { duration: 360, easing: Easing.inOut(Easing.cubic) };
const SHRINK = { duration: 100 };
const SPRING = { damping: 12, stiffness: 250 };

interface DirectionSwitchProps {
  outgoing: boolean;
  disabled: boolean;
  onReverse: () => void;
}

/** Turns with a press; a direction that was chosen elsewhere it just shows. */
export function DirectionSwitch({ outgoing, disabled, onReverse }: DirectionSwitchProps) {
  const t = useT();
  const { softAction, accent } = useTicketTheme();
  const rotation = useSharedValue(outgoing ? 180 : 0);
  const scale = useSharedValue(1);
  const wasPressed = useRef(false);
  useEffect(() => {
    const angle = outgoing ? 180 : 0;
    rotation.set(wasPressed.current ? withTiming(angle, TURN) : angle);
    wasPressed.current = false;
  }, [outgoing, rotation]);
  const discStyle = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  const arrowStyle = useAnimatedStyle(() => ({ transform: [{ rotate: `${rotation.get()}deg` }] }));
  return (
    <Pressable
      accessibilityLabel={t('ticketTransfer.reverse')}
      disabled={disabled}
      onPress={() => {
        wasPressed.current = true;
        scale.set(withSequence(withTiming(0.88, SHRINK), withSpring(1, SPRING)));
        onReverse();
      }}
      style={{ opacity: disabled ? 0.5 : 1 }}
    >
      <Animated.View
        style={[
          {
            width: 44,
            height: 44,
            borderRadius: 22,
            alignItems: 'center',
            justifyContent: 'center',
            backgroundColor: softAction,
          },
          discStyle,
        ]}
      >
        <Animated.View style={arrowStyle}>
          <Icon as={ArrowUpDown} color={accent} />
        </Animated.View>
      </Animated.View>
    </Pressable>
  );
}
