/*
 * Ties the form, the notice of a pending request and the review to one entry hook. The draft
 * belongs to the parent: the form reports edits through `onChange`, and the hook works with the
 * draft that comes back. A review starts from the form with a new order or from the notice with a
 * retry.
 */
import '@/ui/i18n/messages/ticketOrder';
import '@/ui/i18n/messages/ticketPlacement';
import '@/ui/i18n/messages/ticketTrade';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { Box } from '@/ui/toolkit/Box';
import type { TicketOrderDraft } from '../shared/orderDraft';
import { useTicketOrderEntry } from './entry/useTicketOrderEntry';
import type { TicketOrderConditions } from './orderRules';
import { TicketOrderForm } from './TicketOrderForm';
import { TicketOrderRequestNotice } from './TicketOrderRequestNotice';
import { TicketOrderReview } from './TicketOrderReview';

interface TicketOrderEntryProps extends TicketOrderConditions {
  funds: TicketFunds;
  draft: TicketOrderDraft;
  onChange: (draft: TicketOrderDraft) => void;
  /** The account is known and may trade. */
  tradingEnabled: boolean;
  onRefreshAgreement?: () => void;
  /** After each order that the market has confirmed. */
  onConfirmed: () => void;
  showSideTabs?: boolean;
  compact?: boolean;
}

/** The order panel: what is still pending, the form, and the review. */
export function TicketOrderEntry(props: TicketOrderEntryProps) {
  // Layout props are taken off first, then the order conditions. What is left goes to the hook as
  // it is, so a prop added to the interface reaches it without a change here.
  const { draft, onChange, showSideTabs = true, compact = false, ...rest } = props;
  const { market, usdtAvailable, t1Available, agreement, ...input } = rest;
  const conditions = { market, usdtAvailable, t1Available, agreement };
  const entry = useTicketOrderEntry({ ...input, draft, conditions });
  return (
    <Box className="gap-[12px]">
      <TicketOrderRequestNotice
        placement={entry.placement}
        onRetry={entry.reviewRetry}
        agreementChanged={entry.agreementChanged}
      />
      <TicketOrderForm
        draft={draft}
        onChange={onChange}
        conditions={conditions}
        enabled={entry.enabled}
        onReview={entry.reviewOrder}
        showSideTabs={showSideTabs}
        compact={compact}
      />
      <TicketOrderReview {...entry.review} />
    </Box>
  );
}
