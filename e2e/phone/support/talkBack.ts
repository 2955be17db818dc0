import { speakStops } from '../../../tools/phone/spokenText';
import { until } from '../../support/until';
import type { Phone } from './Phone';

/** Waits until the phone says this by itself; what it said before that is forgotten. */
export async function hear(phone: Phone, text: string | RegExp): Promise<void> {
  const { spoken } = phone.device;
  const find = () =>
    spoken.findIndex((said) => (text instanceof RegExp ? text.test(said) : said.includes(text)));
  try {
    await until(() => find() >= 0);
  } catch {
    throw new Error(`"${text}" should be said; heard: ${spoken.join(' · ') || 'nothing'}`);
  }
  spoken.splice(0, find() + 1);
}

/** What somebody hears who goes through the screen from stop to stop. */
export function readScreen(phone: Phone): string[] {
  return phone.app.views.top.flatMap((view) => speakStops(view));
}
