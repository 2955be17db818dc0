/*
 * Drives the biometrics guide and the management screen through real rendering, with a simulated
 * device owner and secure store. Each test sets what the device reports and how its prompt is
 * answered, then checks the route, the approval in the creation store or the stored security info.
 * The recorded prompts show whether the device was asked at all.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Network, WalletType } from '@/config/network';
import { setAppStatus } from '@/platform/app-state/appState.node';
import {
  ownerPrompts,
  resetDeviceOwner,
  setDeviceOwner,
} from '@/platform/device-owner/deviceOwner.node';
import { resetSecureStore } from '@/platform/secure-store/secureStore.node';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { loadWalletCache } from '@/wallet/session/loadWalletCache';
import { useAppStore } from '@/wallet/store/appStore';
import { createWalletV2 } from '@/wallet/vault/createWalletV2';
import { getWalletSecurityInfo } from '@/wallet/vault/walletSecurity';
import { BiometricsScreen } from '../BiometricsScreen';
import { useWalletOnboardingCreationStore } from '../creationStore';
import { EnableBiometricsScreen } from '../EnableBiometricsScreen';

const PIN = '246810';
/**
 * Creating and unlocking a wallet does real key work, so searches that wait for it get ten
 * seconds.
 */
const PATIENCE = { timeout: 10_000 };

/**
 * Mounts both screens plus a plain text screen at the route where the guide goes next, so the
 * pathname tells whether the guide has moved on.
 */
function open(initialUrl: string) {
  const app = renderRoutes(
    {
      'enable-biometrics': EnableBiometricsScreen,
      'config-password': () => <Text>Passcode</Text>,
      biometrics: BiometricsScreen,
    },
    initialUrl,
  );
  // The router's test kit stops the clock, and the key vault needs it.
  jest.useRealTimers();
  return app;
}

const isApproved = () => useWalletOnboardingCreationStore.getState().biometricsApproved;
/**
 * Waits for the text before pressing, so it can be called while earlier work is still running; the
 * async act lets the updates from the press settle.
 */
const press = async (text: string) => {
  const button = await screen.findByText(text, {}, PATIENCE);
  await act(async () => fireEvent.press(button));
};

beforeAll(initI18n);
// Device, secure store, creation store and database all outlive a single test, so each is reset
// here.
beforeEach(async () => {
  resetDeviceOwner();
  resetSecureStore();
  useWalletOnboardingCreationStore.getState().reset();
  useWalletOnboardingCreationStore.getState().setOnboardingSource('create');
  await resetDatabase();
});

test('a finger enrolled in the system settings can be used on the way back', async () => {
  setDeviceOwner({ biometrics: false });
  const app = open('/enable-biometrics');
  await screen.findByText(t('wallet.enableBiometricsFingerprintNotEnrolledTitle'));
  setDeviceOwner({ biometrics: true, answer: 'cancelled' });
  // Becoming active is what makes the guide detect again; without it the screen would keep the
  // not-enrolled texts.
  act(() => setAppStatus('active'));

  await press(t('wallet.enableBiometricsEnableFingerprint'));
  // Waiting for the recorded prompt proves that the device was asked; the unchanged path and
  // approval then show that a refusal has no effect.
  await waitFor(() => expect(ownerPrompts).toHaveLength(1));
  expect([app.getPathname(), isApproved()]).toEqual(['/enable-biometrics', false]);

  setDeviceOwner({ answer: 'authenticated' });
  await press(t('wallet.enableBiometricsEnableFingerprint'));
  await waitFor(() => expect(app.getPathname()).toBe('/config-password'));
  expect(isApproved()).toBe(true);
});

test('a device without a sensor is not asked, and an earlier approval ends', async () => {
  // Set to true beforehand, so that the false at the end proves a reset and not just the initial
  // value.
  useWalletOnboardingCreationStore.getState().setBiometricsApproved(true);
  setDeviceOwner({ kinds: null });
  const app = open('/enable-biometrics');
  await waitFor(() => expect(app.getPathname()).toBe('/config-password'));
  expect(isApproved()).toBe(false);
});

test('only the passcode and the finger together turn device verification on', async () => {
  // The key is '11' repeated 32 times after '0x', which makes 64 hex digits or 32 bytes.
  const { id } = await createWalletV2({
    name: 'W',
    walletType: WalletType.PRIVATE_KEY,
    privateKey: `0x${'11'.repeat(32)}`,
    privateKeyNetwork: Network.ETHEREUM,
    security: { type: 'pin', pin: PIN },
  });
  // The management screen acts on the selected wallet, so the new one is selected by hand before
  // the screen opens.
  const [account] = (await loadWalletCache()).accounts;
  useAppStore.getState().setSelectedAccount(id, account?.id ?? '', Network.ETHEREUM);
  open('/biometrics');
  const submit = async (button: string, pin: string) => {
    await press(button);
    const field = await screen.findByPlaceholderText(t('wallet.setupAppPasscodePlaceholder'));
    fireEvent.changeText(field, pin);
    await press(t('common.confirm'));
  };
  const expectOn = async (hasBiometrics: boolean) =>
    expect(await getWalletSecurityInfo(id)).toMatchObject({ hasBiometrics });

  // The passcode is checked before the device prompt, so a wrong one gives the error message and
  // leaves the prompt count at 0.
  await submit(t('wallet.biometricsEnableButton'), '000000');
  await screen.findByText(t('common.invalidPassword'), {}, PATIENCE);
  expect(ownerPrompts).toHaveLength(0);
  await press(t('common.confirm'));

  // With the right passcode the device is asked once. A refusal shows no outcome message: the
  // enable button is simply there again, and the stored info still says false.
  setDeviceOwner({ answer: 'cancelled' });
  await submit(t('wallet.biometricsEnableButton'), PIN);
  await waitFor(() => expect(ownerPrompts).toHaveLength(1), PATIENCE);
  await screen.findByText(t('wallet.biometricsEnableButton'), {}, PATIENCE);
  await expectOn(false);

  setDeviceOwner({ answer: 'authenticated' });
  await submit(t('wallet.biometricsEnableButton'), PIN);
  await screen.findByText(t('wallet.biometricsEnableSuccess'), {}, PATIENCE);
  await expectOn(true);
  await press(t('common.confirm'));

  // Turning it off goes through the same passcode dialog, and the stored flag is back to false
  // afterwards.
  await submit(t('wallet.biometricsDisableButton'), PIN);
  await screen.findByText(t('wallet.biometricsDisableSuccess'), {}, PATIENCE);
  await expectOn(false);
});
