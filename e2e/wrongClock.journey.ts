import type { AppUnderTest } from './support/journey';
import { setClockAhead } from './support/setClockAhead';
import { chooseToken, openSwap, swap } from './support/swap';
import { importPhrase } from './support/wallet';

export const name = 'a phone whose clock is six minutes fast shows true totals, and swaps';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, context, standin } = app;
  await setClockAhead(context, 6 * 60_000);
  // The wallet can't prove by itself whose it is, so the first swap asks for it.
  standin.faults.add({ path: '/wallet-app/v1/im/identity/challenge', status: 500 });
  await importPhrase(app);
  await page.getByText('$80,356.75').waitFor();
  await openSwap(app);
  await chooseToken(page, 'dst', 'USDT');
  await swap(page, '0.5', true);
  await page.getByText('Swap complete').waitFor();
}
