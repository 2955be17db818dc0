import type { Page } from 'playwright-core';
import type { AppUnderTest } from './support/journey';

export const name = 'light, dark and the mode of the phone take effect at once';

const DARK = 'light text on dark';
const LIGHT = 'dark text on light';

export async function steps({ page, open }: AppUnderTest): Promise<void> {
  await open();
  await waitForColours(page, DARK);
  await page.getByRole('button', { name: 'Light' }).click();
  await waitForColours(page, LIGHT);
  await page.getByRole('button', { name: 'Dark' }).click();
  await waitForColours(page, DARK);

  await page.evaluate(() => {
    const key = 'zanthorel/app-storage';
    const record = JSON.parse(localStorage.getItem(key) ?? '');
    record.state.colorMode = 'system';
    localStorage.setItem(key, JSON.stringify(record));
  });
  await open();
  await waitForColours(page, LIGHT);
  await page.emulateMedia({ colorScheme: 'dark' });
  await waitForColours(page, DARK);
  await page.emulateMedia({ colorScheme: 'light' });
  await waitForColours(page, LIGHT);
}

/** Of the first heading and of the page behind it. */
async function waitForColours(page: Page, expected: string): Promise<void> {
  await page.waitForFunction((colours) => {
    const heading = document.querySelector('[role=heading]');
    if (!heading) return false;
    const name = (colour: string) => (Number(colour.match(/\d+/)?.[0]) > 127 ? 'light' : 'dark');
    let behind = heading.parentElement;
    while (behind && getComputedStyle(behind).backgroundColor === 'rgba(0, 0, 0, 0)') {
      behind = behind.parentElement;
    }
    if (!behind) return false;
    const text = name(getComputedStyle(heading).color);
    return `${text} text on ${name(getComputedStyle(behind).backgroundColor)}` === colours;
  }, expected);
}
