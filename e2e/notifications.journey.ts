import { deepEqual } from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { addAuthenticator } from './support/authenticator';
import type { AppUnderTest } from './support/journey';
import { addAccount, importPhrase } from './support/wallet';

export const name = 'a tapped notification opens its screen, for the account that it is meant for';

const SECOND_ADDRESS = '0x6Fac4D18c912343BF86fa7049364Dd4E424Ab9C0';
export async function steps(app: AppUnderTest): Promise<void> {
  const { page, errors, open, standin } = app;
  const { userId } = standin.messaging.friend.person;
  const chatFor = (recipientAddress: string) => ({ type: 'im.private', userId, recipientAddress });
  await importPhrase(app);
  await addAccount(app);
  const startWith = async (data: object) => {
    await page.evaluate((pushed) => zantPushes.launchWith({ data: pushed }), data);
    await open();
  };

  await startWith({ messageCode: 'welcome' });
  await page.waitForURL('**/config/messages?messageCode=welcome');
  await page.getByRole('button', { name: 'Back', exact: true }).click();
  await page.waitForURL('**/home');

  const header = page.getByTestId('asset-home-fixed-wallet-header');
  await header.getByText('0x9858').waitFor();
  await startWith(chatFor(SECOND_ADDRESS));
  await page.waitForURL(`**/im/private/${userId}*`);
  await open();
  await header.getByText('0x6Fac').waitFor();
  await page.waitForTimeout(2000);
  deepEqual(new URL(page.url()).pathname, '/home');

  await tap(page, chatFor(`0x${'ab'.repeat(20)}`));
  await page.waitForURL((url) => /^\/im\/?$/.test(url.pathname));

  await page.evaluate(() =>
    localStorage.setItem(
      'zanthorel/app-lock-storage-v3',
      '{"state":{"timeout":"immediate"},"version":0}',
    ),
  );
  const owner = await addAuthenticator(page);
  await owner.recognise(false);
  await startWith({ messageCode: 'welcome' });
  const unlock = page.getByRole('button', { name: 'Unlock' });
  await unlock.waitFor();
  await page.waitForTimeout(2000);
  deepEqual(new URL(page.url()).pathname, '/home');
  await owner.recognise(true);
  await unlock.click();
  await page.waitForURL('**/config/messages?messageCode=welcome');
  deepEqual(errors, []);
}

async function tap(page: Page, data: object): Promise<void> {
  await page.evaluate(async (pushed) => {
    zantPushes.tap(await zantPushes.deliver({ title: 'Hello', data: pushed }));
  }, data);
}

/** The browser's stand-in for the push service. */
declare const zantPushes: {
  deliver(push: { title: string; data: object }): Promise<string>;
  tap(id: string): void;
  launchWith(push: { data: object }): void;
};
