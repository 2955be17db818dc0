import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from 'react';
import { captureError } from '@/api/log/captureError';
import { ensureWalletCoreSessionScope } from '@/api/wallet-core/authorizedRequest';
import {
  getWalletCoreSessionScope,
  subscribeWalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import { getAppApiBaseUrl } from '@/config/environment';

export interface MemeReadContext {
  /** Throws once the answer would no longer be shown. */
  requireCurrent: () => void;
}

export interface MemeReadState<Data> {
  data?: Data;
  error: boolean;
  loading: boolean;
  /** Reads again. Does nothing while the screen is out of sight or there is nothing to read. */
  run: () => void;
}

type Result<Data> = { fullKey: string } & ({ data: Data } | { error: true });

/**
 * Reads while its screen is in sight: whenever the screen comes into view, and again when the key
 * or the session changes. Without `autoRun` it waits for `run`. A null key means nothing to read.
 */
export function useMemeRead<Data>(
  key: string | null,
  read: (context: MemeReadContext) => Promise<Data>,
  autoRun = true,
): MemeReadState<Data> {
  const isFocused = useIsFocused();
  const scope = useSyncExternalStore(subscribeWalletCoreSessionScope, getWalletCoreSessionScope);
  const baseUrl = useSyncExternalStore(subscribeWalletCoreSessionScope, getAppApiBaseUrl);
  const fullKey =
    key === null ? null : JSON.stringify([key, baseUrl, scope.generation, scope.accountId]);
  const [result, setResult] = useState<Result<Data> | null>(null);
  const [runningKey, setRunningKey] = useState<string | null>(null);
  /** The run whose outcome counts: a newer one, another key or a hidden screen takes its place. */
  const latestRun = useRef<symbol | null>(null);

  async function run() {
    if (!isFocused || fullKey === null) return;
    const thisRun = Symbol(fullKey);
    latestRun.current = thisRun;
    const isCurrent = () => latestRun.current === thisRun;
    const isSameScope = () => getWalletCoreSessionScope() === scope;
    const requireCurrent = () => {
      if (!isCurrent() || !isSameScope() || getAppApiBaseUrl() !== baseUrl) {
        throw new Error('SWAP_SCOPE_CHANGED');
      }
    };
    setResult(null);
    setRunningKey(fullKey);
    try {
      await ensureWalletCoreSessionScope();
      requireCurrent();
      const data = await read({ requireCurrent });
      requireCurrent();
      setResult({ fullKey, data });
    } catch (error) {
      if (isCurrent() && isSameScope()) {
        captureError(error, { operation: 'bitget_meme_read' });
        setResult({ fullKey, error: true });
      }
    }
    if (isCurrent()) setRunningKey(null);
  }

  const runNow = useEffectEvent(run);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another key is another read
  useEffect(() => {
    if (!isFocused) return;
    if (autoRun) runNow();
    return () => {
      latestRun.current = null;
      setRunningKey(null);
    };
  }, [isFocused, fullKey, autoRun]);

  const shown = result?.fullKey === fullKey ? result : null;
  return {
    data: shown && 'data' in shown ? shown.data : undefined,
    error: shown !== null && 'error' in shown,
    loading: fullKey !== null && (runningKey === fullKey || (autoRun && shown === null)),
    run,
  };
}
