import { router } from 'expo-router';
import { subscribeBackKey } from '@/platform/back-key/subscribeBackKey';
import { useFocusedEffect } from '@/ui/navigation/useFocusedEffect';

/** The back key leads from messaging's home to the wallet's. */
export function useNativeImHomeBack(): void {
  useFocusedEffect(
    () =>
      subscribeBackKey(() => {
        router.navigate('/home');
        return true;
      }),
    '',
  );
}
