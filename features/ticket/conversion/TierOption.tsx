/*
 * Draws one choice of the tier page as a radio button: the tier on the left, T1 on the right and
 * an arrow between them, each side with its daily rate. The parent owns the selection; selected
 * only changes the ground, the arrow and the colours. Both sides get the same colour and dimming,
 * so the row reads as one.
 */
import { LinearGradient } from 'expo-linear-gradient';
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import CircleArrowRight from 'lucide-react-native/icons/circle-arrow-right';
import { StyleSheet } from 'react-native';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useTicketTheme } from '../shared/useTicketTheme';
import type { ConvertibleTier } from './conversionIntent';
import { TierBadge } from './TierBadge';

/** In percent. */
const DAILY_RATES = { T1: '0.5', T2: '0.6', T3: '0.7' } as const;

interface TierOptionProps {
  tier: ConvertibleTier;
  selected: boolean;
  onPress: () => void;
}

/** One tier that can be changed into T1. */
export function TierOption({ tier, selected, onPress }: TierOptionProps) {
  const { gradientFrom, gradientTo } = useBrandTokens();
  const theme = useTicketTheme();
  // The selected row lies on the gradient and needs the colour made for it; the others lie on the
  // plain surface.
  const color = selected ? theme.onGradient : theme.primary;
  // The gradient has to be the first child: later siblings are painted over it. It fills the row
  // absolutely and so takes no space in it, and overflow-hidden clips it to the rounded corners.
  return (
    <Pressable
      accessibilityRole="radio"
      aria-checked={selected}
      onPress={onPress}
      className="min-h-[60px] flex-row items-center gap-[8px] overflow-hidden rounded-[16px] px-[12px] py-[10px] active:opacity-80"
      style={{ backgroundColor: theme.surface }}
    >
      {selected ? (
        <LinearGradient
          colors={[gradientFrom, gradientTo]}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={StyleSheet.absoluteFill}
        />
      ) : null}
      <TierSide tier={tier} color={color} dimmed={!selected} />
      <Icon as={selected ? CircleArrowRight : ArrowRight} size="lg" color={color} />
      <TierSide tier="T1" color={color} dimmed={!selected} />
    </Pressable>
  );
}

interface TierSideProps {
  /**
   * Taken from the table's keys, so that a tier without a rate does not compile. T1 is among them
   * because each option shows it as the target.
   */
  tier: keyof typeof DAILY_RATES;
  color: string;
  dimmed: boolean;
}

/**
 * The rates are texts and are printed as written, so T2 reads 0.6% with no rounding. Dimming
 * applies to the whole side, badge included.
 */
function TierSide({ tier, color, dimmed }: TierSideProps) {
  return (
    <Box
      className="min-w-0 flex-1 flex-row items-center justify-center gap-[8px]"
      style={{ opacity: dimmed ? 0.6 : 1 }}
    >
      <TierBadge tier={tier} size={36} />
      <Text size="sm" className="shrink text-center font-medium" style={{ color }}>
        {`${tier}（${DAILY_RATES[tier]}%）`}
      </Text>
    </Box>
  );
}
