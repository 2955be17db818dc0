/*
 * Drives the list and detail screens together through real routes and the real store, with only
 * the address check mocked. Each test opens the list, goes to the form by pressing or pushing,
 * saves, and then looks at the store as well as the screen. The first test leaves the check
 * switched off; the second turns it on and follows a verdict from the form into the stored entry
 * and back out of it.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { Network } from '@/config/network';
import { checkAddressRisk } from '@/payments/safety/checkAddressRisk';
import { keyValue } from '@/platform/key-value/keyValue';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { useAppStore } from '@/wallet/store/appStore';
import { AddressBookDetailScreen } from './AddressBookDetailScreen';
import { AddressBookListScreen } from './AddressBookListScreen';
import { useAddressBookStore } from './addressBookStore';

jest.mock('@/payments/safety/checkAddressRisk');

const ANNA = '0x55d398326f99059fF775485246999027B3197955';
const BEN = '0x8AC76a51cc950d9822D68b83fE1Ad97B32Cd580d';

beforeAll(initI18n);
// Both stores live at module level and outlast a test, so entries and the switch are reset before
// each one.
beforeEach(() => {
  useAddressBookStore.setState({ items: [] });
  useAppStore.setState({ aiTradingBetaEnabled: false });
});

async function open() {
  // A new client for each opening, so that no verdict cached by an earlier test answers for this
  // one.
  const client = new QueryClient();
  const app = renderRoutes(
    {
      'address-book/list': AddressBookListScreen,
      'address-book/detail': () => (
        <QueryClientProvider client={client}>
          <AddressBookDetailScreen />
        </QueryClientProvider>
      ),
    },
    '/address-book/list',
  );
  // Lets pending promises settle inside act before a test touches the screen.
  await act(async () => {});
  return app;
}

/**
 * Expects the detail form to be on screen already; it fills both fields, so a test also passes the
 * value it does not mean to change.
 */
async function save(name: string, address: string) {
  fireEvent.changeText(screen.getByTestId('address-book-name'), name);
  fireEvent.changeText(screen.getByTestId('address-book-address'), address);
  fireEvent.press(screen.getByTestId('address-book-save'));
  await act(async () => {});
}

const saved = () => useAddressBookStore.getState().items;
const names = () => saved().map(({ name }) => name);

test('payees are added, edited and deleted, and outlive the app', async () => {
  const app = await open();
  fireEvent.press(screen.getByText(t('addressBook.addAddress')));
  // Typed with spaces and in lower case, yet expected below as "Anna" with the checksummed
  // address: the form stores the normalized text, not the typed one.
  await save(' Anna ', ANNA.toLowerCase());
  expect(app.getPathname()).toBe('/address-book/list');
  expect(saved()).toEqual([
    { id: expect.any(String), network: Network.ETHEREUM, address: ANNA, name: 'Anna' },
  ]);

  act(() => router.push('/address-book/detail'));
  // The same address without its 0x prefix still counts as a duplicate. The refusal leaves the
  // form open, so the next save fills the same form again.
  await save('Twin', ANNA.slice(2).toLowerCase());
  expect(screen.getAllByText(t('addressBook.duplicateAddress'))).not.toHaveLength(0);
  expect(names()).toEqual(['Anna']);
  await save('Ben', BEN);
  expect(names()).toEqual(['Ben', 'Anna']);

  // Saving an entry under its own address is no duplicate, and it moves to the front because a
  // replaced entry is put first.
  fireEvent.press(screen.getByText('Anna'));
  await save('Anna B.', ANNA);
  expect(names()).toEqual(['Anna B.', 'Ben']);

  // Read before the store is emptied and written back after it, so that load() has the saved text
  // to restore from, whatever the emptying wrote.
  const stored = keyValue.get('app-address-book');
  act(() => {
    useAddressBookStore.setState({ items: [] });
    keyValue.set('app-address-book', stored ?? '');
    useAddressBookStore.load();
  });
  expect(names()).toEqual(['Anna B.', 'Ben']);

  fireEvent.press(screen.getByText('Ben'));
  fireEvent.press(screen.getByText(t('common.delete')));
  expect(names()).toEqual(['Anna B.']);
  expect(app.getPathname()).toBe('/address-book/list');
});

test('an entry keeps the verdict on its address, and whatever else it held', async () => {
  useAppStore.setState({ aiTradingBetaEnabled: true });
  const verdict = { risky: true, riskLevel: 'high', reasons: [], flags: [{ label: 'Phishing' }] };
  jest.mocked(checkAddressRisk).mockResolvedValue(verdict);
  // Saving drops the list of networks and carries over a field that the form does not know.
  const ext = { networks: [Network.BSC], note: 'kept' };
  useAddressBookStore.setState({
    items: [{ id: '1', network: Network.ETHEREUM, address: ANNA, name: 'Anna', ext }],
  });
  await open();
  fireEvent.press(screen.getByText('Anna'));
  // The check on the form waits for the address to settle, so time has to pass before the warning
  // appears.
  await act(() => jest.advanceTimersByTimeAsync(500));
  expect(screen.getByText('Phishing')).toBeTruthy();
  await save('Anna', ANNA);
  expect(saved()[0]?.ext).toEqual({ note: 'kept', risky: true, riskLevel: 'high' });
  expect(screen.getByText(t('addressBook.riskyAddressBadge'))).toBeTruthy();

  // A failed check must not block the save. The old verdict goes too, since it is removed before
  // the new one is merged in.
  jest.mocked(checkAddressRisk).mockRejectedValue(new Error('offline'));
  fireEvent.press(screen.getByText('Anna'));
  await save('Anna', ANNA);
  expect(saved()[0]?.ext).toEqual({ note: 'kept' });
});
