import { router, useFocusEffect } from 'expo-router';
import { useCallback } from 'react';

/** Goes to the tab that lies below; a mere redirect would lay a second set of tabs over it. */
export function ReturnTo({ path }: { path: string }) {
  useFocusEffect(useCallback(() => router.dismissTo(path), [path]));
  return null;
}
