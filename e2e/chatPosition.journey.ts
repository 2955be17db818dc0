import { deepEqual, equal, ok } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { until } from './support/until';
import { createWallet } from './support/wallet';

export const name =
  'the message that is being read stays where it is, also after leaving and a restart';

/** Long enough for the app to store where it is. */
const PAUSE = 700;

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors } = app;
  const { friend, groups, desk, chats } = standin.messaging;
  const button = (label: string | RegExp) => page.getByRole('button', { name: label });
  await createWallet(app);
  const me = await openMessages(app);
  const group = groups.create(friend.person, { name: 'Hikers' });
  const start = Date.now() - 300 * 60_000;
  for (let id = 0; id < 300; id++) {
    const at = start + Math.floor(id / 3) * 180_000;
    friend.write(`No. ${id} is here${' and more'.repeat((id * 7) % 23)}`, { in: group.id, at });
  }
  desk.join(me, group);

  const placeOf = (id: number) => page.evaluate(findPlace, id);
  const stays = async (id: number, place: number) => {
    while (Math.abs((await placeOf(id)) - place) > 1) await page.waitForTimeout(50);
    await page.waitForTimeout(PAUSE);
    ok(Math.abs((await placeOf(id)) - place) <= 1, `No. ${id} has moved`);
  };
  const scroll = async (distance: number) => {
    await page.mouse.move(200, 400);
    await page.mouse.wheel(0, distance);
    await page.waitForTimeout(PAUSE);
  };
  const firstInView = () =>
    page.evaluate(() => {
      const texts = [...document.querySelectorAll('[dir=auto]')].filter((text) => {
        const { top, bottom } = text.getBoundingClientRect();
        return /^No\. \d/.test(text.textContent ?? '') && top > 150 && bottom < innerHeight;
      });
      const tops = texts.map((text) => text.getBoundingClientRect().top);
      const first = texts[tops.indexOf(Math.min(...tops))];
      return Number(/\d+/.exec(first?.textContent ?? ''));
    });

  await button(/^Hikers/).click();
  await page.getByText(/^No\. 299\b/).waitFor();
  await page.waitForTimeout(PAUSE);
  for (let pages = 0; pages < 3; pages++) {
    await scroll(-30_000);
    const id = await firstInView();
    const place = await placeOf(id);
    await button('Load earlier messages').click();
    // Until the page has come, nothing could have moved.
    await page.getByText(new RegExp(`^No\\. ${id - 1}\\b`)).waitFor({ state: 'attached' });
    await stays(id, place);
  }

  await scroll(300);
  const id = await firstInView();
  const place = await placeOf(id);
  const { width = 0, height = 0 } = page.viewportSize() ?? {};
  await page.setViewportSize({ width, height: height - 300 });
  await stays(id, place);
  await page.setViewportSize({ width, height });
  friend.write('Something new', { in: group.id });
  await button('1 new message').waitFor();
  await stays(id, place);

  await button('Back').click();
  await button(/^Hikers/).click();
  await stays(id, place);
  await page.reload();
  await stays(id, place);
  equal(chats.side(me, 'GROUP', group.id).unread, 1);

  await button('1 new message').click();
  await page.getByText('Something new', { exact: true }).waitFor();
  await until(() => chats.side(me, 'GROUP', group.id).unread === 0);
  deepEqual(errors, []);
}

/** How far down the window a message stands; far away for one that isn't there. */
function findPlace(id: number): number {
  const texts = [...document.querySelectorAll('[dir=auto]')];
  const text = texts.find(({ textContent }) => textContent?.startsWith(`No. ${id} `));
  return text?.getBoundingClientRect().top ?? -100_000;
}
