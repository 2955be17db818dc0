import { TicketMarketStatusBanner } from '../shared/TicketMarketStatusBanner';
import { ASSET_SIDE_GAP } from './AssetPageFrame';
import type { AssetPage } from './useAssetPage';
import { useTicketMarketSession } from './useTicketMarketSession';

/** Whether Tickets can be traded now; the snapshot knows as long as the session's own read doesn't. */
export function TicketSessionBanner({ page }: { page: AssetPage }) {
  const { funds, market } = page;
  const read = useTicketMarketSession(funds);
  const session = read.data?.session ?? market.data?.session;
  const isLoading = market.isPending || (read.enabled && read.isPending);
  return (
    <TicketMarketStatusBanner
      session={session}
      unavailable={read.isError || (market.isError && !session)}
      loading={!session && !read.isError && funds.session !== null && isLoading}
      bleedHorizontal={ASSET_SIDE_GAP}
    />
  );
}
