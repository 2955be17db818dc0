/*
 * Renders the red packet pages with a made-up controller and checks what they show and which
 * operations a press calls. Most cases go through `show`, which merges the state of a test into
 * defaults; the amount field is rendered alone. No request is made by the controller here, since
 * its operations are mocks. English is set first because the queries look for English texts.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import type { FullRedPacketDetail, RedPacketDraft } from '@/im/model/money/redPacketRecords';
import { getSocialWalletNetworkPolicy } from '@/im/model/money/socialWalletPolicy';
import { i18n, initI18n } from '@/ui/i18n/i18n';
import { renderWithUi } from '@/ui/testing/renderWithUi';
import { ImRedPackets } from '../../ImRedPackets';
import type { ImRedPacketsController } from '../imRedPacketsController';
import { AmountField } from './AmountField';

/**
 * The prefix `mock` is needed: Jest lifts `jest.mock` above the other code and lets its factory
 * use outer variables only under such names. The arrow function in the factory puts off reading
 * the variable until the hook is called.
 */
const mockDoubleTapPause = jest.fn(() => false);
jest.mock('@/ui/modal/useDoubleTapPause', () => ({
  useDoubleTapPause: () => mockDoubleTapPause(),
}));

beforeAll(async () => {
  initI18n();
  await i18n.changeLanguage('en');
});

const allowed = { allowed: true, reasons: [] };
/**
 * An open wallet by default, as it has a spend address; tests of a closed or unread one replace
 * it.
 */
const wallet = {
  chainId: 56,
  balances: [{ asset: 'USDT', unit: '0.01', available: '12.50', locked: '3.00' }],
  spendAddress: '0xab',
  spendWalletAddressId: 1,
  withdrawalEnabled: false,
};

/** Only what the shown view looks at. */
function show(state: object) {
  // `state` is spread last and only at the top level, so a test that passes `security` replaces
  // that whole object, defaults included. The cast goes through `unknown`, so the compiler doesn't
  // report fields that a view needs and the object lacks.
  const controller = {
    open: true,
    busy: false,
    error: null,
    asset: 'USDT',
    wallet,
    records: [],
    deposits: [],
    canCreate: true,
    security: {
      overview: { permissions: { send: allowed, claim: allowed, open: allowed } },
      error: null,
      loading: false,
    },
    authorization: { credentialOpen: false, credentialError: null },
    recovery: { phase: 'idle', quote: null, credential: null, error: null },
    networkPolicy: getSocialWalletNetworkPolicy(),
    setOpen: jest.fn(),
    claim: jest.fn(),
    retry: jest.fn(),
    ...state,
  } as unknown as ImRedPacketsController;
  renderWithUi(<ImRedPackets controller={controller} recipient="Ann" kind="group" />);
  return controller;
}

/**
 * Needs a password and can be claimed by default; tests that need another packet spread it and
 * override single fields.
 */
const packet = {
  id: '1',
  claimPolicy: 'password',
  status: 'active',
  asset: 'USDT',
  amount: '9.00',
  refundedAmount: '0.00',
  count: 3,
  remainingCount: 3,
  blessing: 'Luck',
  canClaim: true,
  canCancel: false,
  createdAt: '2026-01-01T00:00:00Z',
  claims: [],
} as unknown as FullRedPacketDetail;

// The first press comes with an empty field and must not reach `claim`; after 'moon' is typed the
// same button passes it on. With `passwordLocked` even a typed password isn't sent.
test('a packet with a password opens only with one, and not while that is locked', () => {
  const { claim } = show({ packetId: '1', detail: packet });
  const seal = screen.getByRole('button', { name: 'Open' });
  fireEvent.press(seal);
  expect(claim).not.toHaveBeenCalled();
  fireEvent.changeText(screen.getByLabelText('Password of the packet'), 'moon');
  fireEvent.press(seal);
  expect(claim).toHaveBeenCalledWith('moon');
  screen.unmount();

  const locked = show({ packetId: '1', detail: packet, passwordLocked: true });
  fireEvent.changeText(screen.getByLabelText('Password of the packet'), 'moon');
  fireEvent.press(screen.getByRole('button', { name: 'Open' }));
  expect(locked.claim).not.toHaveBeenCalled();
});

test('whoever may not open packets now can’t try to', () => {
  // The policy is set to 'open' below, so no missing password can be what stops the press; only
  // the refused permission is left.
  const overview = { permissions: { claim: { allowed: false, reasons: ['frozen'] } } };
  const { claim } = show({
    packetId: '1',
    detail: { ...packet, claimPolicy: 'open' },
    security: { overview },
  });
  fireEvent.press(screen.getByRole('button', { name: 'Open' }));
  expect(claim).not.toHaveBeenCalled();
});

