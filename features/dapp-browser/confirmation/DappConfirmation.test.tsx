/*
 * Renders the confirmation sheet with its real hook and checks what a user reads before signing a
 * payment, an approval, typed data or a plain message. Screen runs the hook and leaves its result
 * in a module variable; ask files a request through that variable and returns a mock that records
 * the answer. Token names come from the shared wallet cache, so a test that needs another cache
 * must change it before it calls ask.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { encodeFunctionData, erc20Abi, maxUint256 } from 'viem';
import { Network, WalletType } from '@/config/network';
import { resetHttp } from '@/platform/http/http.node';
import { renderWithUi } from '@/ui/testing/renderWithUi';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import type { TokenRow } from '@/wallet/db/schema';
import { accountRow } from '@/wallet/session/testing/rows';
import type { ConfirmationRequest } from './confirmationRequest';
import type { ConfirmationInput } from './confirmationState';
import { DappConfirmation } from './DappConfirmation';
import { useDappBrowserConfirmation } from './useDappBrowserConfirmation';

const OTHER = '0x70997970C51812dc3A010C7d01b50e0d17dc79C8';
const TOKEN = '0xa9fCcccccCCCCcCCCCCCcCcCccCcCCCcCcccccc0'.toLowerCase();
const SIGNER = '0xf39Fd6e51aad88F6F4ce6aB8827279cffFb92266';

const input: ConfirmationInput = {
  aiTradingBetaEnabled: false,
  currentUrl: 'https://dapp.example/page',
  currentAddress: SIGNER,
  trustedOrigin: false,
  selectedAccount: accountRow('w', 'a', { address: SIGNER }),
  selectedNetwork: Network.ETHEREUM,
  activityToken: '',
};

/**
 * Written anew on each render of Screen, which lets code outside the component file requests and
 * read the store.
 */
let confirmation: ReturnType<typeof useDappBrowserConfirmation>;

function Screen(props: ConfirmationInput) {
  confirmation = useDappBrowserConfirmation(props);
  return <DappConfirmation confirmation={confirmation} signingAccount={null} />;
}

async function ask(
  method: string,
  params: unknown[],
  change: Partial<ConfirmationInput> = {},
  texts: Pick<ConfirmationRequest, 'description' | 'formattedDetails'> = {},
) {
  renderWithUi(<Screen {...input} {...change} />);
  const answer = jest.fn();
  await act(async () => {
    // The network is taken from the shared input, so a selectedNetwork given in change alters the
    // screen but not the request.
    const { selectedNetwork } = input;
    const network = selectedNetwork ?? Network.ETHEREUM;
    const request = { method, params, network, origin: 'https://dapp.example', ...texts };
    // Not awaited, because the promise settles only once the request is decided; waiting here
    // would hang before a test could press a button.
    void confirmation.requestConfirmation(request).then(answer);
    // Real time for the asynchronous work that a request starts: the sheet stays closed while a
    // token is read or the analysis runs, and the texts are looked up right after this.
    await new Promise((resolve) => setTimeout(resolve, 50));
  });
  return answer;
}

beforeEach(() => {
  resetHttp();
  // Six decimals turn the 2500000 of the transfer below into 2.5.
  const token = { id: 't', network: Network.ETHEREUM, address: TOKEN, symbol: 'USDT', decimals: 6 };
  useWalletCacheStore.setState({ tokens: [token as TokenRow] });
});

