// Runs the analytics queue against a recorded HTTP layer and fake timers. Only the address is
// replaced in the deployment config; the rest stays real.
jest.mock('@/config/deployment', () => ({
  ...jest.requireActual('@/config/deployment'),
  ANALYTICS_ORIGIN: 'https://analytics.example',
}));

const USER = 'wallet-app:https%3A%2F%2Fapi.example:42';

let analytics: typeof import('./analytics');
let http: typeof import('@/platform/http/http.node');
beforeEach(() => {
  jest.useFakeTimers();
  // The analytics module keeps its queue and user in module variables, so each test needs a new
  // copy. `http` is required after the reset, so that both share one instance.
  jest.resetModules();
  http = require('@/platform/http/http.node');
  analytics = require('./analytics');
});

/** The events of each request so far, with their users. */
const sent = () =>
  http.httpRequests.map(({ init }) =>
    JSON.parse(String(init.body)).events.map((event: { event_type: string; user_id?: string }) => [
      event.event_type,
      event.user_id,
    ]),
  );

test('the opening of the app is told once, for the user who is known by then', async () => {
  analytics.trackEvent('too_early');
  analytics.identifyUser('0xa1');
  analytics.trackAppOpened();
  analytics.identifyUser(USER);
  await analytics.initializeAmplitude();
  analytics.trackAppOpened();
  // An id ending in 0 doesn't fit the pattern and clears the user. `App Opened` took its user when
  // it was tracked and keeps it.
  analytics.identifyUser('wallet-app:x:0');
  analytics.trackEvent('later');
  await jest.runOnlyPendingTimersAsync();
  expect(sent()).toEqual([
    [
      ['App Opened', USER],
      ['later', undefined],
    ],
  ]);
});

test('what could not be sent is sent later, with the same ids', async () => {
  await analytics.initializeAmplitude();
  analytics.trackEvent('kept');
  await jest.advanceTimersByTimeAsync(1000);
  http.setHttpHandler(() => Response.json({}));
  await jest.advanceTimersByTimeAsync(60_000);
  const [first, second] = http.httpRequests.map(({ init }) => init.body);
  expect(second).toBe(first);
  await jest.advanceTimersByTimeAsync(600_000);
  expect(http.httpRequests).toHaveLength(2);
});
