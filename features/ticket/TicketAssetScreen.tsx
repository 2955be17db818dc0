/*
 * Picks the detail view for the asset named in the route and passes it the funds session. The
 * imports without names are there for what they do when loaded.
 */
import '@/ui/i18n/messages/platformPanel';
import '@/ui/i18n/messages/ticketAssets';
import '@/ui/i18n/messages/ticketYield';
import { useFundsContentKey } from '@/payments/funds/useFundsContentKey';
import { useTicketFundsSession } from '@/payments/funds/useTicketFundsSession';
import { useRouteText } from '@/ui/navigation/useRouteText';
import { type PlainAsset, PlainAssetView } from './asset-views/PlainAssetView';
import { PtsDetailView } from './asset-views/PtsDetailView';
import { TicketDetailView } from './asset-views/TicketDetailView';

const PLAIN_ASSETS: readonly PlainAsset[] = ['cash', 'usdt', 'rwa'];

/** One asset of the funds account; Tickets unless the route names another one. */
export function TicketAssetScreen() {
  const wanted = useRouteText('asset');
  const funds = useTicketFundsSession();
  // A change of either the funds content or the asset gives a new key, so the view starts afresh
  // and carries no state over.
  const key = `${useFundsContentKey(funds)}:${wanted}`;
  if (wanted === 'pts') return <PtsDetailView key={key} funds={funds} />;
  // Finding the name in the list, not just testing for it, gives it the narrower type that the
  // view needs.
  const asset = PLAIN_ASSETS.find((name) => name === wanted);
  if (asset) return <PlainAssetView key={key} funds={funds} asset={asset} />;
  return <TicketDetailView key={key} funds={funds} />;
}