test('the second tap of a double tap on a list takes no packet back', () => {
  // Makes the pause hook report a running pause. Two shields are then expected, one of the page
  // and one of the packet.
  mockDoubleTapPause.mockReturnValue(true);
  show({ packetId: '1', detail: { ...packet, canCancel: true } });
  // The page's own may be over by the time the packet is there.
  expect(screen.getAllByTestId('double-tap-shield')).toHaveLength(2);
  // The return value would outlast this test, so it goes back to false for those that follow.
  mockDoubleTapPause.mockReturnValue(false);
});

test('an account that may not send learns every reason, also those without a text', () => {
  // Neither code has a message, so the card falls back to the codes themselves and joins them:
  // 'strange_reason · other_reason'.
  const send = { allowed: false, reasons: ['strange_reason', 'other_reason'], recoveryPath: 'x' };
  const overview = { permissions: { send } };
  show({ security: { overview, error: null, loading: false } });
  expect(screen.getByText('strange_reason · other_reason')).toBeOnTheScreen();
});

test('nobody is called restricted while what they may do is still being read', () => {
  // Loading without an overview is a first read, for which the security card draws nothing.
  show({ security: { overview: null, error: null, loading: true } });
  expect(screen.queryByText('Your account security doesn’t allow this now')).toBeNull();
});

test('nobody leaves while something is at work', () => {
  const { setOpen } = show({ walletOpen: true, busy: true });
  // `getAllByLabelText` throws if it finds nothing, so the loop can't pass without having pressed
  // a control.
  for (const control of screen.getAllByLabelText('Close')) fireEvent.press(control);
  expect(setOpen).not.toHaveBeenCalled();
});

test('a wallet that is not open shows no amounts, whatever the record holds', () => {
  // The balances still hold 12.50 and 3.00; only the spend address is gone, and two dashes must
  // take the place of the amounts.
  show({ walletOpen: true, wallet: { ...wallet, spendAddress: null } });
  expect(screen.queryByText('12.50')).toBeNull();
  expect(screen.getAllByText('——')).toHaveLength(2);
});

// With the wallet null the panel doesn't know whether it is open. While busy it keeps the deposit
// text, and after a failure it offers the retry.
test.each([
  ['is being read', { busy: true }, 'Deposit'],
  ['could not be read', { walletFailed: true }, 'Try again'],
])('nobody is told to open a wallet that %s', (_case, state, action) => {
  show({ walletOpen: true, wallet: null, ...state });
  expect(screen.queryByText(/not opened|open the wallet/i)).toBeNull();
  expect(screen.getByText(action)).toBeOnTheScreen();
});

// `taken` undefined means that `onChange` wasn't called at all. The second case starts from six
// decimals: 0.12345 must pass although 1.505 with three is refused, or the surplus digits could
// not be deleted.
test.each([
  ['a comma stands for a point', '1', '1,5', '1.5'],
  ['the decimals of another asset can be deleted', '0.123456', '0.12345', '0.12345'],
  ['more decimals than the asset has are not taken', '1.50', '1.505', undefined],
])('%s', (_name, value, typed, taken) => {
  const onChange = jest.fn();
  renderWithUi(<AmountField asset="USDT" value={value} onChange={onChange} />);
  fireEvent.changeText(screen.getByLabelText('Amount'), typed);
  expect(onChange.mock.lastCall?.[0]).toBe(taken);
});

// The packet is the same in both lists, 9.00 in all with a share of 2.41. As the sender one sees
// the whole and the packet's status; as a receiver one sees the share and that it was opened.
test.each([
  ['sent', true, '9.00 USDT', /Can be opened/],
  ['received', false, '2.41 USDT', /Opened/],
])(
  'who took a share finds the packet among the %s ones as theirs',
  (history, isSender, amount, status) => {
    const myClaim = { socialAccountId: 7, amount: '2.41', createdAt: packet.createdAt };
    show({ history, records: [{ ...packet, isSender, myClaim }] });
    expect(screen.getByText(amount)).toBeOnTheScreen();
    expect(screen.getByText(status)).toBeOnTheScreen();
  },
);

// The retry must ask for the list on show, here 'sent', and not for a default one.
test('a list that could not be read is read again', () => {
  const loadHistory = jest.fn();
  show({ history: 'sent', error: 'social.redPacketError', loadHistory });
  fireEvent.press(screen.getByText('Try again'));
  expect(loadHistory).toHaveBeenCalledWith('sent');
});

// The pending input holds a policy but no password, so `retry` has to get the newly typed one.
test('a request that is sent again takes its password anew', () => {
  const input = { claimPolicy: 'password', amount: '5.00', asset: 'USDT' };
  const pending = { input } as RedPacketDraft;
  const { retry } = show({ pending, canRetry: true });
  fireEvent.changeText(screen.getByLabelText('Password of the packet'), 'moon');
  fireEvent.press(screen.getByRole('button', { name: 'Send again' }));
  expect(retry).toHaveBeenCalledWith('moon');
});
