/*
 * Renders the connection button under fake timers and checks when it appears and goes, as the
 * connection and the app's status change.
 */
import { act, render, screen } from '@testing-library/react-native';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { i18n, initI18n } from '@/ui/i18n/i18n';
import { NativeImConnectionStatus } from './NativeImConnectionStatus';

const isShown = () => screen.queryByRole('button', { name: 'Reconnecting' }) !== null;
const pass = (seconds: number) => act(() => jest.advanceTimersByTime(seconds * 1000));
const indicator = (connection: 'connected' | 'reconnecting') => (
  <NativeImConnectionStatus connection={connection} onRetry={() => {}} />
);

beforeAll(async () => {
  initI18n();
  await i18n.changeLanguage('en');
});
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('only a connection that stays lost before the user’s eyes is told', () => {
  // Being connected in between starts the count anew: five seconds before it and five after don't
  // add up to ten, and the button comes with the sixth second of the second loss.
  const { rerender } = render(indicator('reconnecting'));
  pass(5);
  rerender(indicator('connected'));
  rerender(indicator('reconnecting'));
  pass(5);
  expect(isShown()).toBe(false);
  pass(1);
  expect(isShown()).toBe(true);

  // A minute in the background doesn't count either; six new seconds in the foreground do.
  act(() => setAppStatus('background'));
  pass(60);
  act(() => setAppStatus('active'));
  expect(isShown()).toBe(false);
  pass(6);
  expect(isShown()).toBe(true);
});
