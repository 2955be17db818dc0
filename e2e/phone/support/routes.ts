import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { projectRoot } from '../../../tools/paths';
import type { Phone } from './Phone';

/** In milliseconds: enough for a screen to be drawn and to get its first answers. */
const LOOK = 50;
const START = 1000;

/** The app follows the phone from light to dark. */
export function followLooks(phone: Phone): void {
  phone.prefer('app-storage', '{"state":{"colorMode":"system"},"version":1}');
}

/** Follows a link to each of the app's screens and shows it in both looks; none may throw. */
export async function openEveryRoute(phone: Phone): Promise<void> {
  await phone.open();
  await wait(START);
  for (const path of listRoutes()) {
    phone.followLink(path);
    await wait(LOOK);
    phone.changeLook();
    await wait(LOOK);
    phone.checkFaults(path);
    // What stays open under the next makes the app slow. From a first screen the key leaves the app.
    phone.pressBack();
    phone.comeBack();
  }
}

/** The paths that the files of `app/` stand for; what varies in them is "7". */
function listRoutes(): string[] {
  return readdirSync(join(projectRoot, 'app'), { recursive: true, encoding: 'utf8' })
    .filter((file) => /\.tsx$/.test(file) && !/(^|\/)(_layout|\+[\w-]+)\./.test(file))
    .map((file) =>
      `/${file}`
        .replace(/\.tsx$/, '')
        .replace(/\/\([\w-]+\)/g, '')
        .replace(/\/index$/, '')
        .replace(/\[[\w.]+\]/g, '7'),
    )
    .sort();
}
