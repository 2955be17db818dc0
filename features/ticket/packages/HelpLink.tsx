import CircleQuestionMark from 'lucide-react-native/icons/circle-question-mark';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

interface HelpLinkProps {
  text: string;
  /** Where the text itself doesn't tell what a press does. */
  accessibilityLabel?: string;
  onPress: () => void;
}

/** Right-aligned words that lead to the rules. */
export function HelpLink({ text, accessibilityLabel = text, onPress }: HelpLinkProps) {
  return (
    <Pressable
      accessibilityLabel={accessibilityLabel}
      onPress={onPress}
      className="min-h-[44px] max-w-full flex-row items-center justify-end gap-[4px] self-end active:opacity-70"
    >
      <Text className="shrink text-right text-[12px] leading-[16px] text-brand-accent">{text}</Text>
      <Icon as={CircleQuestionMark} size="xs" className="text-brand-accent" />
    </Pressable>
  );
}
