import type { Page } from 'playwright-core';
import type { AppUnderTest } from './journey';

/** A notification as the phone's user reads it. */
export type Alert = { title: string; body: string };

/** Keeps what the browser is asked to show, which one without a window never does. To be called first. */
export async function recordAlerts({ context }: AppUnderTest): Promise<void> {
  await context.addInitScript(() => {
    const shown: object[] = [];
    class RecordedNotification {
      constructor(title: string, options: object) {
        shown.push({ title, ...options });
      }
      close() {}
    }
    Object.assign(window, { Notification: RecordedNotification, shownAlerts: shown });
  });
}

/** All since the app was last opened. */
export async function readAlerts(page: Page): Promise<Alert[]> {
  return page.evaluate(() => shownAlerts.map(({ title, body }) => ({ title, body })));
}

/** Waits for the first one. */
export async function tapLatestAlert(page: Page): Promise<void> {
  await page.waitForFunction(() => shownAlerts.length > 0);
  await page.evaluate(() => zantPushes.tap(shownAlerts.at(-1)?.tag ?? ''));
}

declare const shownAlerts: (Alert & { tag: string })[];
/** The browser's stand-in for the push service. */
declare const zantPushes: { tap(id: string): void };
