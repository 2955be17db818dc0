import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { WalletType } from '@/config/network';
import { resetDeviceOwner, setDeviceOwner } from '@/platform/device-owner/deviceOwner.node';
import { resetSecureStore } from '@/platform/secure-store/secureStore.node';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { hideToast } from '@/ui/toast/toasts';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { createWallet } from '@/wallet/vault/createWallet';
import { BackupWalletScreen } from '../BackupWalletScreen';
import {
  clearWalletOnboardingMnemonicFlow,
  setWalletOnboardingMnemonicFlow,
} from '../flow/mnemonicFlow';
import { VerifyMnemonicScreen } from '../VerifyMnemonicScreen';

/**
 * Twelve words, of which legal, winner and thank occur twice, so the quiz also meets repeated
 * words.
 */
const WORDS = 'legal winner thank year wave sausage worth useful legal winner thank yellow'.split(
  ' ',
);

const createOldWallet = async () => {
  const request = {
    name: 'W',
    walletType: WalletType.HD,
    mnemonicWords: WORDS,
    password: 'secret',
  };
  return (await createWallet(request)).id;
};
// The key vault takes its time on a busy machine.
const PATIENCE = { timeout: 10_000 };

/**
 * The welcome and home pages are plain texts, there only as places to land.
 */
function open(initialUrl: string) {
  const app = renderRoutes(
    {
      'backup-wallet': BackupWalletScreen,
      'verify-mnemonic': VerifyMnemonicScreen,
      'create-or-import': () => <Text>Welcome</Text>,
      home: () => <Text>Home</Text>,
    },
    initialUrl,
  );
  // The router's test kit stops the clock, and the key vault needs it.
  jest.useRealTimers();
  return app;
}

beforeAll(initI18n);
afterEach(() => hideToast());
// These stores outlive a single test. A phrase left in the flow, for instance, would give the next
// quiz something to ask.
beforeEach(async () => {
  clearWalletOnboardingMnemonicFlow();
  resetSecureStore();
  resetDeviceOwner();
  await resetDatabase();
});

test('a link opens an old wallet without its password only for the owner of the device', async () => {
  const walletId = await createOldWallet();
  // The answer has to be set before the page opens, because the page asks for the phrase on its
  // own.
  setDeviceOwner({ answer: 'cancelled' });
  open(`/backup-wallet?walletId=${walletId}&recovery=1`);
  await screen.findByText(t('wallet.failedToLoadMnemonic'), {}, PATIENCE);
  // Closes the failure message. The reveal button behind it must still be off, since no phrase was
  // loaded.
  fireEvent.press(screen.getByRole('button', { name: t('common.confirm') }));
  expect(
    screen.getByRole('button', { name: t('wallet.clickToReveal'), disabled: true }),
  ).toBeTruthy();
});

// The second row turns off both biometrics and the screen lock, so there is nothing to check the
// owner with, and the phrase must still load.
test.each([
  ['with a screen lock', {}],
  ['without one', { biometrics: false, screenLock: false }],
])('the owner of a phone %s gets the phrase, masked', async (_, owner) => {
  const walletId = await createOldWallet();
  setDeviceOwner(owner);
  open(`/backup-wallet?walletId=${walletId}&recovery=1`);
  await screen.findByRole('button', { name: t('wallet.clickToReveal'), disabled: false }, PATIENCE);
  // The enabled button proves that the phrase is loaded, and the absent word that it is still
  // masked.
  expect(screen.queryByText('winner')).toBeNull();
});

test('only the right words mark the wallet as backed up', async () => {
  const walletId = await createOldWallet();
  // Does what the backup page does before it opens the quiz.
  setWalletOnboardingMnemonicFlow(walletId, WORDS);
  const app = open(`/verify-mnemonic?walletId=${walletId}`);
  // The options are shuffled, so one is found by its label: the right word, or the first that
  // differs from it. The dash after the index keeps position 1 from matching position 11 as well.
  const pick = (index: number, isRight: boolean) => {
    const option = screen
      .getAllByTestId(new RegExp(`^verify-option-${index}-`))
      .find(({ props }) => (props.accessibilityLabel === WORDS[index]) === isRight);
    if (option) fireEvent.press(option);
  };
  // The quiz must ask for positions 2, 6 and 11 here, or the lookup finds no options and throws.
  // Two right answers and one wrong one have to block the confirmation.
  pick(2, true);
  pick(6, true);
  pick(11, false);
  const button = { name: t('wallet.verifyMnemonicConfirm') };
  expect(screen.getByTestId('verify-wrong-hint')).toBeTruthy();
  expect(screen.getByRole('button', { ...button, disabled: true })).toBeTruthy();

  // A second pick replaces the first answer at that position.
  pick(11, true);
  fireEvent.press(screen.getByRole('button', { ...button, disabled: false }));
  // Saving is asynchronous, so the test waits for the way home before it reads the backup mark.
  await waitFor(() => expect(app.getPathname()).toBe('/home'), PATIENCE);
  expect(useWalletCacheStore.getState().wallets[0]?.ext.mnemonicBackedUp).toBe(true);
});

test.each([
  ['/verify-mnemonic?walletId=other', '/backup-wallet?walletId=other'],
  ['/verify-mnemonic', '/home'],
])('a quiz without its phrase goes from %s to %s', async (url, target) => {
  // The first case has a phrase in the flow, but one of another wallet; the second has none at
  // all.
  if (url.includes('other')) setWalletOnboardingMnemonicFlow('mine', WORDS);
  const app = open(url);
  // Gives effects and the redirect time to settle.
  await act(async () => {});
  expect(app.getPathnameWithParams()).toBe(target);
});
