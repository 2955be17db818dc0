import { isAuthError } from '@/api/wallet-core/errors';
import { getActivityToken } from '@/wallet/signing/getActivityToken';
import { waitForActivityTokens } from '@/wallet/signing/useBrowserStore';
import {
  prepareTicketFundsLogin,
  type TicketFundsLoginRequest,
  withFreshDeviceSession,
} from './prepareTicketFundsLogin';
import { restoreSavedTicketFundsSession } from './restoreSavedTicketFundsSession';
import { restoreTicketFundsSession } from './restoreTicketFundsSession';
import { saveTicketFundsSession } from './savedTicketFundsSession';
import type { TicketFundsSession } from './ticketFunds';
import { resumeTicketFundsSession } from './ticketFundsLogin';
import type { TicketFundsScope } from './ticketFundsScope';

/**
 * The session that a wallet can have without asking its user. "empty" for an address without a
 * funds account, null when the user has to prove that it is his.
 */
export async function restoreFunds(
  scope: TicketFundsScope,
  signer: Pick<TicketFundsLoginRequest, 'account' | 'wallet'>,
): Promise<TicketFundsSession | 'empty' | null> {
  return (
    (await restoreSavedTicketFundsSession(scope)) ??
    (await restoreByPageSignIn(scope)) ??
    (await resumeVerifiedSession({ ...signer, requireCurrent: scope.requireCurrent }))
  );
}

/** Whoever signed in on a trusted page is signed in here, too. */
async function restoreByPageSignIn(scope: TicketFundsScope): Promise<TicketFundsSession | null> {
  await waitForActivityTokens();
  scope.requireCurrent();
  const token = getActivityToken(scope.address);
  if (!token) return null;
  let session: TicketFundsSession;
  try {
    session = await restoreTicketFundsSession(scope, token);
  } catch (error) {
    scope.requireCurrent();
    if (isAuthError(error)) return null;
    throw error;
  }
  await saveTicketFundsSession(scope, session);
  return session;
}

function resumeVerifiedSession(request: TicketFundsLoginRequest) {
  return withFreshDeviceSession(request.requireCurrent, async () => {
    const { scope, deviceToken, walletAddressId } = await prepareTicketFundsLogin(request);
    const outcome = await resumeTicketFundsSession(scope, deviceToken, walletAddressId);
    if (outcome && outcome !== 'empty') await saveTicketFundsSession(scope, outcome);
    return outcome;
  });
}
