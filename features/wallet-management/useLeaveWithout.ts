import { useRouter } from 'expo-router';
import { useEffect } from 'react';

/** A screen that was opened without what it is about goes back at once. */
export function useLeaveWithout(subject: unknown): void {
  const router = useRouter();
  const isMissing = !subject;
  useEffect(() => {
    if (!isMissing) return;
    if (router.canGoBack()) router.back();
    else router.replace('/home');
  }, [isMissing, router]);
}
