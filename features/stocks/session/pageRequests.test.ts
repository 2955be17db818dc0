/*
 * Checks how a page's questions open and end native sheets, using a started attempt and fake
 * timers. Each case asks with an action, changes the app status, focus, network or clock, and then
 * looks at the sheet and at the list from ask, which goes on filling as replies arrive.
 */
import { Network } from '@/config/network';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { useAppStore } from '@/wallet/store/appStore';
import { startAttempt } from './testing/attemptHarness';
import type { StockPageAction } from './types';

const AUTHORIZE: StockPageAction = { method: 'authorizeOperation', requestId: 'a' };
const RESET: StockPageAction = { method: 'verifyTradePasswordReset', challengeId: 'c' };
const DEPOSIT: StockPageAction = {
  method: 'openDeposit',
  hint: { target: { type: 'FUND_ACCOUNT' } },
};
const WITHDRAW: StockPageAction = { method: 'openWithdraw', hint: { source: 'FUNDING' } };

let stocks: ReturnType<typeof startAttempt>;
const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);
beforeEach(async () => {
  jest.useFakeTimers();
  stocks = startAttempt();
  // Gives the launch time to reach its page; before that there is nothing that could ask.
  await pass(100);
});
afterEach(() => {
  stocks.disconnect();
  jest.useRealTimers();
});

function moneySheet() {
  const sheet = stocks.sheet();
  if (!sheet || sheet.kind === 'authorization') throw new Error('No sheet for money');
  return sheet.request;
}

test('an operation is answered once, by whatever ends it first', async () => {
  const ends: [string, () => unknown][] = [
    ['authorized', () => finish('authorized')],
    ['cancelled', () => setAppStatus('inactive')],
    ['expired', () => jest.advanceTimersByTime(105_000)],
  ];
  const finish = (result: 'authorized' | 'failed') => {
    const sheet = stocks.sheet();
    if (sheet?.kind !== 'authorization') throw new Error('No operation');
    sheet.request.finish(result);
    // A second finish must add no reply, whatever its result.
    sheet.request.finish('failed');
  };
  for (const [answer, end] of ends) {
    const replies = stocks.ask(AUTHORIZE);
    end();
    setAppStatus('active');
    // Runs past the authorization limit after each end, so a timer left behind would show up as a
    // second reply.
    jest.advanceTimersByTime(105_000);
    expect([replies, stocks.sheet()]).toEqual([[answer], null]);
  }
});

test('one sheet at a time', () => {
  stocks.ask(AUTHORIZE);
  // Only the authorization methods know 'busy'; the money methods get 'unavailable' for the same
  // reason.
  expect([AUTHORIZE, RESET, DEPOSIT, WITHDRAW].map((action) => stocks.ask(action))).toEqual([
    ['busy'],
    ['busy'],
    ['unavailable'],
    ['unavailable'],
  ]);
});

test('nothing opens for a page that nobody looks at', () => {
  stocks.update({ focused: false });
  expect([stocks.ask(AUTHORIZE), stocks.ask(DEPOSIT)]).toEqual([['unavailable'], ['unavailable']]);
});

test.each([
  [DEPOSIT, ['deposit_accepted', 'deposit_closed']],
  [WITHDRAW, ['withdraw_accepted']],
])('$method is accepted once its sheet is on screen', async (action, expected) => {
  const replies = stocks.ask(action);
  // One millisecond before the 2400 ms opening limit, so the display still counts.
  await pass(2399);
  const request = moneySheet();
  expect([request.displayed(), request.displayed()]).toEqual([true, true]);
  // The opening limit no longer applies after display, so requireCurrent must hold a minute later.
  await pass(60_000);
  request.requireCurrent();
  request.close();
  // The second close must add nothing. For the withdrawal the first adds nothing either:
  // acceptance stays its only reply.
  request.close();
  expect(replies).toEqual(expected);
  expect(request.displayed()).toBe(false);
  expect(request.requireCurrent).toThrow('SCOPE_CHANGED');

  const late = stocks.ask(action);
  // Fetched before the limit passes, so that displayed is called on a request that has already
  // ended.
  const unseen = moneySheet();
  await pass(2400);
  expect([late, unseen.displayed()]).toEqual([['unavailable'], false]);
});

test('another app in front closes a deposit, a system dialog only a deposit', async () => {
  for (const [action, staysOpen] of [
    [DEPOSIT, false],
    [WITHDRAW, true],
  ] as const) {
    stocks.ask(action);
    moneySheet().displayed();
    setAppStatus('inactive');
    expect(stocks.sheet() !== null).toBe(staysOpen);
    setAppStatus('background');
    expect(stocks.sheet()).toBeNull();
    setAppStatus('active');
  }
});

test('no sheet follows its user to another screen', () => {
  for (const action of [AUTHORIZE, DEPOSIT, WITHDRAW]) {
    stocks.ask(action);
    expect(stocks.sheet()).not.toBeNull();
    stocks.update({ focused: false });
    // Losing focus ends the sheet but not the page, which stays ready for the next question.
    expect([stocks.sheet(), stocks.phase()]).toEqual([null, 'ready']);
    stocks.update({ focused: true });
  }
});

test('the deposit sheet may switch the network under itself; anybody else ends it', async () => {
  stocks.ask(DEPOSIT);
  const sheet = stocks.sheet();
  if (sheet?.kind !== 'deposit') throw new Error('No deposit');
  sheet.request.displayed();
  sheet.request.switchNetwork(Network.ETHEREUM);
  sheet.request.requireCurrent();
  expect(useAppStore.getState().selectedNetwork).toBe(Network.ETHEREUM);
  expect(() => sheet.request.switchNetwork(Network.TRON)).toThrow('NETWORK_UNAVAILABLE');
  // Set on the store directly and not through the sheet's switchNetwork, so it counts as a change
  // from elsewhere and ends the deposit.
  useAppStore.getState().setSelectedNetwork(Network.BSC);
  expect([stocks.sheet(), stocks.phase()]).toEqual([null, 'ready']);
});
