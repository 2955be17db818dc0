/*
 * Tests the cards through the text a user reads, and the builders of names and facts by calling
 * them directly. The security card is mounted once and rerendered through its states.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { clipboard } from '@/platform/clipboard/clipboard';
import { changeLanguage, initI18n } from '../i18n/i18n';
import { t } from '../i18n/t';
import { renderWithUi } from '../testing/renderWithUi';
import { getToasts, hideToast } from '../toast/toasts';
import type { SecurityAnalysis } from '../transfer/securityAnalysis';
import { describeWalletAccount } from './describeWalletAccount';
import { Numeric } from './Numeric';
import { SecurityAnalysisCard } from './SecurityAnalysisCard';
import { listSecurityFacts } from './securityFacts';
import { TransferFromToAddresses } from './TransferFromToAddresses';

const FROM = '0x52908400098527886E0F7030069857D2E4169EE7';
const TO = '0x8617E340B3D01FA5F11F306F4090FD50E238070D';

// The expected texts are English, so the language must be set before the first test.
beforeAll(async () => {
  initI18n();
  await changeLanguage('en');
});

// Generated names give way to the letter and the number: 'Account 7' with number 3 is Account 3.
// Other names are trimmed and added.
test.each([
  [{}, 'Wallet A · Account 1'],
  [{ walletName: 'HD Wallet', accountName: 'Account 7', accountNumber: 3 }, 'Wallet A · Account 3'],
  [{ walletName: ' Savings ', walletSuffix: 'B' }, 'Wallet B · Savings · Account 1'],
  [{ accountName: ' Rent ', accountNumber: 2 }, 'Wallet A · Account 2 · Rent'],
])('the account %j is named "%s"', (names, text) => {
  expect(describeWalletAccount({ address: FROM, ...names }, t)).toBe(text);
});

test('a hidden amount is not in the text', () => {
  renderWithUi(<Numeric text="1,234.56" hidden />);
  expect(screen.getByText('****')).toBeOnTheScreen();
  // Looks for a part of the number, so an amount that is only partly hidden would fail as well.
  expect(screen.queryByText(/1,234/)).toBeNull();
});

test('a transfer marks the address of the user and copies the one that is pressed', async () => {
  // The current address is passed in lower case while FROM has capitals, so the mark also proves
  // that case is ignored.
  renderWithUi(
    <TransferFromToAddresses
      fromAddress={FROM}
      toAddress={TO}
      currentAddress={FROM.toLowerCase()}
    />,
  );
  expect(screen.getByText('Sender address (My address)')).toBeOnTheScreen();
  expect(screen.getByText('Recipient address')).toBeOnTheScreen();
  // Copying is asynchronous; the async act lets it settle before the clipboard and the toasts are
  // read.
  await act(async () => {
    fireEvent.press(screen.getByRole('button', { name: 'Copy Recipient address' }));
  });
  expect(await clipboard.read()).toBe(TO);
  expect(getToasts()).toMatchObject([{ action: 'success', title: 'Copied' }]);
  // The toasts are kept outside the rendered tree, so this one is taken down here.
  act(() => hideToast());
});

/**
 * A low-risk contract call with nothing to show; each case changes only the fields it is about.
 */
const verdict = (changes: Partial<SecurityAnalysis>): SecurityAnalysis => ({
  riskLevel: 'low',
  action: 'continue',
  summary: '',
  txType: 'contract_call',
  display: {},
  ...changes,
});

// A trailing '!' stands for isDangerous. An unlimited approval shows 'Unlimited' in place of the
// amount 5 and is marked, while an approval for all has no amount and shows '--'. A long spender
// keeps its first 8 and last 6 characters; one of 14 characters is left whole.
test.each([
  [{ txType: 'approval_all' }, ['Type: Approval for all', 'Approved amount: --']],
  [
    { txType: 'erc20_approve', display: { spender: TO, amount: '5', isInfinite: true } },
    ['Type: Token approval', 'Spender: 0x8617E3...38070D', 'Approved amount: Unlimited!'],
  ],
  [
    { txType: 'sign_permit', display: { spender: '0x123456789012', amount: '5' } },
    ['Type: Permit signature', 'Spender: 0x123456789012', 'Approved amount: 5'],
  ],
  [{ display: { amount: '1.5', tokenSymbol: 'ETH' } }, ['Asset: 1.5 ETH']],
  [{}, []],
])('the facts of %j are %j', (changes, lines) => {
  const facts = listSecurityFacts(verdict(changes), true, t);
  expect(
    facts.map(({ label, value, isDangerous }) => `${label}: ${value}${isDangerous ? '!' : ''}`),
  ).toEqual(lines);
});

test('the security card checks, then warns, and says so when the check failed', () => {
  const card = (props: Partial<Parameters<typeof SecurityAnalysisCard>[0]>) => (
    <SecurityAnalysisCard
      securityAnalysisEnabled={false}
      securityAnalysisLoading={false}
      {...props}
    />
  );
  // The warning is given twice, and getByText fails on more than one match, so 'Stolen' must be
  // shown once.
  const blocked = verdict({ riskLevel: 'high', action: 'block', warnings: ['Stolen', 'Stolen'] });
  const { rerender } = renderWithUi(card({}));
  // The pattern matches any character, so null means that no text was drawn at all.
  expect(screen.queryByText(/./)).toBeNull();

  // A result is already there, but loading hides it along with the fee.
  rerender(card({ securityAnalysis: blocked, securityAnalysisLoading: true, feeText: '1' }));
  expect(screen.getByText('Checking for risks…')).toBeOnTheScreen();
  expect(screen.queryByText(/High risk|Stolen|Network fee/)).toBeNull();

  rerender(card({ securityAnalysis: blocked, feeText: '1 ETH', feeUsdApprox: '$9' }));
  expect(screen.getByText('High risk')).toBeOnTheScreen();
  expect(screen.getByText('Network fee: 1 ETH ($9)')).toBeOnTheScreen();
  expect(screen.getByText('We recommend that you stop here.')).toBeOnTheScreen();
  expect(screen.getByText('Stolen')).toBeOnTheScreen();

  // card builds its props afresh, so the blocked result is gone here. With the check off, the
  // error alone keeps the card up, and the "not available" text wins over 'Send'.
  rerender(card({ securityAnalysisError: new Error('TIMEOUT'), fallbackSummary: 'Send' }));
  expect(screen.getByText('Unknown risk')).toBeOnTheScreen();
  expect(screen.getByText('The security check is not available')).toBeOnTheScreen();
});
