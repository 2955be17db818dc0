import type { Person } from '../../tools/standin/messaging/people/People';
import type { AppUnderTest } from './journey';
import { until } from './until';

/** Goes from the wallet to the chats, and gives who the user is there once messages arrive. */
export async function openMessages({ page, standin }: AppUnderTest): Promise<Person> {
  await page.getByRole('tab', { name: /^Social/ }).click();
  await page.waitForURL((url) => url.pathname === '/im');
  return waitForConnection(standin);
}

export async function waitForConnection({
  messaging,
}: Pick<AppUnderTest['standin'], 'messaging'>): Promise<Person> {
  const { people, realtime } = messaging;
  await until(() => people.latest !== null && realtime.isConnected(people.latest.userId));
  if (!people.latest) throw new Error('Nobody is signed in to messages');
  return people.latest;
}
