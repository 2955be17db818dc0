/*
 * Holds the list of installations for a screen, loads it on opening and changes the trust of
 * single entries. Loading resolves the scope, registers this device's evidence and only then
 * fetches the list, with the scope checked after each wait. A change runs alone and is followed by
 * a new load. Two refs keep late answers out: one names the newest load, the other tells whether
 * the screen is still there.
 */
import { useEffect, useRef, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { hasNativeDeviceTrust } from '@/api/wallet-core/deviceEvidence';
import type { DeviceTrustList } from '@/api/wallet-core/deviceTrustView';
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { regainMessages } from '@/im/session/regainMessages';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { useAppToast } from '@/ui/toast/useAppToast';
import { useRunAlone } from '@/ui/toolkit/useRunAlone';
import { useWalletAuthorization } from '@/wallet/signing/useWalletAuthorization';
import { useAppLockStore } from '@/wallet/vault/appLockStore';
import { changeDeviceTrust } from './changeDeviceTrust';
import { describeDeviceTrustFailure } from './describeDeviceTrustFailure';
import { listTrustedDevices, registerCurrentDeviceEvidence } from './deviceTrust';
import type { DeviceTrustAction } from './deviceTrustChallenge';
import { requireDeviceTrustAvailable, resolveDeviceTrustScope } from './deviceTrustScope';

/** The installations that use the selected wallet. For one wallet and session: others start afresh. */
export function useLoginDevices() {
  const t = useT();
  const toast = useAppToast();
  // Taken once, at the first render, and never replaced: report compares the live session with it.
  const [session] = useState(getWalletCoreSessionScope);
  const terminal = session.terminalStatus !== null;
  const [data, setData] = useState<DeviceTrustList | null>(null);
  const [error, setError] = useState<MessageKey | null>(null);
  const [loading, setLoading] = useState(false);
  // The newest load. An older one that finishes later finds another symbol here and leaves data,
  // error and loading alone.
  const lastLoad = useRef<symbol>(undefined);
  const isShown = useRef(false);
  const { isRunning, runAlone } = useRunAlone();
  const authorization = useWalletAuthorization({
    userId: session.accountId ?? '',
    requireCurrent: requireDeviceTrustAvailable,
  });
  const { scopeForCurrent, authenticate } = authorization;

  const report = (failure: unknown): MessageKey | null => {
    // Whoever revokes this very installation ends the session: what fails after that has succeeded.
    if (!isShown.current || getWalletCoreSessionScope() !== session) return null;
    // Without a key there is nothing to tell: the failure isn't logged, and an error shown before
    // is cleared.
    const key = describeDeviceTrustFailure(failure);
    if (key) captureError(failure, { requestName: 'device-trust' });
    setError(key);
    return key;
  };

  const refresh = async () => {
    const own = Symbol('load');
    lastLoad.current = own;
    setLoading(true);
    setError(null);
    try {
      const { walletAddressId, requireCurrent } = await resolveDeviceTrustScope(scopeForCurrent());
      await registerCurrentDeviceEvidence();
      requireCurrent();
      const list = await listTrustedDevices(walletAddressId);
      requireCurrent();
      // A failed load never gets here, so the list that was shown before stays beside the error.
      if (lastLoad.current === own) setData(list);
    } catch (failure) {
      if (lastLoad.current === own) report(failure);
    }
    // If load A is overtaken by load B, A's end must not stop the spinner while B still runs.
    if (lastLoad.current === own) setLoading(false);
  };

  const perform = async (targetDeviceId: string, action: DeviceTrustAction) => {
    const target = data?.devices.find(({ deviceId }) => deviceId === targetDeviceId);
    // Entries that aren't in the loaded list, or are revoked already, are ignored without a
    // message. Before the first load that goes for all of them.
    if (!target || target.revoked) return;
    await runAlone(async () => {
      setError(null);
      try {
        await changeDeviceTrust({ targetDeviceId, action }, { scopeForCurrent, authenticate });
        // It may have had the user's messages.
        if (action === 'revoke' && !target.current) regainMessages();
        // It reports its own failures and doesn't throw them, so a change that worked isn't
        // announced as failed because the list didn't load.
        await refresh();
      } catch (failure) {
        const key = report(failure);
        // The list's own place for errors may be out of sight from down here.
        if (key) toast.show({ message: t(key), action: 'error' });
      }
    });
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: once, when it opens.
  useEffect(() => {
    isShown.current = true;
    // While the app is locked, resolving the scope would only throw, so the first load is left to
    // a later refresh.
    if (!terminal && !useAppLockStore.getState().isLocked) void refresh();
    return () => {
      isShown.current = false;
      // No running load matches this any more, so none sets state after the screen has closed.
      lastLoad.current = undefined;
    };
  }, []);

  return {
    data,
    loading,
    busy: isRunning || authorization.busy,
    error,
    refresh,
    perform,
    authorization,
    nativeAvailable: hasNativeDeviceTrust(),
    terminal,
  };
}
