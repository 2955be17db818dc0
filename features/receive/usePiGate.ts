import { useRef, useState } from 'react';
import type { Network } from '@/config/network';
import { useT } from '@/ui/i18n/t';
import { useFocusedEffect } from '@/ui/navigation/useFocusedEffect';
import { useRootToast } from '@/ui/toast/useAppToast';
import { usePiActivation } from './usePiActivation';

/** An address that isn't activated can neither send nor receive. */
export function usePiGate(address: string | undefined, network: Network | undefined) {
  const t = useT();
  const { showToast } = useRootToast();
  const activation = usePiActivation(address, network);
  const [isPiGuideOpen, setIsPiGuideOpen] = useState(false);

  /** The press that waits for a check: people press again, leave or switch accounts meanwhile. */
  const waiting = useRef<symbol>(undefined);
  useFocusedEffect(
    () => () => {
      waiting.current = undefined;
    },
    `${address} ${network}`,
  );

  const onceActivated = (action: () => void) => async () => {
    const press = Symbol('press');
    waiting.current = press;
    const obstacle = await activation.check();
    if (waiting.current !== press) return;
    if (!obstacle) action();
    else if (obstacle === 'inactive') setIsPiGuideOpen(true);
    else showToast(t('token.send.piActivationCheckFailed'));
  };

  return { activation, isPiGuideOpen, setIsPiGuideOpen, onceActivated };
}
