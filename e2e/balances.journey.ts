import { deepEqual } from 'node:assert/strict';
import type { Locator, Page } from 'playwright-core';
import { createWalletClient, http, parseEther, publicActions } from 'viem';
import { privateKeyToAccount } from 'viem/accounts';
import { bsc } from 'viem/chains';
import type { AppUnderTest } from './support/journey';
import { importPhrase, PHRASE_ADDRESS } from './support/wallet';

export const name = 'balances follow the chain, and stay in sight when no server answers';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, errors, standin, open } = app;
  const coins = (amount: string) => page.getByRole('button', { name: `BNB ${amount} ` });
  await importPhrase(app);
  await page.getByTestId('asset-account-tab-onchain').click();
  await coins('2.5').waitFor();

  await sendCoins(standin.origin, '0.75');
  await refreshUntilShown(page, coins('3.25'));
  deepEqual(errors, []);

  standin.faults.add({ path: '*', status: 0 });
  await open();
  await coins('3.25').waitFor();
  await page.getByRole('button', { name: 'Refresh' }).click();
  await page.getByRole('alert').waitFor();
  await coins('3.25').waitFor();
}

/** A press during a refresh gets that one's result, which may be older than the transfer. */
async function refreshUntilShown(page: Page, balance: Locator): Promise<void> {
  while (!(await balance.isVisible())) {
    await page.getByRole('button', { name: 'Refresh' }).click();
    await page.waitForTimeout(500);
  }
}

/** Somebody else's transfer to the wallet. */
async function sendCoins(standinOrigin: string, amount: string): Promise<void> {
  const sender = createWalletClient({
    account: privateKeyToAccount(`0x${'11'.repeat(32)}`),
    chain: bsc,
    transport: http(`${standinOrigin}/rpc/evm/${bsc.id}`),
  }).extend(publicActions);
  // Whoever asks for a balance finds some.
  await sender.getBalance(sender.account);
  await sender.sendTransaction({ to: PHRASE_ADDRESS, value: parseEther(amount) });
}
