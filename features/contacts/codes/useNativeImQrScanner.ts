import { router } from 'expo-router';
import { useEffect, useState, useSyncExternalStore } from 'react';
import type { ImQrTarget } from '@/im/model/imQrCode';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useNativeImFocusedOperationScope } from '@/im/session/useNativeImOperationScope';
import type { ScannedCode } from '@/platform/camera/types';
import { QrScanner } from './QrScanner';

/** Each return to the page begins anew. In `MessagingGate`. */
export function useNativeImQrScanner() {
  const [scanner] = useState(() => new QrScanner(openTarget));
  const { busy, error } = useSyncExternalStore(scanner.subscribe, scanner.getState);
  // The picture picker puts the app in the background, but leaves the route in front.
  const { isActive } = useNativeImFocusedOperationScope('qr-scanner');
  const isFocused = useNativeImSceneFocus();
  useEffect(() => (isFocused ? scanner.restart : undefined), [scanner, isFocused]);
  return {
    busy,
    error,
    scan: (code: ScannedCode) => scanner.scan(code, isActive),
    pickImage: () => void scanner.pickImage(isActive),
    retry: scanner.restart,
  };
}

/** In place of the scanner, so that the way back doesn't lead through it. */
function openTarget(target: ImQrTarget): void {
  if (target.kind === 'user') {
    router.replace({ pathname: '/im/social/qr-user', params: { uid: target.uid } });
  } else {
    router.replace({ pathname: '/im/groups/join', params: { groupId: target.groupId } });
  }
}
