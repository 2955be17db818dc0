import { useEffect, useEffectEvent, useRef } from 'react';
import { captureError } from '@/api/log/captureError';
import { openSystemNotificationSettings } from '@/im/session/alerts/notificationAccess';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';
import { showSystemAlert } from '@/platform/system-alert/systemAlert';
import { useLanguage, useT } from '@/ui/i18n/t';
import { useThemeTokenMode } from '@/ui/theme/themeContext';
import { showToast } from '@/ui/toast/toasts';
import {
  ensureStartupNotificationAccess,
  type NotificationAccess,
} from './ensureStartupNotificationAccess';

const NOTICE_INTERVAL_MS = 60_000;
const TOAST_MS = 6000;

/** Tells the user at start and at each return when notifications can't reach them. Draws nothing. */
export function NotificationAccessNotice({ enabled }: { enabled: boolean }) {
  const t = useT();
  const language = useLanguage();
  const mode = useThemeTokenMode();
  const lastShownAt = useRef(Number.NEGATIVE_INFINITY);

  const show = useEffectEvent((access: Exclude<NotificationAccess, 'enabled'>) => {
    const now = clock.monotonicNow();
    if (now - lastShownAt.current < NOTICE_INTERVAL_MS) return;
    lastShownAt.current = now;
    if (access === 'disabled-in-app') {
      const message = t('config.notificationsDisabledInApp');
      showToast({ message, action: 'info', duration: TOAST_MS });
      return;
    }
    const isSilent = access === 'silent-in-system';
    showSystemAlert(
      t('common.permissionRequired'),
      t(isSilent ? 'config.notificationsSoundDisabled' : 'config.notificationsDisabledInSystem'),
      [
        { text: t('common.cancel'), style: 'cancel' },
        { text: t('common.settings'), onPress: openSettings },
      ],
    );
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new language or theme checks again
  useEffect(() => (enabled ? watchAccess(show) : undefined), [enabled, language, mode]);
  return null;
}

/** Outlives a single watch: the system must not be asked twice at once. */
let isChecking = false;

/** Checks now and at every return to the front; gives a function that ends it. */
function watchAccess(show: (access: Exclude<NotificationAccess, 'enabled'>) => void): () => void {
  let isWatching = true;
  let previous = appState.current();

  const check = async () => {
    if (isChecking || appState.current() !== 'active') return;
    isChecking = true;
    try {
      const access = await ensureStartupNotificationAccess();
      const isWanted = isWatching && appState.current() === 'active';
      if (isWanted && access !== 'enabled') show(access);
    } catch (error) {
      captureError(error, { operation: 'startup_notification_access' });
    } finally {
      isChecking = false;
    }
  };

  void check();
  const unsubscribe = appState.subscribe((status) => {
    if (status === 'active' && previous !== 'active') void check();
    previous = status;
  });
  return () => {
    isWatching = false;
    unsubscribe();
  };
}

function openSettings(): void {
  openSystemNotificationSettings().catch((error: unknown) =>
    captureError(error, { operation: 'open_notification_settings' }),
  );
}
