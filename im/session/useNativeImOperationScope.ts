import { useInsertionEffect, useState, useSyncExternalStore } from 'react';
import {
  getWalletCoreSessionScope,
  subscribeWalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import { useNativeImSceneFocus } from './sceneFocus';
import { isNativeImSessionCurrent, type NativeImSessionRefs } from './sessionCapture';
import { useNativeImSelector } from './useNativeIm';

interface Scope {
  readonly generation: number;
  readonly userId: string | undefined;
  readonly targetKey: string;
  readonly isCurrent: () => boolean;
}

interface Holder<T> {
  latest: T | null;
}

/**
 * Whether work on the target that begins now still counts: for the same user and wallet session, and while
 * the calling screen stands and shows the same target. Taken when the work starts, asked after each wait.
 */
export function useNativeImOperationScope(targetKey: string): () => boolean {
  const session = useNativeImSelector((state) => state.session);
  const generation = useNativeImSelector((state) => state.session.generationRef.current);
  const userId = useNativeImSelector((state) => state.payload?.userId);
  useSyncExternalStore(subscribeWalletCoreSessionScope, getWalletCoreSessionScope);

  const [holder] = useState<Holder<Scope>>(() => ({ latest: null }));
  const [held, setHeld] = useState(() => openScope(holder, session, generation, userId, targetKey));
  const isSame =
    held.generation === generation && held.userId === userId && held.targetKey === targetKey;
  const scope = isSame ? held : openScope(holder, session, generation, userId, targetKey);
  if (!isSame) setHeld(scope);
  useLatest(holder, scope);
  return scope.isCurrent;
}

/** `isActive` holds only while the screen stays in front, too: whoever comes back takes a new one. */
export function useNativeImFocusedOperationScope(targetKey: string) {
  const isCurrent = useNativeImOperationScope(targetKey);
  const isFocused = useNativeImSceneFocus();
  const [holder] = useState<Holder<Focus>>(() => ({ latest: null }));
  const [held, setHeld] = useState<Focus>({ isFocused });
  const focus = held.isFocused === isFocused ? held : { isFocused };
  if (focus !== held) setHeld(focus);
  useLatest(holder, focus);
  const isActive = () => focus.isFocused && holder.latest === focus && isCurrent();
  return { isCurrent, isActive };
}

interface Focus {
  readonly isFocused: boolean;
}

function openScope(
  holder: Holder<Scope>,
  session: NativeImSessionRefs,
  generation: number,
  userId: string | undefined,
  targetKey: string,
): Scope {
  const walletScope = getWalletCoreSessionScope();
  const scope: Scope = {
    generation,
    userId,
    targetKey,
    isCurrent: () =>
      holder.latest === scope &&
      getWalletCoreSessionScope() === walletScope &&
      Boolean(userId) &&
      isNativeImSessionCurrent(session, { generation, userId: userId ?? '' }),
  };
  return scope;
}

/** Before any other effect, which may begin work. It outlasts a screen that is only hidden. */
function useLatest<T>(holder: Holder<T>, value: T): void {
  useInsertionEffect(() => {
    holder.latest = value;
    return () => {
      holder.latest = null;
    };
  }, [holder, value]);
}
