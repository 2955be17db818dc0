/*
 * Runs the toast store on fake timers and reads the open list back after each step. The cases
 * cover renewal of an equal toast, a toast without an end, and a time that counts only while the
 * app is in front and unlocked.
 */
import { setAppStatus } from '@/platform/app-state/appState.node';
import { useAppLockStore } from '@/wallet/vault/appLockStore';
import { changeLanguage, initI18n } from '../i18n/i18n';
import { getToasts, hideToast, showToast } from './toasts';

beforeAll(async () => {
  initI18n();
  await changeLanguage('en');
  jest.useFakeTimers();
});
// The list lives in the module and outlasts a test, so each test starts by emptying it.
beforeEach(() => hideToast());

test('the same notice in another language is the same toast, and is renewed', () => {
  const id = showToast({ message: 'Copied' });
  expect(id).toBe('zant:success:Copied\u001E');
  jest.advanceTimersByTime(3000);
  expect(showToast({ message: '已复制。' })).toBe(id);
  // 6000 ms have passed since the first call, but the renewal at 3000 moved the end to 7000.
  jest.advanceTimersByTime(3000);
  expect(getToasts()).toHaveLength(1);
  jest.advanceTimersByTime(1000);
  expect(getToasts()).toEqual([]);
});

test('a toast without an end stays until it is hidden', () => {
  const id = showToast({ title: 'A', message: 'B', action: 'error', duration: null });
  expect(id).toBe('zant:error:A\u001EB');
  showToast({ message: 'other' });
  jest.advanceTimersByTime(60_000);
  expect(getToasts().map((toast) => toast.id)).toEqual([id]);
  hideToast(id);
  expect(getToasts()).toEqual([]);
});

test('the time of a toast runs only while its reader sees it, and anew at each return', () => {
  const { setIsLocked } = useAppLockStore.getState();
  showToast({ message: 'Converted' });
  jest.advanceTimersByTime(3000);
  setAppStatus('background');
  jest.advanceTimersByTime(60_000);
  setAppStatus('active');
  setIsLocked(true);
  jest.advanceTimersByTime(60_000);
  setIsLocked(false);
  // The 3000 ms before the background are not carried over: the full 4000 start again at the
  // unlock.
  jest.advanceTimersByTime(3999);
  expect(getToasts()).toHaveLength(1);
  jest.advanceTimersByTime(1);
  expect(getToasts()).toEqual([]);
});
