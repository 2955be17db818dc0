/*
 * Checks the bound asset from parsing to what a component shows. The first tests call the parser
 * and the status function directly; the last one renders the hook inside a router and a query
 * client, with an HTTP handler in place of the service. That test runs as one sequence, in which
 * each step changes the token or balance and then reports the app as active.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';
import { Text } from 'react-native';
import { Network } from '@/config/network';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { MarudoAssetOwnerMismatch, parseMarudoBoundAsset } from './boundAsset';
import { resolveMarudoAssetStatus, useMarudoBoundAsset } from './useMarudoBoundAsset';

/**
 * Jest moves the mock above the imports and lets its factory use outer variables only if their
 * names start with 'mock'. The token is looked up at each call, so a test can change it midway.
 */
const mockTokens: Record<string, string> = {};
jest.mock('@/wallet/signing/useDappBrowserActivityToken', () => ({
  useDappBrowserActivityToken: (address: string) => mockTokens[address] ?? '',
}));

/**
 * The hook queries only for an address that passes the Pi check, so the short 'GA' of the parser
 * tests wouldn't do here.
 */
const ADDRESS = 'GBRPYHIL2CI3FNQ4BXLFMNDLFJUNPU2HY3ZMFSHONUCEOASW7QC7OX2H';

const answer = {
  piAddress: 'GA',
  address: '0x1',
  balance: '1.5',
  asset: { testAsset: true, networkName: 'BSC' },
};

test('a bound asset belongs to the selected Pi account', () => {
  expect(parseMarudoBoundAsset(answer, 'GA')).toMatchObject({ address: '0x1', balance: '1.5' });
  expect(() => parseMarudoBoundAsset(answer, 'GB')).toThrow(MarudoAssetOwnerMismatch);
  expect(() => parseMarudoBoundAsset({ ...answer, balance: 'x' }, 'GA')).toThrow();
});

// The rows also fix the order of the checks: a mismatched owner counts as signed out, not as a
// failure, and an empty address is 'unbound' although a balance is there.
test.each([
  [false, null, undefined, 'unsigned'],
  [true, new MarudoAssetOwnerMismatch(), undefined, 'unsigned'],
  [true, new Error('x'), undefined, 'unavailable'],
  [true, null, undefined, 'loading'],
  [true, null, { ...answer, address: '' }, 'unbound'],
  [true, null, { ...answer, balance: null }, 'unavailable'],
  [true, null, answer, 'ready'],
] as const)('token %s, error %s, answer %j: %s', (hasToken, error, data, status) => {
  expect(resolveMarudoAssetStatus(hasToken, error, data)).toBe(status);
});

function Asset() {
  const { status, data } = useMarudoBoundAsset(ADDRESS, Network.PI);
  return <Text>{`${status} ${data?.balance}`}</Text>;
}

test('the balance is read with the sign-in of its address, and anew when the app comes back', async () => {
  // The handler reads this variable at each request, so a new value appears with the next fetch.
  let balance = '1.5';
  resetHttp();
  setHttpHandler((_url, init) => {
    const isSignedIn = new Headers(init.headers).get('Authorization') === 'Bearer mine';
    const data = { ...answer, piAddress: ADDRESS, balance };
    return Response.json({ success: true, data }, { status: isSignedIn ? 200 : 401 });
  });
  mockTokens[ADDRESS] = 'mine';
  const client = new QueryClient();
  renderRouter({
    index: () => (
      <QueryClientProvider client={client}>
        <Asset />
      </QueryClientProvider>
    ),
  });
  jest.useRealTimers();
  await screen.findByText('ready 1.5');

  balance = '2';
  act(() => setAppStatus('background'));
  act(() => setAppStatus('active'));
  await screen.findByText('ready 2');

  // Any token but 'mine' gets a 401. The old balance must then disappear too, hence 'unsigned
  // undefined'.
  mockTokens[ADDRESS] = 'expired';
  act(() => setAppStatus('active'));
  await screen.findByText('unsigned undefined');
});
