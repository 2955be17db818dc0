import type { ReactNode } from 'react';
import { ReturnTo } from '@/frame/ReturnTo';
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
  return platformBlocked ? <ReturnTo path="/home" /> : children;
}
