/*
 * Draws a compact text button whose wording, colour and lock are all set by the row that holds it;
 * it keeps no state.
 */
import { Text } from '@/ui/text/Text';
import { cn } from '@/ui/toolkit/cn';
import { Pressable } from '@/ui/toolkit/Pressable';

interface SearchRowActionProps {
  label: string;
  /** Whom or what it is about, for screen readers. */
  subject: string;
  tone: 'accent' | 'secondary' | 'muted';
  disabled: boolean;
  onPress: () => void;
}

/**
 * Class names stand here whole, because a Tailwind build finds classes as literal text and would
 * miss names pieced together at run time.
 */
const TONES = {
  accent: 'text-brand-accent',
  secondary: 'text-fg-secondary',
  muted: 'text-fg-muted',
};

/** The button at the end of a result. */
export function SearchRowAction({ label, subject, tone, disabled, onPress }: SearchRowActionProps) {
  // The spoken label adds the subject, so that "Follow" in a row about Ann is read as "Follow Ann"
  // and equal buttons can be told apart.
  return (
    <Pressable
      accessibilityLabel={`${label} ${subject}`}
      disabled={disabled}
      className="min-h-[44px] min-w-[56px] max-w-[104px] items-center justify-center active:opacity-70"
      onPress={onPress}
    >
      <Text size="sm" numberOfLines={2} className={cn('text-center font-medium', TONES[tone])}>
        {label}
      </Text>
    </Pressable>
  );
}
