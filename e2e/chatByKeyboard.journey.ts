import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { until } from './support/until';
import { createWallet } from './support/wallet';

export const name =
  'keys alone open a chat, react, answer and lead back; none gets beneath, also where a sheet asks back';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors } = app;
  const { friend } = standin.messaging;
  const passed: (string | null)[] = [];
  /** Presses Tab until the control has the focus, and gives those on the way. */
  const tabTo = async (name: string) => {
    passed.length = 0;
    const deadline = Date.now() + 20_000;
    while (Date.now() < deadline) {
      await page.keyboard.press('Tab');
      const focused = await page.evaluate(nameFocused);
      passed.push(focused);
      if (focused === name) return;
      // Nothing takes the focus while a screen is on its way.
      if (!focused) await page.waitForTimeout(50);
    }
    throw new Error(`No way to "${name}", only to ${[...new Set(passed)].join(', ')}`);
  };
  const waitForFocus = async (name: string) => {
    while ((await page.evaluate(nameFocused)) !== name) await page.waitForTimeout(50);
  };

  await createWallet(app);
  await openMessages(app);
  const { messageId } = friend.write('Are you coming?');
  await page.getByRole('button', { name: 'Mei, 1 unread message' }).waitFor();
  await tabTo('Mei, 1 unread message');
  await page.keyboard.press('Enter');
  await page.getByRole('textbox', { name: 'Message' }).waitFor();
  await page.getByText('Are you coming?').last().waitFor();
  await tabTo('Are you coming?');
  equal(passed.includes('Quick actions'), false);

  await page.keyboard.press('Shift+F10');
  await waitForFocus('Message');
  await tabTo('Delete for me');
  await page.keyboard.press('Enter');
  await waitForFocus('Delete this message?');
  await tabTo('Cancel');
  await page.keyboard.press('Enter');
  await waitForFocus('Are you coming?');

  await page.keyboard.press('Shift+F10');
  await tabTo('React with 👍');
  await page.keyboard.press('Enter');
  const message = () => friend.messages().find((each) => each.messageId === messageId);
  await until(() => message()?.reactions.size === 1);
  await waitForFocus('Are you coming?');

  await page.keyboard.press('Shift+F10');
  await tabTo('Reply');
  await page.keyboard.press('Enter');
  await waitForFocus('Message');
  await page.keyboard.type('On my way');
  await tabTo('Send');
  await page.keyboard.press('Enter');
  await until(() => friend.messages().at(-1)?.objectName === 'RC:ReferenceMsg');
  await tabTo('Back');
  await page.keyboard.press('Enter');
  await waitForFocus('Mei');
  deepEqual(errors, []);
}

function nameFocused(): string | null {
  const focused = document.activeElement;
  if (!(focused instanceof HTMLElement) || focused === document.body) return '';
  return focused.ariaLabel ?? focused.getAttribute('placeholder') ?? focused.textContent;
}
