import { act, fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { isTorchOn, showCode } from '@/platform/camera/CameraView.node';
import { cameraPermission } from '@/platform/camera/cameraPermission.node';
import { initI18n } from '@/ui/i18n/i18n';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { useAppStore } from '@/wallet/store/appStore';
import { ScanScreen } from './ScanScreen';

const ADDRESS = '0x0000000000000000000000000000000000000001';
const GROUP = 'zant-wallet://im/groups/join?groupId=abc';

async function open(url: string) {
  const app = renderRoutes(
    {
      scan: ScanScreen,
      'token/send-input-address': () => <Text>Send</Text>,
      'im/groups/join': () => <Text>Join</Text>,
    },
    url,
  );
  // Lets pending promises and effects finish, so that the permission is in before the first code.
  await act(async () => {});
  return app;
}

beforeAll(initI18n);
// Set anew each time, because one of the tests refuses the camera.
beforeEach(() => cameraPermission.set({ status: 'granted', canAskAgain: true }));

test('the send flow gets any text', async () => {
  const app = await open('/scan?redirect=/token/send-input-address');
  // Blank text is dropped without ending the session, so the next code still counts. That one
  // arrives trimmed.
  act(() => showCode('  '));
  act(() => showCode(` ${ADDRESS} `));
  expect(app.getPathnameWithParams()).toBe(`/token/send-input-address?scannedAddress=${ADDRESS}`);
});

test('otherwise only codes of this app lead on', async () => {
  const app = await open('/scan?redirect=/elsewhere');
  // A bare address means nothing without the send flow. It raises the alert but leaves the session
  // open for the codes below.
  act(() => showCode(ADDRESS));
  expect(screen.getByRole('alert')).toBeTruthy();
  // The right text in another kind of code is ignored.
  act(() => showCode(GROUP, 'ean13'));
  expect(app.getPathname()).toBe('/scan');
  act(() => showCode(GROUP));
  expect(app.getPathnameWithParams()).toBe(
    // Over the messaging tabs, not over another copy of the wallet's.
    '/im/groups/join?groupId=abc&initial=false',
  );
});

test('the camera stops in the background and a late frame counts for nothing', async () => {
  const app = await open('/scan');
  fireEvent.press(screen.getByRole('switch'));
  expect(isTorchOn()).toBe(true);
  await act(async () => setAppStatus('background'));
  // The throw shows that the camera view is gone, not merely paused.
  expect(() => showCode(GROUP)).toThrow('No camera is on');
  await act(async () => setAppStatus('active'));
  expect(isTorchOn()).toBe(false);

  // Both happen in one act, before the screen renders for the new account. The session still
  // belongs to the old one and has to notice the change itself.
  act(() => {
    useAppStore.setState({ selectedAccountId: 'another' });
    showCode(GROUP);
  });
  expect(app.getPathname()).toBe('/scan');
});

test('a refused camera leads to the settings', async () => {
  // With no question left to ask, the settings dialog comes up at once.
  cameraPermission.set({ status: 'denied', canAskAgain: false });
  await open('/scan');
  expect(screen.getByText('设置')).toBeTruthy();
});
