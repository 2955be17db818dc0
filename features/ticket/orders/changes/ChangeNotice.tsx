/*
 * Gives the notices about amendments, single cancellations and batches one common look: a title
 * with an optional spinner, details below it and a row of actions. It holds no state and decides
 * nothing; the callers choose the texts and which actions exist.
 */
import type { ReactNode } from 'react';
import { AppButton } from '@/ui/buttons/AppButton';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Spinner } from '@/ui/toolkit/Spinner';
import { useTicketMarketTheme } from '../../shared/useTicketMarketTheme';

interface ChangeNoticeProps {
  title: string;
  busy: boolean;
  children?: ReactNode;
  /** What the user can do about it, as `ChangeAction`s. */
  actions?: ReactNode;
}

/** A change of orders that is under way or whose outcome isn't known. */
export function ChangeNotice({ title, busy, children, actions }: ChangeNoticeProps) {
  const theme = useTicketMarketTheme();
  // The row of actions is left out for null or false. A fragment counts as present even when all
  // its children are null, so a caller without actions should pass null instead of an empty
  // fragment. The title is a polite live region, so a screen reader can announce a changed title
  // without interrupting.
  return (
    <Box
      className="gap-[8px] rounded-[12px] border p-[12px]"
      style={{ borderColor: theme.border, backgroundColor: theme.surfaceMuted }}
    >
      <Box className="flex-row items-center gap-[8px]">
        {busy ? <Spinner size="small" /> : null}
        <Text
          accessibilityLiveRegion="polite"
          className="min-w-0 shrink text-[13px] font-medium leading-[18px]"
          style={{ color: theme.primary }}
        >
          {title}
        </Text>
      </Box>
      {children}
      {actions ? <Box className="-ml-[16px] flex-row flex-wrap">{actions}</Box> : null}
    </Box>
  );
}

/**
 * The small button is stretched to a height of 44 to stay easy to tap, and `w-auto` lets several
 * stand in one row.
 */
export function ChangeAction({ text, onPress }: { text: string; onPress: () => void }) {
  return (
    <AppButton
      variant="ghost"
      size="sm"
      className="min-h-[44px] w-auto"
      text={text}
      onPress={onPress}
    />
  );
}
