/*
 * Shows a button's text, or nothing at all when it is missing or empty.
 */
import { Text } from '../text/Text';
import { cn } from '../toolkit/cn';

export function ButtonLabel({ text, className }: { text?: string; className: string }) {
  if (!text) return null;
  return (
    <Text className={cn('shrink text-center text-[16px] font-bold leading-[22px]', className)}>
      {text}
    </Text>
  );
}
