/*
 * Sends one attempt's launch requests and carries an optional e-mail question over from one to the
 * next. onEmailAsked may get a launch without the e-mail under way; after skipEmail the next send
 * takes that one, or asks the service with the skipped gate if nothing came of it. The input is
 * read anew for each request, so address and base URL are those of the moment.
 */
import { launchAhead } from '../launch/launchAhead';
import type { EmailRequiredLaunch, PelvastraLaunchResult } from '../launch/types';
import type { StockAttemptInput } from './attemptInput';
import type { LaunchRun } from './launchRun';
import type { LaunchService } from './launchService';
import { selectionChanged } from './stockScope';

/**
 * One attempt's requests for a launch. An optional e-mail can be skipped: the launch without it is
 * asked for while the question still stands.
 */
export function createLaunchRequests(service: LaunchService, readInput: () => StockAttemptInput) {
  let skippedGate: EmailRequiredLaunch | undefined;
  let takeSkippedLaunch: ReturnType<typeof launchAhead> | undefined;
  const describeScope = (requireCurrent: () => void) => {
    const { baseUrl, selection } = readInput();
    return { address: selection.address, baseUrl, requireCurrent };
  };

  return {
    send: async (run: LaunchRun, requireCurrent: () => void): Promise<PelvastraLaunchResult> => {
      const scope = describeScope(requireCurrent);
      if (skippedGate) {
        const prepared = await takeSkippedLaunch?.(requireCurrent);
        // Can be taken once; a later send with the same gate asks the service afresh.
        takeSkippedLaunch = undefined;
        return prepared ?? service.requestLaunch({ ...scope, skippedGate });
      }
      // Kept on the run, so another send of the same run does not prepare the wallet twice.
      run.wallet ??= service.prepareWallet(scope);
      const result = await service.requestLaunch({ ...scope, prepared: await run.wallet });
      // Questions can wait until somebody is there to answer them.
      if (run.isBackground && result.status !== 'ready') throw selectionChanged();
      return result;
    },
    onEmailAsked: (gate: EmailRequiredLaunch, requireAsked: () => void) => {
      skippedGate = undefined;
      takeSkippedLaunch = gate.scope.zanthorelEmailOnly
        ? launchAhead(
            (requireCurrent) =>
              service.requestLaunch({ ...describeScope(requireCurrent), skippedGate: gate }),
            requireAsked,
          )
        : undefined;
    },
    skipEmail: (gate: EmailRequiredLaunch) => {
      skippedGate = gate;
    },
  };
}
