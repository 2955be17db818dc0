/*
 * Runs a launch and decides whether its outcome deserves a second run. The first outcome, be it a
 * result or an error, is kept in `giveUp`, so that it can still be returned or thrown after the
 * wait. `requireCurrent` is called again on both sides of the wait, because the selection may
 * change meanwhile.
 */
import { WalletCoreErrorCode } from '@/api/wallet-core/errorCode';
import { describePelvastraLaunchError } from './launchErrors';
import type { PelvastraLaunchResult } from './types';

const RETRY_WAIT_MS = 10_250;

/**
 * Launches, and once more after a while when the service was too busy to answer, if somebody waits for
 * it by then.
 */
export async function recoverPelvastraLaunch({
  launch,
  requireCurrent,
  signal,
  isProduction,
  isAwaited = () => true,
}: {
  launch: () => Promise<PelvastraLaunchResult>;
  requireCurrent: () => void;
  signal: AbortSignal;
  isProduction: boolean;
  isAwaited?: () => boolean;
}): Promise<PelvastraLaunchResult> {
  requireCurrent();
  let giveUp: () => PelvastraLaunchResult;
  try {
    const result = await launch();
    if (result.status !== 'partner_unavailable') return result;
    giveUp = () => result;
  } catch (error) {
    const { stage, code } = describePelvastraLaunchError(error);
    const isWorthAnother =
      code === WalletCoreErrorCode.OperationFrequent || (!isProduction && code === 'TYPE_ERROR');
    // Errors from a later stage are passed on at once, even with a code that would otherwise earn
    // a second run.
    if (stage !== 'launch-request' || !isWorthAnother) throw error;
    giveUp = () => {
      throw error;
    };
  }
  requireCurrent();
  await waitForStockRetry(signal);
  requireCurrent();
  // This run is outside the try block, so its result or error is final and there is no third.
  return isAwaited() ? launch() : giveUp();
}

function waitForStockRetry(signal: AbortSignal): Promise<void> {
  return new Promise((resolve, reject) => {
    const stop = () => {
      clearTimeout(timer);
      reject(new Error('PELVASTRA_SELECTION_CHANGED'));
    };
    const timer = setTimeout(() => {
      signal.removeEventListener('abort', stop);
      resolve();
    }, RETRY_WAIT_MS);
    // A signal that is already aborted fires no further event, so it has to be checked here.
    // `stop` clears `timer`, which must therefore be set before this line.
    if (signal.aborted) stop();
    else signal.addEventListener('abort', stop, { once: true });
  });
}
