import { ok } from 'node:assert/strict';
import { setTimeout as wait } from 'node:timers/promises';

const TRIES = 300;

/** Waits for something outside the page, such as what the stand-in was told. */
export async function until(isTrue: () => boolean): Promise<void> {
  for (let tries = 0; !isTrue(); tries += 1) {
    ok(tries < TRIES, `never came true: ${isTrue}`);
    await wait(100);
  }
}
