/*
 * Tests the state that the flow keeps in modules: the page to return to, the phrase for the quiz,
 * the stored choices and the number of open import pages. This state outlives a single test, so
 * each case sets what it needs and leaves no page, phrase or key behind for the next.
 */
import { renderHook } from '@testing-library/react-native';
import { MARUDO_PRODUCTION_HOST } from '@/config/deployment';
import { Network } from '@/config/network';
import { useWalletOnboardingCreationStore } from '../creationStore';
import { setMarudoWalletReturn, takeMarudoWalletReturn } from './marudoReturn';
import {
  clearWalletOnboardingMnemonicFlow,
  getWalletOnboardingMnemonicFlow,
  setWalletOnboardingMnemonicFlow,
} from './mnemonicFlow';
import { useImportFlowPage } from './useImportFlowPage';

const PAGE = `https://${MARUDO_PRODUCTION_HOST}/marudo?invite=1`;
const HALF_AN_HOUR = 1_800_000;

test('the mining page opens once, within half an hour', () => {
  const route = `/dapp-browser?url=${encodeURIComponent(PAGE)}`;
  setMarudoWalletReturn(PAGE, 0);
  // Remembered at 0, the page expires at 1,800,000, and that very millisecond still counts. One
  // millisecond later, below, it is too late.
  expect(takeMarudoWalletReturn(HALF_AN_HOUR)).toBe(route);
  expect(takeMarudoWalletReturn(HALF_AN_HOUR)).toBeUndefined();
  setMarudoWalletReturn(PAGE, 0);
  expect(takeMarudoWalletReturn(HALF_AN_HOUR + 1)).toBeUndefined();
});

test.each([
  undefined,
  'marudo',
  PAGE.replace('https', 'http'),
  PAGE.replace('/marudo?', '/marudo/?'),
  PAGE.replace('/marudo', ':8443/marudo'),
  PAGE.replace('//', '//user@'),
  'https://other.example/marudo',
])('%s is not remembered, and the page before it is forgotten', (address) => {
  // A valid page goes in first, so the undefined result shows that the second call wiped it and
  // didn't merely ignore its own address.
  setMarudoWalletReturn(PAGE);
  setMarudoWalletReturn(address);
  expect(takeMarudoWalletReturn()).toBeUndefined();
});

test('a closing quiz leaves the phrase of a newer backup alone', () => {
  setWalletOnboardingMnemonicFlow('one', ['a']);
  const first = getWalletOnboardingMnemonicFlow();
  setWalletOnboardingMnemonicFlow('two', ['b']);
  // The id belongs to the first flow, and the second has a higher one, so this call changes
  // nothing. Without an id, as further down, whatever is there is cleared.
  clearWalletOnboardingMnemonicFlow(first?.id);
  expect(getWalletOnboardingMnemonicFlow()).toMatchObject({ walletId: 'two', words: ['b'] });
  clearWalletOnboardingMnemonicFlow();
  expect(getWalletOnboardingMnemonicFlow()).toBeNull();
});

test('choices are cleaned as they are stored', () => {
  const store = useWalletOnboardingCreationStore.getState();
  // Set before the ecosystem on purpose of the check: the expected 1 comes from setEcosystem,
  // which discards this 5.
  store.setImportHdAccountCount(5);
  store.setEcosystem('pi');
  store.setImportMnemonic(' Able\tABOUT ');
  store.setImportPrivateKeyNetwork(Network.BSC);
  expect(useWalletOnboardingCreationStore.getState()).toMatchObject({
    ecosystem: 'pi',
    importHdAccountCount: 1,
    importMnemonic: 'able about',
    importPrivateKeyNetwork: Network.ETHEREUM,
  });
  store.reset();
  // The start value doesn't pass through the setter, so BSC stands here unchanged, though the
  // setter turned it into Ethereum above.
  expect(useWalletOnboardingCreationStore.getState()).toMatchObject({
    ecosystem: 'evm',
    importMnemonic: '',
    importPrivateKeyNetwork: Network.BSC,
  });
});

test('the secret of an import outlasts each page of the flow, but not the last one', async () => {
  const store = useWalletOnboardingCreationStore;
  store.getState().setImportMnemonic('able about');
  store.getState().setImportPrivateKey('0x1');
  const first = renderHook(useImportFlowPage);
  // The count of open pages drops to 0 and a check is queued, but the second page raises it to 1
  // before that check runs, so the secret stays.
  first.unmount();
  const second = renderHook(useImportFlowPage);
  await Promise.resolve();
  expect(store.getState()).toMatchObject({ importMnemonic: 'able about', importPrivateKey: '0x1' });
  second.unmount();
  // Awaiting a settled promise lets the microtask queued by the unmount run before the store is
  // read.
  await Promise.resolve();
  expect(store.getState()).toMatchObject({ importMnemonic: '', importPrivateKey: '' });
});
