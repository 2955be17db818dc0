import { parseJson } from '@/api/parseJson';
import { WalletCoreApiError } from '@/api/wallet-core/errors';
import { restoreTicketFundsSession } from './restoreTicketFundsSession';
import { discardSavedSession, readSavedSession } from './savedTicketFundsSession';
import type { TicketFundsSession } from './ticketFunds';
import { parseTicketFundsSession } from './ticketFundsRecords';
import type { TicketFundsScope } from './ticketFundsScope';

/** The session of an earlier login, confirmed by the server; null when there is none to use. */
export async function restoreSavedTicketFundsSession(
  scope: TicketFundsScope,
): Promise<TicketFundsSession | null> {
  const saved = await readSavedSession(scope);
  if (saved === null) return null;
  const session = readSession(saved, scope.address);
  if (session) {
    try {
      return await restoreTicketFundsSession(scope, session.accessToken);
    } catch (error) {
      // Anything but a refusal may pass, and the session with it.
      if (!(error instanceof WalletCoreApiError) || !error.isAuthError) throw error;
    }
  }
  await discardSavedSession(scope, saved);
  return null;
}

function readSession(text: string, address: string): TicketFundsSession | null {
  try {
    return parseTicketFundsSession(parseJson(text), address);
  } catch {
    return null;
  }
}
