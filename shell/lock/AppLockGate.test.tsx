/*
 * Plays the app lock through `AppLockGate` with a phone whose app status, clock and owner check
 * the tests set themselves. `open` mounts the gate with a timeout, and `leaveFor` sends the app
 * away and back. The results are read from the screen, the lock's store and the recorded prompts.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { learnBackendTime } from '@/platform/clock/backendTime';
import { advanceClock } from '@/platform/clock/clock.node';
import { deviceOwner } from '@/platform/device-owner/deviceOwner';
import {
  ownerPrompts,
  resetDeviceOwner,
  setDeviceOwner,
} from '@/platform/device-owner/deviceOwner.node';
import { captureTags } from '@/platform/screen-capture/screenCapture.node';
import { renderWithUi } from '@/ui/testing/renderWithUi';
import { useAppStore } from '@/wallet/store/appStore';
import { useAppLockStore } from '@/wallet/vault/appLockStore';
import type { AppLockTimeout } from '@/wallet/vault/appLockTimeout';
import { AppLockGate } from './AppLockGate';

const lock = () => useAppLockStore.getState();
const unlockButton = () => screen.queryByText('解锁');

async function open(timeout: AppLockTimeout) {
  lock().setTimeout(timeout);
  renderWithUi(<AppLockGate />);
  // Lets pending promises settle, such as the prompt that a shown lock opens by itself.
  await act(async () => {});
}

async function leaveFor(milliseconds: number) {
  act(() => setAppStatus('background'));
  // The clock has to move between the two changes: the first notes the time of leaving, the second
  // compares it with the time of return.
  advanceClock(milliseconds);
  await act(async () => setAppStatus('active'));
}

// The stores live outside the component, so what one test leaves in them would reach the next.
beforeEach(() => {
  resetDeviceOwner();
  setAppStatus('active');
  useAppStore.setState({ isInitWallet: true });
  useAppLockStore.setState({
    timeout: 'off',
    isLocked: false,
    lastBackgroundedAtMs: null,
    showPrivacyOverlay: false,
  });
});

test('locks after the chosen time away and opens only for the owner', async () => {
  setDeviceOwner({ answer: 'cancelled' });
  await open('1m');
  await leaveFor(59_000);
  expect(unlockButton()).toBeNull();
  // Or the time away would add up.
  expect(lock().lastBackgroundedAtMs).toBeNull();

  // The limit itself counts as too late: 59 seconds left the app open, exactly 60 lock it.
  await leaveFor(60_000);
  expect(unlockButton()).not.toBeNull();
  expect(captureTags.size).toBe(1);
  // Nobody has pressed anything yet: the lock asked on its own as it appeared, and the cancelled
  // answer left it shown.
  expect(ownerPrompts).toHaveLength(1);

  setDeviceOwner({ answer: 'authenticated' });
  await act(async () => fireEvent.press(screen.getByText('解锁')));
  expect(unlockButton()).toBeNull();
  expect(ownerPrompts).toHaveLength(2);
});

test('the time away is told by one clock, though the backend corrects the other meanwhile', async () => {
  await open('5m');
  act(() => setAppStatus('background'));
  const now = Date.now();
  // Puts the backend an hour ahead. Measured by the corrected time, the absence would exceed the
  // five minutes and lock the app.
  learnBackendTime(new Date(now + 3_600_000).toUTCString(), now, now);
  await act(async () => setAppStatus('active'));
  expect(unlockButton()).toBeNull();
});

test('hides the content while the app is not in front', async () => {
  await open('5m');
  act(() => setAppStatus('inactive'));
  expect(screen.getByText('内容已隐藏')).toBeTruthy();
  await act(async () => setAppStatus('active'));
  expect(screen.queryByText('内容已隐藏')).toBeNull();
});

test('a prompt that fails leaves the app locked, a phone without any owner check opens it', async () => {
  const authenticate = jest.spyOn(deviceOwner, 'authenticate');
  // Fails just once, for the prompt that opens with the lock.
  authenticate.mockRejectedValueOnce(new Error('PROMPT_FAILED'));
  await open('immediate');
  expect(unlockButton()).not.toBeNull();

  authenticate.mockRestore();
  setDeviceOwner({ biometrics: false, screenLock: false });
  await act(async () => fireEvent.press(screen.getByText('解锁')));
  expect(unlockButton()).toBeNull();
  // With the timeout left on, the next return would lock a phone that has no means to unlock.
  expect(lock().timeout).toBe('off');
});

test('a stored lock outlasts a start that does not know of a wallet yet', async () => {
  setDeviceOwner({ answer: 'cancelled' });
  useAppStore.setState({ isInitWallet: false });
  lock().setIsLocked(true);
  await open('5m');
  // Without a wallet the lock isn't in force, so it is neither shown nor cleared, and `isLocked`
  // stays true in the store.
  expect(unlockButton()).toBeNull();

  await act(async () => useAppStore.setState({ isInitWallet: true }));
  expect(unlockButton()).not.toBeNull();

  // Now the lock was in force before it was switched off, which is what clears the stored flag.
  await act(async () => lock().setTimeout('off'));
  expect(unlockButton()).toBeNull();
  expect(lock().isLocked).toBe(false);
});
