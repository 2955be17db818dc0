import { router, usePathname } from 'expo-router';
import { useEffect } from 'react';
import { isClosedPath } from './routes/isClosedPath';

/** Leads from pages that this deployment doesn't serve to the chats. */
export function SelfHostedImRouteGuard() {
  const isClosed = isClosedPath(usePathname());
  useEffect(() => {
    if (isClosed) router.dismissTo('/im');
  }, [isClosed]);
  return null;
}
