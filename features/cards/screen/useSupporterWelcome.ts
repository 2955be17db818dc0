import { useEffect, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { keyValue } from '@/platform/key-value/keyValue';
import { digest } from '../requests/secureItems';

interface SupporterWelcome {
  isOpen: boolean;
  open: () => void;
  close: () => void;
}

/** The welcome opens by itself once for each account on this device. */
export function useSupporterWelcome(owner: string, isOffered: boolean): SupporterWelcome {
  const [isWanted, setWanted] = useState(false);
  useEffect(() => {
    if (!isOffered) return;
    try {
      if (markAsSeen(owner)) setWanted(true);
    } catch (error) {
      captureError(error, { module: 'ucard', action: 'supporterWelcome' });
    }
    return () => setWanted(false);
  }, [owner, isOffered]);
  return {
    isOpen: isWanted && isOffered,
    open: () => setWanted(true),
    close: () => setWanted(false),
  };
}

/** Whether it is new. The mark comes first: an app that ends now doesn't open the welcome again. */
function markAsSeen(owner: string): boolean {
  const key = `ucard_supporter_welcome_v1_${digest(owner)}`;
  if (keyValue.get(key) !== null) return false;
  keyValue.set(key, 'seen');
  return true;
}
