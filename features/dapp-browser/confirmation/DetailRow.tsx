import { Text } from '@/ui/text/Text';
import { RuledRow } from './RuledRow';

/** A name and what stands for it, in full: however long the name, the value keeps its place. */
export function DetailRow({ label, value }: { label: string; value: string }) {
  return (
    <RuledRow className="flex-row justify-between gap-[12px]">
      <Text size="sm" className="min-w-0 shrink text-fg-secondary">
        {label}
      </Text>
      <Text selectable size="sm" className="max-w-[64%] shrink-0 text-right text-fg-primary">
        {value}
      </Text>
    </RuledRow>
  );
}
