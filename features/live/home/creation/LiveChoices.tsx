/*
 * Draws the choices of the live room form in three shapes: a tile, a wide row and a small option
 * with no subtitle. They share useChoiceLook for their colours, and the two with a subtitle also
 * share radio for role, label and press. None of them keeps the choice: active comes from the
 * caller, who has to change it after onPress.
 */
import Check from 'lucide-react-native/icons/check';
import { View } from 'react-native';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { styles } from '../../details/liveSheetStyles';

interface LiveChoiceProps {
  icon: IconGlyph;
  title: string;
  subtitle: string;
  active: boolean;
  onPress: () => void;
}

/**
 * Two hex digits of opacity, put after the accent colour: 1F is 31 of 255, about 12 percent. This
 * works only while the accent is written as # with six digits; with rgb() or a short form the
 * result would be no valid colour.
 */
const TINT = '1F';

/** A tile; two of them stand side by side. */
export function LiveModeChoice(props: LiveChoiceProps) {
  const { icon, title, subtitle, active } = props;
  const look = useChoiceLook(active);
  return (
    <Pressable {...radio(props)} style={[styles.modeChoice, look.frame]}>
      <View style={styles.modeTitleRow}>
        <Icon as={icon} size={20} color={look.color} />
        <RadioMark active={active} />
      </View>
      <Text style={styles.choiceTitle}>{title}</Text>
      <Text style={[styles.choiceSubtitle, { color: look.muted }]}>{subtitle}</Text>
    </Pressable>
  );
}

/** A row as wide as the sheet. */
export function LiveCreateChoice(props: LiveChoiceProps) {
  const { icon, title, subtitle, active } = props;
  const look = useChoiceLook(active);
  return (
    <Pressable {...radio(props)} style={[styles.typeChoice, look.frame]}>
      <View style={styles.choiceIcon}>
        <Icon as={icon} size={20} color={look.color} />
      </View>
      <View style={styles.choiceCopy}>
        <Text numberOfLines={2} style={styles.choiceTitle}>
          {title}
        </Text>
        <Text style={[styles.choiceSubtitle, { color: look.muted }]}>{subtitle}</Text>
      </View>
      <RadioMark active={active} />
    </Pressable>
  );
}

/** One of the few who can be meant: who may see the room. */
export function LiveVisibilityChoice(props: Omit<LiveChoiceProps, 'subtitle'>) {
  // Sets its radio props itself, because the helper builds the label from title and subtitle, and
  // without a subtitle it would say "undefined".
  const { icon, title, active, onPress } = props;
  const look = useChoiceLook(active);
  return (
    <Pressable
      role="radio"
      accessibilityLabel={title}
      aria-checked={active}
      className="active:opacity-70"
      style={[styles.visibilityChoice, look.frame]}
      onPress={onPress}
    >
      <Icon as={icon} size={16} color={look.color} />
      <Text style={styles.visibilityLabel}>{title}</Text>
    </Pressable>
  );
}

/**
 * Only paints the state. The role and aria-checked belong to the pressable around it, so a screen
 * reader meets one radio and not two.
 */
function RadioMark({ active }: { active: boolean }) {
  const { accentHighlight, onGradient } = useBrandTokens();
  const { muted } = useTextTokens();
  const look = active
    ? { borderColor: accentHighlight, backgroundColor: accentHighlight }
    : { borderColor: muted };
  return (
    <View style={[styles.radio, look]}>
      {active ? <Icon as={Check} size={12} color={onGradient} /> : null}
    </View>
  );
}

/**
 * Returns props to spread onto a Pressable. The label joins both texts, so a title "A" with the
 * subtitle "B" is read as "A, B".
 */
function radio({ title, subtitle, active, onPress }: LiveChoiceProps) {
  return {
    role: 'radio' as const,
    accessibilityLabel: `${title}, ${subtitle}`,
    'aria-checked': active,
    className: 'active:opacity-70',
    onPress,
  };
}

/**
 * A hook, so it has to be called on every render and outside conditions. The icon's colour and the
 * frame change with active, while muted is the same either way and keeps subtitles quiet on a
 * chosen tile.
 */
export function useChoiceLook(active: boolean) {
  const { accentHighlight, actionSurface, sheetBorder } = useBrandTokens();
  const { secondary, muted } = useTextTokens();
  return {
    color: active ? accentHighlight : secondary,
    muted,
    frame: active
      ? { borderColor: accentHighlight, backgroundColor: `${accentHighlight}${TINT}` }
      : { borderColor: sheetBorder, backgroundColor: actionSurface },
  };
}
