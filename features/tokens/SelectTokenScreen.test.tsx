/*
 * Checks that choosing a token resets the transfer draft and then opens the right next screen.
 * Each case opens the list with another query, presses the one token of the current network and
 * compares the draft and the path.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Network } from '@/config/network';
import { useTransferTokenStore } from '@/features/send/transferDraft';
import { initI18n } from '@/ui/i18n/i18n';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { SelectTokenScreen } from './SelectTokenScreen';
import { openWalletWithTokens, tokenRow } from './testing/openWalletWithTokens';

jest.mock('@/features/send/loadNetworkFee');

beforeAll(initI18n);
// The second token lives on another network and must be missing from the list.
beforeEach(() =>
  openWalletWithTokens([
    tokenRow({ id: 'usdt', name: 'Tether USD' }),
    tokenRow({ id: 'elsewhere', network: Network.BASE }),
  ]),
);

async function open(query: string) {
  const app = renderRoutes(
    {
      home: () => <Text>Home</Text>,
      'token/send-input-address': () => <Text>Recipient</Text>,
      'select-token': SelectTokenScreen,
    },
    `/select-token${query}`,
  );
  await act(async () => {});
  return app;
}

// A path within the app is followed; one with two leading slashes, a full URL or no `next` at all
// leads home.
test.each([
  ['?next=/token/send-input-address', '/token/send-input-address'],
  ['?next=//evil.example', '/home'],
  ['?next=https://evil.example', '/home'],
  ['', '/home'],
])('with "%s" the choice starts a transfer and leads to %s', async (query, path) => {
  // An amount left from an earlier transfer, so that the empty amount below proves the reset.
  useTransferTokenStore.setState({ amount: '5' });
  const app = await open(query);
  expect(screen.queryByText('elsewhere')).toBeNull();
  fireEvent.press(screen.getByText('Tether USD'));
  expect(useTransferTokenStore.getState()).toMatchObject({
    token: { id: 'usdt' },
    network: Network.BSC,
    fromAccount: { id: 'a' },
    amount: '',
  });
  expect(app.getPathname()).toBe(path);
});
