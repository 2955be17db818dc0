import type { BrowserContext } from 'playwright-core';
import type { AppUnderTest } from './support/journey';
import { chooseToken, openSwap, swap } from './support/swap';
import { importPhrase } from './support/wallet';

export const name = 'a phone whose clock is six minutes fast shows true totals, and swaps';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, context } = app;
  await setClockAhead(context, 6 * 60_000);
  await importPhrase(app);
  await page.getByText('$80,356.75').waitFor();
  await openSwap(app);
  await chooseToken(page, 'dst', 'USDT');
  await swap(page, '0.5', true);
  await page.getByText('Swap complete').waitFor();
}

async function setClockAhead(context: BrowserContext, by: number): Promise<void> {
  await context.addInitScript((ahead) => {
    const RealDate = Date;
    const now = () => RealDate.now() + ahead;
    window.Date = new Proxy(RealDate, {
      construct: (target, given) => Reflect.construct(target, given.length ? given : [now()]),
      get: (target, name) => (name === 'now' ? now : Reflect.get(target, name)),
    });
  }, by);
}
