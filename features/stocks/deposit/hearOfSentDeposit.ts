import { announceSentDeposit, isDepositAnnounced } from './announceSentDeposit';
import { findDepositTransfer } from './findDepositTransfer';
import { type DepositScope, prepareDeposit } from './prepareDeposit';
import { listUnreportedDeposits, type UnreportedDeposit } from './unreportedDeposits';

/**
 * Whether the owner hears only now that an earlier deposit was sent, from here or from a look that runs
 * at the same time. Waits for no report to the service; where a look fails, there is nothing to hear.
 */
export async function hearOfSentDeposit(scope: DepositScope): Promise<boolean> {
  const unheard = listUnreportedDeposits(scope).filter(({ txHash }) => !isDepositAnnounced(txHash));
  if (unheard.length === 0) return false;
  const isFound = await findSent(scope, unheard).catch(() => false);
  return isFound || unheard.some(({ txHash }) => isDepositAnnounced(txHash));
}

async function findSent(scope: DepositScope, deposits: UnreportedDeposit[]): Promise<boolean> {
  const session = await prepareDeposit(scope);
  const looks = deposits.map(async ({ draft, txHash }) => {
    const transfer = await findDepositTransfer(scope, await session.query(draft), txHash);
    scope.requireCurrent();
    if (!transfer || transfer.hasFailed) return false;
    // Behind the app lock nobody reads it yet; it counts all the same.
    announceSentDeposit(txHash);
    return true;
  });
  const answers = await Promise.allSettled(looks);
  return answers.some((answer) => answer.status === 'fulfilled' && answer.value);
}
