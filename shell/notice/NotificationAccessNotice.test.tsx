import { act, screen } from '@testing-library/react-native';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { advanceClock } from '@/platform/clock/clock.node';
import { keyValue } from '@/platform/key-value/keyValue';
import { notifications } from '@/platform/notifications/notifications';
import {
  countNotificationSettingsOpenings,
  notificationPermission,
} from '@/platform/notifications/notifications.node';
import {
  pressAlertButton,
  resetSystemAlerts,
  shownAlerts,
} from '@/platform/system-alert/systemAlert.node';
import { changeLanguage } from '@/ui/i18n/i18n';
import { renderWithUi } from '@/ui/testing/renderWithUi';
import { hideToast } from '@/ui/toast/toasts';
import { NotificationAccessNotice } from './NotificationAccessNotice';

const PUSH_SWITCH = 'client-platform-push-enabled-v1';

async function start() {
  renderWithUi(<NotificationAccessNotice enabled />);
  await act(async () => {});
}

async function returnAfter(milliseconds: number) {
  act(() => setAppStatus('background'));
  advanceClock(milliseconds);
  await act(async () => setAppStatus('active'));
}

beforeEach(() => {
  resetSystemAlerts();
  hideToast();
  keyValue.remove(PUSH_SWITCH);
  notificationPermission.set({ status: 'granted', canAskAgain: true });
});

test('a refused permission is told at most once a minute, with the way to the settings', async () => {
  notificationPermission.set({ status: 'denied', canAskAgain: false });
  await start();
  expect(shownAlerts).toHaveLength(1);
  pressAlertButton('设置');
  expect(countNotificationSettingsOpenings()).toBe(1);

  await returnAfter(30_000);
  expect(shownAlerts).toHaveLength(1);
  await returnAfter(30_000);
  expect(shownAlerts).toHaveLength(2);

  advanceClock(60_000);
  await act(() => changeLanguage('en'));
  expect(shownAlerts).toHaveLength(3);
  await act(() => changeLanguage('zh-Hans'));
  expect(shownAlerts).toHaveLength(3);
});

test('notifications that the user switched off in the app raise no system prompt', async () => {
  keyValue.set(PUSH_SWITCH, 'false');
  notificationPermission.set({ status: 'undetermined', canAskAgain: true });
  await start();
  expect(screen.getByText(/通知已在应用内关闭/)).toBeTruthy();
  expect((await notifications.permission()).status).toBe('undetermined');
  expect(shownAlerts).toHaveLength(0);
});

test('says nothing while everything is allowed', async () => {
  await start();
  expect(shownAlerts).toHaveLength(0);
});
