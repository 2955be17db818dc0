import { useSetSettingsHideBalance, useSettingsHideBalance } from '@/features/settings/preferences';
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import type { TicketActivityAsset } from '../assets/ticketAssetActivities';
import { useTicketAsset } from './useTicketAsset';

export type AssetPage = ReturnType<typeof useAssetPage>;

/** What the page of any asset shows. */
export function useAssetPage(funds: TicketFundsController, asset: TicketActivityAsset) {
  const hidden = useSettingsHideBalance();
  const setHidden = useSetSettingsHideBalance();
  const reads = useTicketAsset(funds, asset);
  const { data, isError } = reads.account;
  return {
    ...reads,
    funds,
    balances: isError ? undefined : data,
    hasNoBalances: isError,
    /** The user has no funds account yet, so there is nothing of anything. */
    isEmpty: funds.status === 'noFundsAccount',
    /** As the user wishes it for the whole app. */
    hidden,
    toggleHidden: () => setHidden(!hidden),
  };
}
