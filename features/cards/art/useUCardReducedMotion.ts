/*
 * Reports the system's reduced motion setting from two sources, one initial question and a
 * subscription. If the question fails, the value stays true until a change is announced.
 */
import { useEffect, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { reducedMotion } from '@/platform/reduced-motion/reducedMotion';

/** True until the system has answered: nothing moves before that is known. */
export function useUCardReducedMotion(): boolean {
  const [reduced, setReduced] = useState(true);
  useEffect(() => {
    // A change may arrive before the first answer, which is then outdated and must not overwrite
    // it.
    let changed = false;
    const stop = reducedMotion.onChange((enabled) => {
      changed = true;
      setReduced(enabled);
    });
    reducedMotion
      .isEnabled()
      .then((enabled) => {
        if (!changed) setReduced(enabled);
      })
      .catch((error) => captureError(error, { module: 'ucard', action: 'reducedMotion' }));
    return stop;
  }, []);
  return reduced;
}
