import { useEffect, useState } from 'react';
import { appState } from '@/platform/app-state/appState';
import { hiddenDisconnectNotice, noteDisconnectCheck } from './disconnectNotice';

const CHECK_MS = 2000;

/** Whether people should be told that the connection is lost; only time in front of them counts. */
export function useDisconnectNotice(isDisconnected: boolean): boolean {
  const [notice, setNotice] = useState(hiddenDisconnectNotice);
  useEffect(() => {
    if (!isDisconnected) return;
    const timer = setInterval(() => {
      if (appState.current() === 'active') setNotice((held) => noteDisconnectCheck(held, true));
    }, CHECK_MS);
    const unsubscribe = appState.subscribe(() => setNotice(hiddenDisconnectNotice));
    return () => {
      clearInterval(timer);
      unsubscribe();
      setNotice(hiddenDisconnectNotice);
    };
  }, [isDisconnected]);
  return isDisconnected && notice.visible;
}
