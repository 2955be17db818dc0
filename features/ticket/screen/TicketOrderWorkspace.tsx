/*
 * Places the order form beside the order book and the user's records under both. The draft belongs
 * to the parent: side tabs, form and book each send a changed draft up, and it comes back through
 * the props. Market and account data go to the form just while their last read hasn't failed,
 * whereas the book keeps the old snapshot and marks it. Cancelling a single order is held back
 * while a batch blocks it.
 */
import { Keyboard } from 'react-native';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { Box } from '@/ui/toolkit/Box';
import { pickTicketLimitPrice } from '../market/orderInput';
import { TicketRecords } from '../orders/records/TicketRecords';
import { TicketOrderEntry } from '../orders/TicketOrderEntry';
import type {
  TicketAgreementState,
  TicketAmendment,
  TicketCancelBatch,
  TicketCancellation,
  TicketMarketQuery,
  TicketTradingData,
} from '../shared/marketState';
import type { TicketOrderDraft } from '../shared/orderDraft';
import type { TicketSide } from '../shared/orderRecords';
import { useTicketMarketTheme } from '../shared/useTicketMarketTheme';
import { SideTabs } from './SideTabs';
import { TicketOrderBook } from './TicketOrderBook';

export interface TicketOrderWorkspaceProps {
  funds: TicketFunds;
  market: TicketMarketQuery;
  agreement: TicketAgreementState;
  trading: TicketTradingData;
  cancellation: TicketCancellation;
  amendment: TicketAmendment;
  batch: TicketCancelBatch;
  /**
   * The tabs show `mode` while the form works from the draft, so the parent has to keep `mode` and
   * `draft.side` equal.
   */
  mode: TicketSide;
  onModeChange: (mode: TicketSide) => void;
  draft: TicketOrderDraft;
  onDraftChange: (draft: TicketOrderDraft) => void;
  onConfirmed: () => void;
}

/** Order form and order book side by side, and the user's records under them. */
export function TicketOrderWorkspace(props: TicketOrderWorkspaceProps) {
  const { funds, market, agreement, trading, cancellation, amendment, batch } = props;
  const { draft, onDraftChange } = props;
  const palette = useTicketMarketTheme();
  // Nothing is drawn without a user. The check stands after the theme hook, so the order of hooks
  // stays the same when a user appears.
  if (funds.userId === null) return null;
  // The book gets this even after a failed read, together with the `failed` flag. The form gets it
  // just while the market is enabled and without error, so an order isn't held against old prices.
  const snapshot = market.data?.market;
  // A failed query can still hold its earlier data. Dropping it here gives the form null balances
  // and disabled trading instead of outdated amounts; an account without holdings also leaves
  // trading disabled.
  const account = trading.account.isError ? undefined : trading.account.data;
  return (
    <>
      <Box
        className="gap-[12px] rounded-[14px] p-[12px]"
        style={{ backgroundColor: palette.surface }}
      >
        <SideTabs
          side={props.mode}
          onChange={(side) => {
            props.onModeChange(side);
            // The rest of the draft is kept: a limit buy of 3 at 2.00 becomes a limit sell of 3 at
            // 2.00.
            onDraftChange({ ...draft, side });
          }}
        />
        <Box className="flex-row items-start gap-[12px]">
          <Box className="min-w-0" style={{ flex: 1.08 }}>
            <TicketOrderEntry
              funds={funds}
              agreement={agreement.agreement}
              onRefreshAgreement={agreement.refresh}
              tradingEnabled={account?.holdings?.tradingEnabled ?? false}
              onConfirmed={props.onConfirmed}
              draft={draft}
              onChange={onDraftChange}
              market={market.enabled && !market.isError ? snapshot : undefined}
              usdtAvailable={account?.usdtAvailable ?? null}
              t1Available={account?.holdings?.tiers[0]?.availableQuantity ?? null}
              showSideTabs={false}
              compact
            />
          </Box>
          <Box className="min-w-0" style={{ flex: 0.92 }}>
            <TicketOrderBook
              market={snapshot}
              loading={market.isPending}
              failed={market.isError}
              onSelectPrice={
                draft.type === 'limit'
                  ? (price) => {
                      // This handler exists for limit orders alone; for other types the book gets
                      // none, and its rows aren't buttons.
                      onDraftChange(pickTicketLimitPrice(draft, price));
                      // Picking a price needs no typing, so a keyboard left open by a field is
                      // closed.
                      Keyboard.dismiss();
                    }
                  : undefined
              }
            />
          </Box>
        </Box>
      </Box>
      <TicketRecords
        data={trading}
        amendment={amendment}
        batch={batch}
        cancellation={{
          ...cancellation,
          canSubmit: cancellation.canSubmit && !batch.blocksSingle,
        }}
      />
    </>
  );
}
