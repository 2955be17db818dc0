import { Text } from '@/ui/text/Text';

/** Tells what is the user's own phone or session. */
export function SecurityMark({ children }: { children: string }) {
  return (
    <Text bold className="text-fg-primary">
      {children}
    </Text>
  );
}
