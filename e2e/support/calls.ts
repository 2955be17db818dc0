import type { Page } from 'playwright-core';
import { roomOf } from '../../tools/standin/messaging/calls/Call';
import type { Person } from '../../tools/standin/messaging/people/People';
import type { Standin } from '../../tools/standin/startStandin';
import type { AppUnderTest } from './journey';
import { until } from './until';
import { createWallet } from './wallet';

/**
 * Has a wallet and is in the chats, also beside another phone that does the same. Microphone and camera are
 * allowed, and what comes in is noted.
 */
export async function joinMessages(app: AppUnderTest): Promise<Person> {
  const { page, context, standin } = app;
  const { people, realtime } = standin.messaging;
  await recordMedia(app);
  await context.grantPermissions(['microphone', 'camera']);
  const answer = page.waitForResponse('**/im/bootstrap', { timeout: 60_000 });
  await createWallet(app);
  await page.getByRole('tab', { name: /^Social/ }).click();
  const { data } = await (await answer).json();
  await until(() => realtime.isConnected(data.userId));
  return people.get(data.userId);
}

/** In an open private chat. */
export async function callFromChat(page: Page, kind: 'Voice call' | 'Video call'): Promise<void> {
  await page.getByRole('button', { name: 'Attachments and more' }).click();
  await page.getByRole('button', { name: kind }).click();
}

/** The app asks for news of calls no more often than this; for pages whose clock is installed. */
export function passPollGap(page: Page): Promise<void> {
  return page.clock.fastForward(5000);
}

/** Waits until something is really heard, and with "pictures" seen, that wasn't there before. */
export async function waitForMedia(page: Page, kind: 'sound' | 'pictures'): Promise<void> {
  const before = await readMedia(page);
  let now = before;
  const look = setInterval(async () => {
    now = await readMedia(page).catch(() => now);
  }, 200);
  await until(() => now[kind] > before[kind]).finally(() => clearInterval(look));
}

/** What the media server has of a person in the latest call. */
export function sourcesOf({ messaging, media }: Standin, { userId }: Person): string[] {
  const { publications } = media.room(roomOf(messaging.calls.latest));
  return [...publications.values()]
    .filter(({ identity, isPaused }) => identity === userId && !isPaused)
    .map(({ source }) => source);
}

/** Keeps the page's connections, which browsers show nobody. To be called before the app opens. */
async function recordMedia({ context }: AppUnderTest): Promise<void> {
  await context.addInitScript(() => {
    const connections: RTCPeerConnection[] = [];
    class KeptConnection extends RTCPeerConnection {
      constructor(configuration?: RTCConfiguration) {
        super(configuration);
        connections.push(this);
      }
    }
    Object.assign(window, { RTCPeerConnection: KeptConnection, mediaConnections: connections });
  });
}

/** How loud it was, and how many pictures were shown, in all connections so far. */
async function readMedia(page: Page): Promise<{ sound: number; pictures: number }> {
  return page.evaluate(async () => {
    const total = { sound: 0, pictures: 0 };
    for (const connection of mediaConnections) {
      for (const statistic of (await connection.getStats()).values()) {
        if (statistic.type !== 'inbound-rtp') continue;
        total.sound += statistic.totalAudioEnergy ?? 0;
        total.pictures += statistic.framesDecoded ?? 0;
      }
    }
    return total;
  });
}

declare const mediaConnections: RTCPeerConnection[];
