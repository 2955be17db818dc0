import { router, useFocusEffect } from 'expo-router';
import { type ReactNode, useCallback } from 'react';
import { Center } from '@/ui/toolkit/Center';
import { Spinner } from '@/ui/toolkit/Spinner';
import { usePlatformWinddown } from './usePlatformWinddown';

/** Keeps the screens that move money on the platform from whoever may not use it. */
export function PlatformTransferGate({ children }: { children: ReactNode }) {
  const { loading, platformBlocked } = usePlatformWinddown();
  if (loading) {
    return (
      <Center className="flex-1 bg-brand-page-bg">
        <Spinner />
      </Center>
    );
  }
  return platformBlocked ? <ReturnHome /> : children;
}

/** Goes to the home that lies below; a mere redirect would lay a second one over it. */
function ReturnHome() {
  useFocusEffect(useCallback(() => router.dismissTo('/home'), []));
  return null;
}
