import { deepEqual, ok } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { createWallet } from './support/wallet';

export const name =
  'a chat with tall texts and pictures opens at the message that was sought, and at its end';

/** Longer than a list settles. */
const PAUSE = 2000;

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors, open } = app;
  const { friend, groups, desk } = standin.messaging;
  const isInSight = async (text: string) => {
    await page.getByText(text, { exact: true }).last().waitFor({ state: 'attached' });
    await page.waitForTimeout(PAUSE);
    ok(await page.evaluate(isShown, text), `“${text}” is out of sight`);
  };
  await createWallet(app);
  const user = await openMessages(app);
  const picture = await page.screenshot();
  const tall = Array.from({ length: 60 }, (_, line) => `Line ${line}`).join('\n');
  const sought = [];
  for (let count = 0; count < 40; count += 1) {
    if (count % 5 === 2) friend.write(tall);
    if (count % 9 === 4) friend.sendFile('image', 'view.png', 'image/png', picture);
    sought.push(friend.write(`Note ${count}`));
  }
  friend.sendFile('image', 'last.png', 'image/png', picture);
  friend.write('The end');

  for (const count of [32, 12]) {
    const { messageId, sentAt } = sought[count] ?? {};
    const place = `messageId=${messageId}&messageSentTime=${sentAt}`;
    await open(`/im/private/${friend.person.userId}?${place}`);
    await isInSight(`Note ${count}`);
  }
  await open('/im');
  await page.getByRole('button', { name: /^Mei/ }).first().click();
  await isInSight('The end');
  await page.reload();
  await isInSight('The end');

  desk.join(user, groups.create(friend.person, { name: 'Hikers' }));
  for (const chat of [/^Hikers/, /^Mei/]) {
    await page.getByRole('button', { name: 'Back' }).click();
    await page.getByRole('button', { name: chat }).first().click();
  }
  await isInSight('The end');
  deepEqual(errors, []);
}

/** Whether a text stands between the chat's header and its field. */
function isShown(text: string): boolean {
  const shown = [...document.querySelectorAll('[dir=auto]')].filter(
    (element) => element.textContent === text && element.checkVisibility(),
  );
  return shown.some((element) => {
    const { top, bottom } = element.getBoundingClientRect();
    return top > 60 && bottom < innerHeight - 40;
  });
}
