/*
 * Puts together the protection rows of the settings from two sources: the security status of the
 * selected wallet and the lock timeout of the app. The status decides the middle of the list: a
 * legacy wallet gets an upgrade row, a 'v2' wallet its credential rows, and with any other status,
 * such as null while loading, only the first and last rows remain. The rows keep no state; a tap
 * navigates or writes to the lock store.
 */
import { router } from 'expo-router';
import KeyRound from 'lucide-react-native/icons/key-round';
import Lock from 'lucide-react-native/icons/lock';
import ScanFace from 'lucide-react-native/icons/scan-face';
import ShieldAlert from 'lucide-react-native/icons/shield-alert';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import { type Translate, useT } from '@/ui/i18n/t';
import type { SettingsSectionRow } from '@/ui/page/SettingsSection';
import { useAppLockStore } from '@/wallet/vault/appLockStore';
import { useSettingsSelectedWalletId } from '../preferences';
import { useWalletSecurityStatus, type WalletSecurityStatus } from '../useWalletSecurityStatus';
import { APP_LOCK_TIMEOUT_LABELS, nextAppLockTimeout } from './appLockCycle';
import { resolveProtectionValueKey } from './protectionValue';

/** How the selected wallet is protected, what can be done about it, and the lock of the app. */
export function useProtectionRows(): SettingsSectionRow[] {
  const t = useT();
  const security = useWalletSecurityStatus(useSettingsSelectedWalletId());
  const { status, hasPin } = security;
  const timeout = useAppLockStore((state) => state.timeout);
  // Hides the global timer function of the same name within this hook.
  const setTimeout = useAppLockStore((state) => state.setTimeout);
  // Both `status` and this flag are constants, so TypeScript narrows `status` where the flag is
  // tested, and `upgradeRow` accepts it below.
  const isLegacy = status === 'v1' || status === 'v2_cleanup_pending';
  return [
    {
      key: 'protection-status',
      icon: ShieldCheck,
      title: t('wallet.securityProtectionMethod'),
      value: t(resolveProtectionValueKey(security)),
      warning: isLegacy || (status === 'v2' && !hasPin),
    },
    ...(isLegacy ? [upgradeRow(status, t)] : []),
    ...(status === 'v2' ? credentialRows(security, t) : []),
    {
      key: 'app-lock',
      icon: Lock,
      title: t('wallet.appLockSetting'),
      subtitle: t('wallet.appLockSettingDesc'),
      value: t(APP_LOCK_TIMEOUT_LABELS[timeout]),
      warning: timeout === 'off',
      // Works from the timeout of this render: a tap on '1m' stores 'immediate', and the next one
      // 'off', which turns the warning on.
      onPress: () => setTimeout(nextAppLockTimeout(timeout)),
    },
  ];
}

function upgradeRow(status: 'v1' | 'v2_cleanup_pending', t: Translate): SettingsSectionRow {
  return {
    key: 'upgrade-security',
    icon: ShieldAlert,
    title: t('config.upgradeSecurityEntry'),
    subtitle: t(
      status === 'v1' ? 'config.upgradeSecurityDesc' : 'wallet.upgradeSecurityCleanupEntryDesc',
    ),
    warning: true,
    onPress: () => router.push('/upgrade-security'),
  };
}

/**
 * Called for 'v2' wallets only. The passcode row differs by `hasPin` in key, text and warning, but
 * both forms open the same page.
 */
function credentialRows(security: WalletSecurityStatus, t: Translate): SettingsSectionRow[] {
  const goToChangePassword = () => router.push('/config/change-password');
  return [
    {
      key: 'biometrics',
      icon: ScanFace,
      title: t('config.biometricsEntry'),
      value: t(
        security.hasBiometrics
          ? 'wallet.deviceVerificationStatusOn'
          : 'wallet.deviceVerificationStatusOff',
      ),
      onPress: () => router.push('/biometrics'),
    },
    security.hasPin
      ? {
          key: 'change-passcode',
          icon: KeyRound,
          title: t('wallet.changePasscode'),
          onPress: goToChangePassword,
        }
      : {
          key: 'set-passcode',
          icon: KeyRound,
          title: t('wallet.setPasscode'),
          subtitle: t('wallet.setPasscodeRecommendDesc'),
          warning: true,
          onPress: goToChangePassword,
        },
  ];
}
