import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { ReturnTo } from '@/frame/ReturnTo';
import { Center } from '@/ui/toolkit/Center';
import { Spinner } from '@/ui/toolkit/Spinner';
import { usePlatformWinddown } from './usePlatformWinddown';

/**
 * Keeps the screens that move money on the platform from whoever may not use it. Who comes back
 * from another app finds what he had typed, once it is certain that the platform is still open.
 */
export function PlatformTransferGate({ children }: { children: ReactNode }) {
  const { loading, platformBlocked } = usePlatformWinddown();
  const [hasOpened, setOpened] = useState(false);
  if (!platformBlocked && !hasOpened) setOpened(true);
  if (platformBlocked && !loading) return <ReturnTo path="/home" />;
  return (
    <>
      {hasOpened ? (
        <View style={{ flex: 1, display: platformBlocked ? 'none' : 'flex' }}>{children}</View>
      ) : null}
      {platformBlocked ? (
        <Center className="flex-1 bg-brand-page-bg">
          <Spinner />
        </Center>
      ) : null}
    </>
  );
}
