import type { Page } from 'playwright-core';
import type { AppUnderTest } from './journey';
import { PASSCODE } from './wallet';

/** The token icons' host isn't part of the stand-in; a failed image would count as an error. */
export async function openSwap({ context, open }: AppUnderTest): Promise<void> {
  const body = '<svg xmlns="http://www.w3.org/2000/svg"/>';
  await context.route('https://icons.zanthorel.example/**', (route) =>
    route.fulfill({ contentType: 'image/svg+xml', body }),
  );
  await open('/swap');
}

export async function chooseToken(page: Page, side: 'src' | 'dst', symbol: string): Promise<void> {
  await page.getByTestId(`swap-select-${side}`).click();
  await page.getByText(`${symbol} token`).click();
}

/** From the amount to the signature. The first swap of an unproved wallet also proves whose it is. */
export async function swap(page: Page, amount: string, isUnproved = false): Promise<void> {
  await page.getByTestId('swap-amount').fill(amount);
  // The button rests while a quote is on its way: a press just then would be lost.
  await page.getByText(/^\d\d:\d\d$/).waitFor();
  await page.getByTestId('swap-open').click();
  if (isUnproved) {
    await page.getByRole('button', { name: 'Verify wallet' }).click();
    await enterPasscode(page);
  }
  await page.getByTestId('swap-confirm').click();
  await enterPasscode(page);
}

async function enterPasscode(page: Page): Promise<void> {
  await page.getByRole('dialog').getByRole('textbox').fill(PASSCODE);
  await page.getByRole('dialog').getByRole('button', { name: 'Confirm', exact: true }).click();
}
