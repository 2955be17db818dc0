import { Text } from '@/ui/text/Text';

/** Stands above the transactions of a day. */
export function TxDayLabel({ day }: { day: string }) {
  return (
    <Text size="xs" className="pt-[12px] text-fg-muted">
      {day}
    </Text>
  );
}
