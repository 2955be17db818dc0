/*
 * Tests the receive screen through a real router and query client, with the node versions of the
 * media, HTTP and settings modules standing in for the device. Each test seeds the wallet cache
 * through open(), presses buttons by their translated names and then waits for a toast, a text or
 * a saved image. The shared fakes are reset before each test, so a failure set in one doesn't
 * reach the next.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Stack } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { Network } from '@/config/network';
import { clipboard } from '@/platform/clipboard/clipboard';
import { resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { media } from '@/platform/media/media';
import {
  failMedia,
  releasedCaptures,
  savedImages,
  savePermission,
} from '@/platform/media/media.node';
import { countSettingsOpenings } from '@/platform/open-address/openAppSettings.node';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { getToasts } from '@/ui/toast/toasts';
import { UiKitProvider } from '@/ui/toolkit/UiKitProvider';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import type { TokenRow } from '@/wallet/db/schema';
import { accountRow, walletRow } from '@/wallet/session/testing/rows';
import { getWalletSessionActions } from '@/wallet/session/walletSession';
import { ReceiveScreen } from './ReceiveScreen';

const ADDRESS = 'GBRPYHIL2CI3FNQ4BXLFMNDLFJUNPU2HY3ZMFSHONUCEOASW7QC7OX2H';

/**
 * Seeds the wallet, account and token and selects the account before rendering, so the screen
 * finds them on its first render. The token symbol goes only into the address of the route, which
 * lets a test pass one that the cache doesn't know.
 */
function open(network: Network, tokenSymbol = 'PI') {
  const account = accountRow('w', 'a', { network, address: ADDRESS });
  useWalletCacheStore.getState().setWalletsAndAccounts([walletRow('w')], [account]);
  useWalletCacheStore.getState().setTokens([{ id: 'pi', network, symbol: 'PI' } as TokenRow]);
  getWalletSessionActions().setSelectedAccount('w', 'a', network);
  // Without a retry delay, a failing check reaches its error state quickly enough for the tests to
  // wait for it.
  const client = new QueryClient({ defaultOptions: { queries: { gcTime: 0, retryDelay: 0 } } });
  const app = renderRouter(
    {
      _layout: () => (
        <QueryClientProvider client={client}>
          <UiKitProvider>
            <Stack />
          </UiKitProvider>
        </QueryClientProvider>
      ),
      receive: ReceiveScreen,
    },
    { initialUrl: `/receive?tokenSymbol=${tokenSymbol}` },
  );
  // The router's test kit stops the clock.
  jest.useRealTimers();
  return app;
}

const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
/**
 * Undefined while there is no toast yet, so the waits simply try again.
 */
const lastToast = () => getToasts().at(-1)?.title;

beforeAll(initI18n);
beforeEach(() => {
  resetHttp();
  failMedia(null);
  // Emptied in place, because an imported binding can't be assigned anew.
  savedImages.length = 0;
});

test('the address is copied and saved as it is', async () => {
  open(Network.PI_TESTNET);
  expect(screen.getByText('PI')).toBeTruthy();
  press(t('receive.copyAddress'));
  await waitFor(() => expect(lastToast()).toBe(t('common.addressCopied')));
  expect(await clipboard.read()).toBe(ADDRESS);

  // Starts as true so that the later check also fails if the capture never happens.
  let isButtonInPicture = true;
  // Kept before the spy replaces it, so the replacement can still make the real capture.
  const { captureView } = media;
  jest.spyOn(media, 'captureView').mockImplementationOnce((view) => {
    // Looks at the screen at the very moment of the capture: the copy button must be gone by then
    // and back afterwards.
    isButtonInPicture = screen.queryByTestId('receive-copy-address') !== null;
    return captureView(view);
  });
  press(t('receive.saveImage'));
  await waitFor(() => expect(lastToast()).toBe(t('receive.savedImage')));
  expect(isButtonInPicture).toBe(false);
  expect(screen.getByTestId('receive-copy-address')).toBeTruthy();
  // Each image that was saved must also have been released, in the same order.
  expect(releasedCaptures).toEqual(savedImages);

  failMedia(new Error('FULL'));
  press(t('receive.saveImage'));
  await waitFor(() => expect(lastToast()).toBe(t('receive.saveImageError')));
  // The button has to return after a failed save as well.
  expect(screen.getByTestId('receive-copy-address')).toBeTruthy();
});

test('a link cannot write a text of its own above the address', () => {
  // This symbol is in the route but not among the cached tokens, so the screen must not show it.
  open(Network.PI_TESTNET, 'pay to GB instead');
  expect(screen.getByText(ADDRESS)).toBeTruthy();
  expect(screen.queryByText(/instead/)).toBeNull();
});

test('who refuses the photo library is led to the settings', async () => {
  savePermission.set({ status: 'undetermined', canAskAgain: true }, 'denied');
  open(Network.PI_TESTNET);
  press(t('receive.saveImage'));
  await screen.findByText(t('common.permissionRequired'));
  press(t('common.settings'));
  expect(countSettingsOpenings()).toBe(1);
  expect(savedImages).toEqual([]);

  // The permission changes while the same screen stays open; the next press must ask for its state
  // again and save exactly one image.
  savePermission.set({ status: 'granted' });
  press(t('receive.saveImage'));
  await waitFor(() => expect(savedImages).toHaveLength(1));
});

test('a Pi address shows once it is activated', async () => {
  // The handler reads this object on each request, so changing the status changes the next answer
  // without a new handler.
  const answer = { status: 500 };
  setHttpHandler(() =>
    Response.json({ sequence: '1', subentry_count: 0, balances: [] }, { status: answer.status }),
  );
  open(Network.PI);
  // Read at once, before the first answer can arrive.
  expect(screen.getByText(t('wallet.piActivationCheckingTitle'))).toBeTruthy();
  await screen.findByText(t('wallet.piActivationCheckFailedTitle'));

  // A 404 means that the account isn't there, which shows as inactive and not as a failed check.
  answer.status = 404;
  press(t('wallet.piActivationRefresh'));
  await screen.findByText(t('wallet.piMainnetInactiveTitle'));
  // The address must stay hidden until the account is known to be active.
  expect(screen.queryByText(ADDRESS)).toBeNull();

  answer.status = 200;
  await act(async () => press(t('wallet.piActivationRefresh')));
  await screen.findByText(ADDRESS);
});
