import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { useT } from '@/ui/i18n/t';
import { useAppToast } from '@/ui/toast/useAppToast';
import type { ActiveSwap } from '../state/activeSwap';
import { notifyConfirmedSwap } from '../state/notifyConfirmedSwap';
import type { NativeSwapExecution } from '../state/useNativeSwapExecution';

const TOASTS = {
  pending: { action: 'info', text: 'nativeSwap.pendingShort' },
  confirmed: { action: 'success', text: 'nativeSwap.confirmedShort' },
  failed: { action: 'error', text: 'nativeSwap.failed' },
} as const;

/** Tells once of each turn that the followed swap takes. */
export function useSwapAnnouncements({ currentSwap, state }: NativeSwapExecution): void {
  const t = useT();
  const toast = useAppToast();
  const [announced] = useState(() => new Set<string>());
  /** None once the screen has gone. */
  const followed = useRef<ActiveSwap | null>(null);
  useLayoutEffect(() => {
    followed.current = currentSwap;
    return () => {
      followed.current = null;
    };
  }, [currentSwap]);

  const announce = useEffectEvent(() => {
    if (state.status === 'idle' || state.status === 'unknown') return;
    const { status, action, txHash, requiresRequote } = state;
    const key = `${txHash}:${status}`;
    // Of one from an earlier start, no more may be known than how it ended.
    const isFollowed = currentSwap ? txHash === currentSwap.hash : requiresRequote;
    if (action !== 'swap' || !isFollowed || announced.has(key)) return;
    announced.add(key);
    const message = t(TOASTS[status].text);
    toast.show({ action: TOASTS[status].action, message });
    if (status !== 'confirmed' || !currentSwap) return;
    notifyConfirmedSwap({
      swap: currentSwap,
      title: message,
      channelName: t('nativeSwap.title'),
      isCurrent: () => followed.current?.hash === txHash,
    }).catch((error) => captureError(error, { operation: 'native_swap_confirmed_notification' }));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of these may be a new turn
  useEffect(() => announce(), [currentSwap, state]);
}