test('a token payment names all that leaves the account, coins first', async () => {
  const args = [OTHER, 2_500_000n] as const;
  const data = encodeFunctionData({ abi: erc20Abi, functionName: 'transfer', args });
  // One transaction that spends twice: the hex value is 10^18 wei, so 1 ETH goes along with the
  // 2.5 USDT that the call data moves.
  const answer = await ask('eth_sendTransaction', [
    { to: TOKEN, data, value: '0xde0b6b3a7640000' },
  ]);
  for (const text of ['dapp.example', '2.5', 'USDT', '1', 'ETH', '0x70997970...17dc79C8']) {
    expect(screen.getByText(text)).toBeTruthy();
  }
  // The matches come in the order of the rendered tree, so the comparison checks which amount
  // stands first, not merely that both are there.
  const amounts = screen.getAllByText(/^(ETH|USDT)$/).map(({ props }) => props.children);
  expect(amounts).toEqual(['ETH', 'USDT']);
  fireEvent.press(screen.getByText('拒绝'));
  // Lets the promise callbacks run, or the mock would not have been called yet.
  await act(async () => undefined);
  expect(answer).toHaveBeenCalledWith({ success: false });
});

test('a token that nobody can name is counted in its smallest unit', async () => {
  // Undoes the row that beforeEach put there. With no decimals to divide by, 2500000 stays as it
  // is, and the words for the smallest unit take the place of a symbol.
  useWalletCacheStore.setState({ tokens: [] });
  const args = [OTHER, 2_500_000n] as const;
  const data = encodeFunctionData({ abi: erc20Abi, functionName: 'transfer', args });
  await ask('eth_sendTransaction', [{ to: TOKEN, data }]);
  for (const text of ['2500000', '最小单位']) expect(screen.getByText(text)).toBeTruthy();
});

test('an approval without limit says so', async () => {
  // The largest uint256, 2^256 - 1, is the customary way to approve without limit; the sheet must
  // say so in words instead of printing the number.
  const args = [OTHER, maxUint256] as const;
  const data = encodeFunctionData({ abi: erc20Abi, functionName: 'approve', args });
  await ask('eth_sendTransaction', [{ to: TOKEN, data }]);
  expect(screen.getByText('该交易会授权对方无限额使用你的这种代币')).toBeTruthy();
  expect(screen.getByText('0x70997970...17dc79C8')).toBeTruthy();
});

test('typed data shows what the signature covers, and nothing else', async () => {
  // Price is an array, so its first element is shown as price[0], which is also the name of a
  // declared field: both 7 and free must appear. The note is in the message but not in the Order
  // type, so the signature does not cover it and it must stay hidden.
  const typedData = {
    types: {
      Order: [
        { name: 'price', type: 'uint256[]' },
        { name: 'price[0]', type: 'string' },
      ],
    },
    primaryType: 'Order',
    domain: { name: 'Shop' },
    message: { price: ['7', '8'], 'price[0]': 'free', note: 'harmless' },
  };
  await ask('eth_signTypedData_v4', [SIGNER, typedData]);
  for (const text of ['Shop', 'price[1]', '7', '8', 'free'])
    expect(screen.getByText(text)).toBeTruthy();
  expect(screen.queryByText('harmless')).toBeNull();
});

test('a text can’t be turned round; a watch-only wallet can’t sign it', async () => {
  const selectedAccount = accountRow('w', 'a', { wallet_type: WalletType.WATCH });
  // U+202E makes the text after it run from right to left, so the 5 could be displayed out of its
  // place. The sheet must print the character as a visible escape.
  const answer = await ask('personal_sign', ['pay \u202e5', SIGNER], { selectedAccount });
  expect(screen.getByText('pay \\u202e5')).toBeTruthy();
  fireEvent.press(screen.getByTestId('dapp-confirm'));
  await act(async () => undefined);
  // The press must start nothing: no key is being opened, and the request is still waiting for its
  // answer.
  expect(confirmation.state.getState().isUnlocking).toBe(false);
  expect(answer).not.toHaveBeenCalled();
});

test('what the app says of a signature hides neither its text nor the site that asks', async () => {
  const texts = { description: 'Sign in to Zanthorel', formattedDetails: 'Nonce: 1' };
  await ask('personal_sign', ['Nonce: 1', 'GABC'], {}, texts);
  // The details repeat the signed text, and getByText throws on two matches, so this also proves
  // that the text is shown just once.
  for (const text of ['dapp.example', ...Object.values(texts)]) {
    expect(screen.getByText(text)).toBeTruthy();
  }
});
