import { deepEqual, equal } from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { choosePayment, openCards, proveEmail } from './support/cards';
import type { AppUnderTest } from './support/journey';
import { enterPasscode } from './support/ticket';

export const name = 'a card is reserved, paid for once, and gets a face of its own';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors } = app;
  await openCards(app);
  await page.getByRole('button', { name: 'Reserve a card' }).click();
  await proveEmail(app);
  await choosePayment(app);

  // The service has taken note of the payment, but the app never learns of it.
  standin.faults.add({ path: '/ucard/v1/orders/*/bind-tx', loseAnswer: true, times: 1 });
  await page.getByRole('button', { name: 'Sign and pay' }).click();
  await enterPasscode(app);
  await page.getByRole('button', { name: 'Refresh', exact: true }).click();
  await page.getByRole('button', { name: 'Go on with that payment' }).click();
  await page.getByRole('heading', { name: 'Your card is reserved' }).waitFor({ timeout: 30_000 });
  equal(standin.cards.read().length, 1);

  await designCard(page);
  await page.getByText('Under review. Only you can see this design.').waitFor();
  standin.cards.designs.decide('confirm');
  await page.reload();
  await page.getByRole('tab', { name: 'My cards', disabled: false }).click({ timeout: 30_000 });
  await page.getByRole('button', { name: /Virtual card.*To be issued/ }).click();
  await page.getByText('Design approved').waitFor();
  await page.getByText('Name: SATOSHI').waitFor();

  await page.goto('/home');
  await page.getByTestId('asset-account-tab-onchain').click();
  await page.getByRole('button', { name: 'USDT 1,240 ' }).waitFor({ timeout: 30_000 });
  deepEqual(
    errors.filter((error) => !error.includes('ERR_EMPTY_RESPONSE')),
    [],
  );
}

/** A name, and a photo that is framed by hand. */
async function designCard(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Design your card' }).click();
  await page.getByLabel('Name on the card').fill('SATOSHI');
  const photo = await page.evaluate(drawPhoto);
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Choose a picture' }).click();
  await (await chooser).setFiles({
    name: 'photo.jpg',
    mimeType: 'image/jpeg',
    buffer: Buffer.from(photo, 'base64'),
  });
  await page.getByRole('button', { name: 'Zoom in' }).click();
  await page.getByText('125%').waitFor();
  await page.getByRole('button', { name: 'Use this part' }).click();
  await page.getByRole('button', { name: 'See the result' }).click();
  await page.getByRole('button', { name: 'Submit for review' }).click();
}

function drawPhoto(): string {
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width: 1600, height: 1200 });
  const context = canvas.getContext('2d');
  if (context) context.fillStyle = '#cc5500';
  context?.fillRect(0, 0, 1600, 1200);
  return canvas.toDataURL('image/jpeg').split(',')[1] ?? '';
}
