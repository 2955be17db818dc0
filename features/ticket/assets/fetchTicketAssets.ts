import { walletCoreRequest } from '@/api/wallet-core/request';
import {
  parseTicketAssetActivities,
  type TicketActivityAsset,
  type TicketAssetActivitiesPage,
} from './ticketAssetActivities';
import { parseTicketAssetSummary, type TicketAssetSummary } from './ticketAssetSummary';

const ROOT = '/tessamund/ticket-market/assets';

export async function fetchTicketAssetSummary(
  baseUrl: string,
  accessToken: string,
): Promise<TicketAssetSummary> {
  const data = await walletCoreRequest(`${ROOT}/summary`, { baseUrl, accessToken });
  return parseTicketAssetSummary(data);
}

export async function fetchTicketAssetActivities(
  baseUrl: string,
  accessToken: string,
  asset: TicketActivityAsset,
  page: number,
): Promise<TicketAssetActivitiesPage> {
  const path = `${ROOT}/activities?asset=${asset}&page=${page}`;
  const data = await walletCoreRequest(path, { baseUrl, accessToken });
  return parseTicketAssetActivities(data, asset, page);
}
