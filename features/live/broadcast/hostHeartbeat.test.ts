/*
 * Checks the heartbeat against fake ports: a lost lease ends everything once, and beats asked for
 * during a slow one fold into a single later beat. Logging is mocked because the first test makes
 * a beat fail.
 */
import { AppBusinessError } from '@/api/http/errors';
import { createHostHeartbeat } from './hostHeartbeat';

jest.mock('@/api/log/captureError');

test('a lost lease ends the broadcast once, and all beats', async () => {
  const lost = new AppBusinessError(40005, 'lost', {} as AppBusinessError['httpContext']);
  const ports = {
    beat: jest.fn(() => Promise.reject(lost)),
    stopBroadcast: jest.fn(async () => {}),
    onLeaseLost: jest.fn(),
  };
  const heartbeat = createHostHeartbeat('r', ports);
  await Promise.all([heartbeat.beat(), heartbeat.beat()]);
  await heartbeat.beat();
  // The second call only leaves a wish, which the loss discards; the third finds the heartbeat
  // stopped.
  for (const port of Object.values(ports)) expect(port).toHaveBeenCalledTimes(1);
});

test('however many beats are asked for during a slow one, one follows', async () => {
  let answer = () => {};
  const beat = jest.fn(() => new Promise<void>((resolve) => (answer = resolve)));
  const ports = { beat, stopBroadcast: async () => {}, onLeaseLost: () => {} };
  const heartbeat = createHostHeartbeat('r', ports);
  const all = Promise.all([heartbeat.beat(), heartbeat.beat(), heartbeat.beat()]);
  answer();
  await Promise.resolve().then(() => {});
  // Lets the following beat start and replace the answer function; otherwise the next answer would
  // go to the finished beat and the wait below would hang.
  await new Promise(setImmediate);
  answer();
  await all;
  expect(beat).toHaveBeenCalledTimes(2);
});
