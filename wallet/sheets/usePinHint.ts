import '@/ui/i18n/messages/walletManagement';
import { useEffect, useState } from 'react';
import { clock } from '@/platform/clock/clock';
import { useT } from '@/ui/i18n/t';
import {
  formatLockoutRemaining,
  getPinLockoutStatus,
  type PinLockoutStatus,
} from '@/wallet/vault/pinLockout';

const SECOND_MS = 1000;

/** What stands under a passcode field: the attempts that are left, or how long the wallet is locked. */
export function usePinHint() {
  const t = useT();
  const [status, setStatus] = useState<PinLockoutStatus | null>(null);
  const lockedUntilMs = status?.kind === 'locked' ? status.lockedUntilMs : null;
  useEffect(() => {
    if (lockedUntilMs === null) return;
    const timer = setInterval(() => {
      const remainingMs = lockedUntilMs - clock.phoneNow();
      setStatus(remainingMs > 0 ? { kind: 'locked', remainingMs, lockedUntilMs } : null);
    }, SECOND_MS);
    return () => clearInterval(timer);
  }, [lockedUntilMs]);
  return {
    isLocked: status?.kind === 'locked',
    hint: describe(status),
    /** After a wrong passcode. */
    show: setStatus,
    clear: () => setStatus(null),
    /** Before the passcode is asked for: earlier attempts may have locked the wallet. */
    refresh: async (walletId: string) => {
      // A status that can't be read keeps nobody out; it is read again before the passcode is tried.
      const current = await getPinLockoutStatus(walletId).catch(() => null);
      setStatus(current?.kind === 'locked' ? current : null);
    },
  };

  function describe(current: PinLockoutStatus | null): string {
    if (!current) return '';
    return current.kind === 'locked'
      ? t('wallet.pinLockedHint', { time: formatLockoutRemaining(current.remainingMs) })
      : t('wallet.pinAttemptsRemaining', { count: current.remainingAttempts });
  }
}
