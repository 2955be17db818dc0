/*
 * Shows a labelled address in two halves, one per line, with its first eight and last six
 * characters highlighted. Each line shrinks to fit, and what still doesn't fit is cut on the side
 * away from the highlight. Screen readers get label, whole address and tag as one phrase instead
 * of the pieces.
 */
import type { ReactNode } from 'react';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';

const HEAD_LENGTH = 8;
const TAIL_LENGTH = 6;

interface AddressSummaryRowProps {
  label: string;
  address: string;
  /** A name for the address. */
  tag?: string;
}

/** An address in full on two lines, with the ends in colour that people compare. */
export function AddressSummaryRow({ label, address, tag }: AddressSummaryRowProps) {
  const isLargeText = useFontScale() > 1;
  // An odd character goes to the first line: 42 characters split into 21 and 21, 43 into 22 and
  // 21.
  const middle = Math.ceil(address.length / 2);
  const [first, second] = [address.slice(0, middle), address.slice(middle)];
  // A second half of 21 characters has its tail start at 15. Without the floor of zero, a half of
  // four would give -2, which slice counts from the end, and only its last two characters would be
  // highlighted.
  const tailStart = Math.max(0, second.length - TAIL_LENGTH);
  return (
    <Box
      accessible
      role="group"
      accessibilityLabel={[label, address, tag].filter(Boolean).join(', ')}
      className={
        isLargeText ? 'gap-[6px]' : 'flex-row flex-wrap justify-between gap-x-[20px] gap-y-[6px]'
      }
    >
      <Text numberOfLines={1} className="min-w-[72px] text-[16px] font-bold text-fg-primary">
        {label}
      </Text>
      {/* Goes below a label that would leave it too little room: it must be read in full. */}
      <Box className="ml-auto max-w-full items-end gap-[2px]">
        <AddressLine ellipsizeMode="tail">
          <Highlight>{first.slice(0, HEAD_LENGTH)}</Highlight>
          {first.slice(HEAD_LENGTH)}
        </AddressLine>
        {second ? (
          <AddressLine ellipsizeMode="head">
            {second.slice(0, tailStart)}
            <Highlight>{second.slice(tailStart)}</Highlight>
          </AddressLine>
        ) : null}
        {tag ? (
          <Text
            numberOfLines={1}
            className="mt-[4px] max-w-full rounded-[8px] bg-brand-cancel-surface px-[8px] py-[3px] text-[12px] font-medium leading-[16px] text-fg-secondary"
          >
            {tag}
          </Text>
        ) : null}
      </Box>
    </Box>
  );
}

/**
 * Shared by the line and its highlight, so that both keep the same font, size and line height.
 */
const ADDRESS_TEXT = 'font-mono text-[14px] leading-[20px]';

interface AddressLineProps {
  ellipsizeMode: 'head' | 'tail';
  children: ReactNode;
}

function AddressLine({ ellipsizeMode, children }: AddressLineProps) {
  return (
    <Text
      selectable
      numberOfLines={1}
      ellipsizeMode={ellipsizeMode}
      adjustsFontSizeToFit
      minimumFontScale={0.8}
      className={cn(ADDRESS_TEXT, 'text-right font-medium text-fg-secondary')}
    >
      {children}
    </Text>
  );
}

function Highlight({ children }: { children: string }) {
  return <Text className={cn(ADDRESS_TEXT, 'font-bold text-brand-accent')}>{children}</Text>;
}
