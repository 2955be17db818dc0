/*
 * Reads the categories for live rooms on behalf of one scope, which is checked at the start, right
 * before sending and once the answer or the failure is there.
 */
import {
  type ImLiveMetadataConfig,
  NO_LIVE_CATEGORIES,
  parseImLiveMetadataConfig,
} from '@/im/model/live/liveCategories';
import { imRequest } from '../imRequest';
import type { ImRequestScope } from '../requestIdentity';
import { imRequestFailureStatus } from '../requestRecovery';
import { LIVE_ROOT } from './callLive';

const READ_MS = 15_000;

/** The categories of live rooms; older services have none. */
export async function getImLiveMetadataConfig({
  requireCurrent,
}: ImRequestScope): Promise<ImLiveMetadataConfig> {
  requireCurrent();
  try {
    const options = { timeout: READ_MS, beforeSend: requireCurrent };
    const answer = await imRequest(`${LIVE_ROOT}/metadata-config`, options);
    requireCurrent();
    return parseImLiveMetadataConfig(answer);
  } catch (error) {
    // Comes before the look at the status: a 404 that arrives after the scope has ended must
    // throw, not pass as a service without categories.
    requireCurrent();
    if (imRequestFailureStatus(error) === 404) return NO_LIVE_CATEGORIES;
    throw error;
  }
}
