/*
 * Drives the add-token screen through its routes and the wallet database while the test itself
 * plays the chain. Each look-up puts its resolver into the shared `answers` list, so a test
 * decides when, and in which order, the replies arrive. A test opens the screen, types an address,
 * answers and confirms, then compares the stored rows and the path. The wallet starts with one
 * token, so one row afterwards means nothing was added and two mean one was.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { Text } from 'react-native';
import { Network } from '@/config/network';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { db } from '@/wallet/db/database';
import { assetTokens, tokens } from '@/wallet/db/schema';
import type { TokenFields } from '@/wallet/db/tokenCatalogue';
import { AddTokenScreen } from './AddTokenScreen';
import { type ContractTokenQuery, readContractToken } from './add/readContractToken';
import { openWalletWithTokens, tokenRow } from './testing/openWalletWithTokens';

jest.mock('./add/readContractToken');

const KNOWN = '0x55d398326f99059fF775485246999027B3197955';
const NEW = '0x8AC76a51cc950d9822D68b83fE1Ad97B32Cd580d';

/** Answers of the chain, given by the test in its own time. */
let answers: ((token: TokenFields | null) => void)[];

/**
 * Echoes the address it is given, so a test can tell from the stored row which look-up was used.
 */
const onChain = (address: string): TokenFields => ({
  address,
  network: Network.BSC,
  name: 'Coin',
  symbol: 'COIN',
  decimals: 18,
  ext: {},
});

beforeAll(initI18n);
beforeEach(async () => {
  // Emptied before each test, since `answer` counts from the end of this list and would otherwise
  // reach resolvers of an earlier test.
  answers = [];
  jest
    .mocked(readContractToken)
    .mockImplementation(
      (_query: ContractTokenQuery) => new Promise((answer) => void answers.push(answer)),
    );
  await openWalletWithTokens([tokenRow({ id: 'known', address: KNOWN.toLowerCase() })]);
});

async function open() {
  const app = renderRoutes(
    {
      home: () => <Text>Home</Text>,
      record: () => <Text>Records</Text>,
      'token/add': () => (
        <QueryClientProvider client={new QueryClient()}>
          <AddTokenScreen />
        </QueryClientProvider>
      ),
    },
    '/token/add',
  );
  await act(async () => {});
  return app;
}

/** Types an address and waits for its look-up to begin. */
async function type(address: string) {
  fireEvent.changeText(screen.getByTestId('add-token-address'), address);
  // Moves the fake clock far enough for the pause after typing to end. A bare `changeText` leaves
  // the screen still waiting, which the last test makes use of.
  await act(() => jest.advanceTimersByTimeAsync(400));
}

/**
 * Answers the newest look-up unless told otherwise: after two look-ups the default index is 1, and
 * 0 is the outdated one.
 */
const answer = (token: TokenFields | null, index = answers.length - 1) =>
  act(async () => answers[index]?.(token));

const confirmButton = () => screen.getByTestId('add-token-confirm');

test('a token is added once, with the edited name, and the screen closes', async () => {
  const app = await open();
  await type(NEW);
  await answer(onChain(NEW));
  fireEvent.changeText(screen.getByTestId('token.name'), ' My coin ');
  // A symbol of blanks counts as none, so the chain's "COIN" is expected in the row, while " My
  // coin " just loses its outer blanks.
  fireEvent.changeText(screen.getByTestId('token.symbol'), ' ');
  fireEvent.press(confirmButton());
  // The second press comes before the first save has had time to finish.
  fireEvent.press(confirmButton());
  await act(async () => {});

  // Skips the row that was there from the start; `more` would hold a duplicate.
  const [, added, ...more] = await db.select().from(tokens);
  expect(added).toMatchObject({ address: NEW, name: 'My coin', symbol: 'COIN' });
  expect(more).toEqual([]);
  expect(await db.select().from(assetTokens)).toHaveLength(2);
  expect(app.getPathname()).toBe('/home');
});

test('a token that is stored after the user has moved on moves nobody', async () => {
  const app = await open();
  await type(NEW);
  await answer(onChain(NEW));
  fireEvent.press(confirmButton());
  // Leaves while the save is still under way: the row must be stored, but the screen may no longer
  // navigate.
  act(() => router.push('/record'));
  await act(async () => {});
  expect(await db.select().from(tokens)).toHaveLength(2);
  expect(app.getPathname()).toBe('/record');
});

test('a token stored in lower case is known by its checksum form, too', async () => {
  const app = await open();
  await type(KNOWN);
  await answer(onChain(KNOWN));
  fireEvent.press(confirmButton());
  await act(async () => {});
  expect(screen.getByText(t('token.tokenAlreadyAdded'))).toBeTruthy();
  expect(await db.select().from(tokens)).toHaveLength(1);
  expect(app.getPathname()).toBe('/token/add');
});

test('only the newest address counts, and only once the typing has paused', async () => {
  await open();
  await type(KNOWN);
  await type(NEW);
  // The reply for the first address arrives after the second was typed, and its symbol "LATE"
  // would give it away in the field.
  await answer({ ...onChain(KNOWN), symbol: 'LATE' }, 0);
  expect(screen.getByTestId('token.symbol').props.value).toBe('');
  await answer(onChain(NEW));
  expect(confirmButton()).toBeEnabled();

  // No time passes after this change, so the button must be disabled by the edit itself and not by
  // a new look-up.
  fireEvent.changeText(screen.getByTestId('add-token-address'), KNOWN);
  expect(confirmButton()).toBeDisabled();
  fireEvent.changeText(screen.getByTestId('add-token-address'), '');
  expect(screen.getByTestId('token.symbol').props.value).toBe('');
});
