/*
 * Tests the login history screen with a zustand store in the role of the security controller and
 * jest mocks for its loads. change alters the store inside act, Page passes the new state down
 * through the context, and press works the buttons by their translated names. The mocks resolve to
 * nothing, so lists and records change only when a test sets them.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { initI18n } from '@/ui/i18n/i18n';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import type { AccountSecurityController } from './controller/accountSecurityController';
import { FIRST_ACCOUNT_SECURITY } from './controller/firstAccountSecurity';
import { LoginHistoryScreen } from './LoginHistoryScreen';
import type { SecurityEvent } from './records/securityEvent';
import type { SecurityOverview } from './records/securityOverview';
import { AccountSecurityContext } from './useAccountSecurityController';

const login: SecurityEvent = {
  id: 5,
  kind: 'login',
  result: 'success',
  reason: '',
  deviceId: '1',
  sessionId: '2',
  at: '2026-03-01T10:00:00Z',
  ip: '10.0.0.1',
  ipSource: 'direct',
  os: 'Android 16',
  model: 'Phone',
  appVersion: '2.6.0',
  authMethod: 'wallet',
  metadataSource: 'client_reported',
  location: 'unknown',
  read: true,
};
const overview = { permissions: {} } as SecurityOverview;
const loadLoginHistory = jest.fn(async () => undefined);
const loadEvent = jest.fn(async () => undefined);
const refresh = jest.fn(async () => undefined);

const controller = createStore<AccountSecurityController>(() => FIRST_ACCOUNT_SECURITY);
const change = (facts: Partial<AccountSecurityController>) => act(() => controller.setState(facts));
/** The first, where several have the name. */
const press = (label: MessageKey) =>
  fireEvent.press(screen.getAllByRole('button', { name: t(label) })[0] as never);

function Page() {
  return (
    <AccountSecurityContext value={useStore(controller)}>
      <LoginHistoryScreen />
    </AccountSecurityContext>
  );
}

beforeAll(initI18n);
beforeEach(() => {
  // Forgets the recorded calls but keeps the mock implementations.
  jest.clearAllMocks();
  const loginHistory = { items: [login], nextCursor: '' };
  const facts = { overview, listRound: 1, loginHistory, loadLoginHistory, loadEvent, refresh };
  // The true replaces the whole state instead of merging, so a detail or an error set by one test
  // does not reach the next.
  controller.setState({ ...FIRST_ACCOUNT_SECURITY, ...facts }, true);
  // Rendering already triggers the first load, which is why the tests clear the mock before they
  // look at calls of their own.
  renderRoutes({ logins: Page }, '/logins');
});

test('lists that were emptied are loaded anew, as they were chosen, with the open record', () => {
  press('accountSecurity.result_denied');
  press('accountSecurity.serverDetails');
  loadLoginHistory.mockClear();
  loadEvent.mockClear();

  // The new round comes while the overview is null, so the lists have to wait for the overview
  // although the round has changed.
  change({ overview: null, listRound: 2 });
  expect(loadLoginHistory).not.toHaveBeenCalled();
  change({ overview });
  // Exactly one load, with the filter chosen before the lists were emptied; the open record, id 5,
  // is asked for again as well.
  expect(loadLoginHistory.mock.calls).toEqual([[{ kind: '', result: 'denied' }]]);
  expect(loadEvent.mock.calls).toEqual([[5]]);
});

test('the chosen filter leads back to the list without loading it, another one loads its own', () => {
  press('accountSecurity.serverDetails');
  // loadEvent is a mock that stores nothing, so the detail is put into the store by hand.
  change({ detail: login });
  screen.getByText(t('accountSecurity.ipDetail'));
  loadLoginHistory.mockClear();
  // The first "all" button belongs to the row of kinds, where the empty kind is already selected:
  // the record closes, but no state changes that would load the list.
  press('accountSecurity.all');
  expect(screen.queryByText(t('accountSecurity.ipDetail'))).toBeNull();
  expect(loadLoginHistory).not.toHaveBeenCalled();
  press('accountSecurity.kind_login');
  expect(loadLoginHistory.mock.calls).toEqual([[{ kind: 'login', result: '' }]]);
});

test('while the account is unknown, trying again asks for the account first', () => {
  // A null overview leaves the screen without a round, so the retry button has to lead to refresh.
  change({ overview: null, error: 'accountSecurity.error' });
  press('common.retry');
  expect(refresh).toHaveBeenCalled();
});
