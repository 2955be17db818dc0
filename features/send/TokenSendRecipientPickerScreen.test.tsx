/*
 * Drives the recipient picker through real routes and stores, and judges it by the path and by the
 * recipient in the transfer draft. Addresses come in by typing, scanning, pasting and from the
 * lists; each way must leave the draft empty until an address is good. The Pi tests hold the
 * activation check open to control when its answer arrives. Stores are shared by all tests, so
 * they are refilled before each one.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { Text } from 'react-native';
import { Network } from '@/config/network';
import { useAddressBookStore } from '@/features/address-book/addressBookStore';
import { clipboard } from '@/platform/clipboard/clipboard';
import { shownAlerts } from '@/platform/system-alert/systemAlert.node';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { hideToast } from '@/ui/toast/toasts';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { isPiAccountActivated } from '@/wallet/pi/balance';
import { encodeStrKey } from '@/wallet/pi/strKey';
import { accountRow, walletRow } from '@/wallet/session/testing/rows';
import { useRecentAddressStore } from './flow/recentAddressStore';
import { TokenSendRecipientPickerScreen } from './TokenSendRecipientPickerScreen';
import {
  clearTokenSendTransferDraft,
  getTokenSendTransferDraftSnapshot,
  setTokenSendFromAccount,
  setTokenSendNetwork,
} from './transferDraft';

// Replaces the activation check, so no test asks the chain.
jest.mock('@/wallet/pi/balance');

const SENDER = '0x55d398326f99059fF775485246999027B3197955';
const FRIEND = '0x8AC76a51cc950d9822D68b83fE1Ad97B32Cd580d';
/**
 * Made with the wallet's own encoder, so it passes as a well-formed Pi address.
 */
const PI_FRIEND = encodeStrKey('address', new Uint8Array(32).fill(1));
const PICKER = '/token/send-input-address';

const sender = accountRow('w', 'a', { address: SENDER });
const savings = accountRow('w', 'b', { address: FRIEND, name: 'Savings' });

beforeAll(initI18n);
// The sender is one of the wallet's two accounts; the other has the address of `FRIEND`, which
// lets a list show it by its name.
beforeEach(() => {
  act(() => hideToast());
  clearTokenSendTransferDraft();
  setTokenSendNetwork(Network.BSC);
  setTokenSendFromAccount(sender);
  useWalletCacheStore.setState({ wallets: [walletRow('w')], walletAccounts: [sender, savings] });
  useRecentAddressStore.setState({ items: {} });
  useAddressBookStore.setState({ items: [] });
});

async function open(url = PICKER) {
  const app = renderRoutes(
    {
      'token/send-input-address': TokenSendRecipientPickerScreen,
      'token/send': () => <Text>Send</Text>,
      elsewhere: () => <Text>Elsewhere</Text>,
    },
    url,
  );
  // Lets effects and promises started by the first render settle, such as the handling of a
  // scanned address.
  await act(async () => {});
  return app;
}

const type = (address: string) =>
  fireEvent.changeText(screen.getByTestId('recipient-address'), address);

async function confirm(address: string) {
  type(address);
  fireEvent.press(screen.getByTestId('recipient-confirm'));
  await act(async () => {});
}

/**
 * The draft's recipient is an empty string until one is accepted.
 */
const recipient = () => getTokenSendTransferDraftSnapshot().toAddress;

test('a typed address goes on to the send screen, unless nobody can be paid there', async () => {
  const app = await open();
  // Changing the case of one letter breaks the checksum that a mixed-case EVM address carries, so
  // the address is refused though its digits are the same.
  await confirm(FRIEND.replace('AC', 'Ac'));
  expect(screen.getByText(t('token.send.invalidAddress'))).toBeTruthy();
  // An address all in lower case has no checksum to fail, so it gets as far as the comparison with
  // the sender, which ignores case.
  await confirm(SENDER.toLowerCase());
  expect(screen.getByText(t('token.send.cannotSendToSelf'))).toBeTruthy();
  expect([app.getPathname(), recipient()]).toEqual([PICKER, '']);
  // Spaces around an address are cut off before it is checked and stored.
  await confirm(` ${FRIEND} `);
  expect([app.getPathname(), recipient()]).toEqual(['/token/send', FRIEND]);
});

test('without a network there is nobody to check the address for', async () => {
  setTokenSendNetwork(null);
  await open();
  await confirm(FRIEND);
  // The missing network is reported in a system alert, not under the field.
  expect(shownAlerts.at(-1)?.title).toBe(t('token.send.pleaseSelectNetwork'));
  expect(recipient()).toBe('');
});

