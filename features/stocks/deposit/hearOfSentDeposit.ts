import { announceSentDeposit, isDepositAnnounced } from './announceSentDeposit';
import { findDepositTransfer } from './findDepositTransfer';
import { type DepositScope, prepareDeposit } from './prepareDeposit';
import { listUnreportedDeposits, type UnreportedDeposit } from './unreportedDeposits';

/**
 * Whether an earlier deposit is found to have been sent that the owner hadn't heard of. Waits for no
 * report to the service; where a look fails, there is nothing to hear.
 */
export async function hearOfSentDeposit(scope: DepositScope): Promise<boolean> {
  const unheard = listUnreportedDeposits(scope).filter(({ txHash }) => !isDepositAnnounced(txHash));
  if (unheard.length === 0) return false;
  return findSent(scope, unheard).catch(() => false);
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
