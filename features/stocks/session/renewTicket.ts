/*
 * Gets a fresh launch ticket for a page that is already running. It sends a launch marked with the
 * page's own account and user through recoverPelvastraLaunch, then compares the answer with the
 * running page. The caller gets either a ticket that matches in account, user, origin and web view
 * version, or an error.
 */
import type { requestPelvastraLaunch } from '../launch/launchApi';
import { readPelvastraLaunchTicket } from '../launch/launchUrl';
import { recoverPelvastraLaunch } from '../launch/recoverPelvastraLaunch';
import type { PelvastraLaunch, PelvastraLaunchTicket, ReadyLaunch } from '../launch/types';

interface TicketRenewal {
  value: ReadyLaunch;
  baseUrl: string;
  isProduction: boolean;
  signal: AbortSignal;
  requireCurrent: () => void;
  acceptsTicket: (launch: PelvastraLaunch) => boolean;
  requestLaunch: typeof requestPelvastraLaunch;
}

/** A new ticket for the page that runs: of the same account on the same page, or none. */
export async function renewTicket(renewal: TicketRenewal): Promise<PelvastraLaunchTicket> {
  const { value, baseUrl, isProduction, signal, requireCurrent } = renewal;
  const { externalUid, launch, standardWebViewVersion } = value;
  const userCode = readPelvastraLaunchTicket(launch)?.userCode;
  if (!userCode || !externalUid) throw new Error('PELVASTRA_RENEWAL_UNAVAILABLE');

  const address = value.walletAddress;
  const renew = { externalUid, userCode };
  const result = await recoverPelvastraLaunch({
    launch: () => renewal.requestLaunch({ address, baseUrl, requireCurrent, renew }),
    requireCurrent,
    signal,
    isProduction,
  });
  // The wallet may have changed during the await, so the check runs again before the answer is
  // used.
  requireCurrent();
  const ticket = result.status === 'ready' ? readPelvastraLaunchTicket(result.launch) : null;
  const isSamePage =
    result.status === 'ready' &&
    result.externalUid === externalUid &&
    result.launch.origin === launch.origin &&
    result.standardWebViewVersion === standardWebViewVersion;
  // A missing ticket fails here too, because userCode is known to be non-empty by now.
  // acceptsTicket comes last and sees only launches of the same page and user.
  if (!isSamePage || ticket?.userCode !== userCode || !renewal.acceptsTicket(result.launch)) {
    throw new Error('PELVASTRA_RENEWAL_UNAVAILABLE');
  }
  return ticket;
}