test('a scanned address is taken once, a pasted one waits for the user', async () => {
  const app = await open(`${PICKER}?scannedAddress=${FRIEND}`);
  expect([app.getPathname(), recipient()]).toEqual(['/token/send', FRIEND]);
  // The URL still holds the scanned address after going back. The path at the end shows that it
  // does not send the user forward a second time.
  act(() => router.back());
  await clipboard.write(` ${SENDER} `);
  fireEvent.press(screen.getByText(t('common.paste')));
  await act(async () => {});
  // Pasting trims the text and fills the field with a warning, but does not confirm. Even the
  // sender's own address can stand there until then.
  expect(screen.getByTestId('recipient-address').props.value).toBe(SENDER);
  expect(screen.getByText(t('wallet.clipboardTrustWarning'))).toBeTruthy();
  expect(app.getPathname()).toBe(PICKER);
});

// The scanned text is reported as invalid but not put into the field, so the user need not clear
// it.
test('a scanned text that is no address leaves the field empty', async () => {
  const app = await open(`${PICKER}?scannedAddress=hello`);
  expect(screen.getByText(t('token.send.invalidAddress'))).toBeTruthy();
  expect(screen.getByTestId('recipient-address').props.value).toBe('');
  expect(app.getPathname()).toBe(PICKER);
});

test('payees are picked from the lists, and recent ones forgotten', async () => {
  // One digit apart from `FRIEND`, so the two must be told apart by the whole address.
  const stranger = FRIEND.replace('0x8AC7', '0x8ac8').toLowerCase();
  useRecentAddressStore.setState({ items: { [Network.BSC]: [stranger, SENDER, FRIEND] } });
  useAddressBookStore.setState({
    items: [{ id: '1', network: Network.ETHEREUM, address: stranger, name: 'Anna' }],
  });
  await open();
  fireEvent.press(screen.getByTestId('recipient-tab-recent'));
  // The saved entry is for Ethereum and the recent one for BSC, yet the name is found: the lookup
  // works across these EVM networks.
  expect(screen.getByTestId(`recent-${stranger}`)).toHaveTextContent(/Anna/);
  expect(screen.getByTestId(`recent-${FRIEND}`)).toHaveTextContent(/Savings/);
  // The sender is hidden from the list but stays in the store, as the check after the deletion
  // shows.
  expect(screen.queryByTestId(`recent-${SENDER}`)).toBeNull();
  fireEvent(screen.getByTestId(`recent-${FRIEND}`), 'accessibilityAction', {
    nativeEvent: { actionName: 'delete' },
  });
  // Deleting removes just the chosen address and keeps the order of the rest.
  expect(useRecentAddressStore.getState().items[Network.BSC]).toEqual([stranger, SENDER]);

  fireEvent.press(screen.getByTestId('recipient-tab-addressBook'));
  fireEvent.press(screen.getByTestId('saved-1'));
  // A picked entry becomes the recipient at once, without the confirm button.
  expect(recipient()).toBe(stranger);
});

describe('on Pi', () => {
  // Settles the latest activation check: each call of the mock replaces it, so a test has to
  // confirm an address before it answers.
  let answer: (isActive: boolean | Error) => void;

  // Runs after the outer setup and so replaces its BSC network and sender.
  beforeEach(() => {
    setTokenSendNetwork(Network.PI);
    setTokenSendFromAccount(null);
    jest.mocked(isPiAccountActivated).mockReset();
    jest.mocked(isPiAccountActivated).mockImplementation(
      () =>
        new Promise((resolve, reject) => {
          answer = (result) => (result instanceof Error ? reject(result) : resolve(result));
        }),
    );
  });

  test('an address is paid only once the chain knows it, and asked about once', async () => {
    const app = await open();
    await confirm(PI_FRIEND);
    // Submits from the keyboard while the first check is still open; it must not start a second
    // one.
    fireEvent(screen.getByTestId('recipient-address'), 'submitEditing');
    expect(isPiAccountActivated).toHaveBeenCalledTimes(1);
    await act(async () => answer(false));
    expect(
      screen.getByText(t('token.send.piAddressNotActivated', { network: 'Pi Mainnet' })),
    ).toBeTruthy();

    await confirm(PI_FRIEND);
    // A failed check has its own message and blocks the payment just as an inactive account does.
    // Each confirmation asks again, so the earlier answer does not stick.
    await act(async () => answer(new Error('offline')));
    expect(screen.getByText(t('token.send.piActivationCheckFailed'))).toBeTruthy();
    expect([app.getPathname(), recipient()]).toEqual([PICKER, '']);

    await confirm(PI_FRIEND);
    await act(async () => answer(true));
    expect([app.getPathname(), recipient()]).toEqual(['/token/send', PI_FRIEND]);
  });

  // The late answer is a good one, so only the user's leaving can keep the path and the draft
  // unchanged.
  test('an answer that comes after the user has left moves nobody', async () => {
    const app = await open();
    await confirm(PI_FRIEND);
    act(() => router.push('/elsewhere'));
    await act(async () => answer(true));
    expect([app.getPathname(), recipient()]).toEqual(['/elsewhere', '']);
  });
});
