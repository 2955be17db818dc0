import { deepEqual, equal, ok } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { until } from './support/until';
import { setVisibility } from './support/visibility';
import { createWallet } from './support/wallet';

export const name = 'the server hears of each start once, and of no address, path or name';

const BATCH = '/wallet-app/v1/client/events/batch';
const SECRETS = /0x[0-9a-f]{40}|\/|private\.7/i;

export async function steps(app: AppUnderTest): Promise<void> {
  const { open, standin } = app;
  const { clients } = standin;
  const count = (event: string) => clients.events.filter((item) => item.name === event).length;

  // The server counts the events of the first answer, which never arrives.
  standin.faults.add({ path: BATCH, loseAnswer: true, times: 1 });
  await createWallet(app);
  await until(() => standin.requests.filter(({ path }) => path === BATCH).length > 1);
  equal(count('app_opened'), 1);
  ok(clients.pushToken?.token, 'the phone gets no pushes');

  await open('/im/private/7/settings');
  await until(() => count('app_opened') === 2);
  const screens = () => clients.events.map(({ properties }) => (properties as Told).screen);
  // Whoever puts the app away has it tell what it kept; else that may wait for a minute.
  await app.page.getByText('Chat settings').waitFor();
  await setVisibility(app.page, 'hidden');
  await until(() => screens().some((screen) => screen?.startsWith('im.private')));
  const told = clients.events.map(({ properties }) => JSON.stringify(properties));
  deepEqual(
    told.filter((properties) => SECRETS.test(properties)),
    [],
  );
  await until(() => standin.analytics.some((event) => event.event_type === 'App Opened'));
}

type Told = { screen?: string };
