import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { until } from './support/until';
import { createWallet } from './support/wallet';

export const name =
  'people mention each other, answer, react, translate, and take back, delete and pin what was written';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors } = app;
  const { friend, groups, desk, people, pins } = standin.messaging;
  const button = (label: string | RegExp) => page.getByRole('button', { name: label });
  const field = page.getByRole('textbox', { name: 'Message' });
  /** The message itself, not what quotes it further down. */
  const message = (text: string) =>
    page.getByText(text, { exact: true }).filter({ visible: true }).first();
  const press = (text: string) => message(text).click({ delay: 700 });

  await createWallet(app);
  const user = await openMessages(app);
  const group = groups.create(friend.person, { name: 'Hikers' });
  desk.join(people.add('Meinrad'), group);
  desk.join(user, group);
  desk.setRole(friend.person, group, user, 'admin', ['content']);
  const where = group.id;
  const written = () => friend.messages(where).filter(({ recalled }) => !recalled);
  const hello = friend.write('Hello all', { in: where });
  await button(/^Hikers/).click();
  await page.getByText('Hello all').last().waitFor();

  // One search for a name typed in one go.
  await field.pressSequentially('Hi @me');
  await button('@Meinrad').waitFor();
  await button(/^@Mei$/).click();
  await page.locator('textarea:focus').press('End');
  await page.keyboard.type('and @');
  await button('@Everyone').click();
  await button('Send').click();
  await until(() => written().at(-1)?.content.content === 'Hi @Mei and @Everyone');
  const everybody = { type: 0, userIdList: [], mentionedContent: 'Hi @Mei and @Everyone' };
  deepEqual(written().at(-1)?.content.mentionedInfo, everybody);
  const searches = standin.requests.filter(({ body }) => body.includes('"mode":"page"'));
  equal(searches.length, 1);

  await button('Mention Mei').first().click();
  await page.locator('textarea:focus').waitFor();
  equal(await field.inputValue(), '@Mei ');
  await field.fill('');

  await press('Hello all');
  await button(/^Reply$/).click();
  await page.getByText('Reply to Mei').waitFor();
  await field.fill('Good morning');
  await button('Send').click();
  await until(() => written().at(-1)?.objectName === 'RC:ReferenceMsg');

  await press('Hello all');
  await button('React with 👍').click();
  await button('👍, 1, you too. Tap to take it back').waitFor();
  friend.react(hello.messageId, '👍', where);
  await button('👍, 2, you too. Tap to take it back').click();
  await button('👍, 1. Tap to join in').waitFor();

  await press('Good morning');
  await button('Delete for everyone').click();
  await button('Delete for everyone').click();
  await message('Message deleted by its sender').waitFor();
  const left = written().length;
  await press('Hello all');
  await button('Delete for me').click();
  await button(/^Delete$/).click();
  await message('Hello all').waitFor({ state: 'hidden' });
  equal(written().length, left);

  const plan = friend.write('We meet at nine', { in: where });
  await page.evaluate('zantTranslation = { hasWifi: false }');
  await press('We meet at nine');
  await button(/^Translate$/).click();
  await button('Choose language').click();
  await button('Choose language').last().click();
  await button('Vietnamese').click();
  await page.getByText('Connect to Wi-Fi').first().waitFor();
  await page.evaluate('zantTranslation = { hasWifi: true }');
  await button('Try again').last().click();
  await button('Done').click();
  await message('[vi] We meet at nine').waitFor();

  await press('We meet at nine');
  await button(/^Pin$/).click();
  await until(() => pins.describe(group, user).pin?.messageUId === plan.messageId);
  deepEqual(errors, []);
}
