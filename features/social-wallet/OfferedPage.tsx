/*
 * Guards a page by the capabilities of the service. If they offer the page, it is shown; if they
 * are known and don't, the user is led to the chats. While the governance version is null, a
 * spinner waits for the sign-in to settle and then asks the service.
 */
import { type ReactNode, useEffect, useState, useSyncExternalStore } from 'react';
import { refreshImCapabilities } from '@/im/requests/capabilities';
import type { ImCapabilities } from '@/im/requests/capabilityRecord';
import {
  getImRequestIdentitySnapshot,
  subscribeImRequestIdentity,
} from '@/im/requests/requestIdentity';
import { useLoadedImCapabilities } from '@/im/session/money/loadedCapabilities';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { LeadTo } from '@/ui/navigation/LeadTo';
import { Box } from '@/ui/toolkit/Box';
import { Spinner } from '@/ui/toolkit/Spinner';

interface OfferedPageProps {
  isOffered: (capabilities: ImCapabilities) => boolean;
  children: ReactNode;
}

/** Shows a page to users whom the service offers it, and leads all others to the chats. */
export function OfferedPage({ isOffered, children }: OfferedPageProps) {
  const capabilities = useLoadedImCapabilities();
  if (isOffered(capabilities)) return children;
  return capabilities.governanceVersion === null ? <AwaitedPage /> : <LeadTo href="/im" />;
}

/** After a restart the user is signed in first, and then the service is asked. */
function AwaitedPage() {
  const identity = useSyncExternalStore(subscribeImRequestIdentity, getImRequestIdentitySnapshot);
  const isSigningIn = useNativeImSelector(
    ({ walletIdentityStatus, walletIdentityVerifying }) =>
      walletIdentityStatus === 'resolving' || walletIdentityVerifying,
  );
  // The identity for which an answer has come. After a change of identity it no longer matches,
  // and the spinner shows again.
  const [askedFor, setAskedFor] = useState<typeof identity>();
  useEffect(() => {
    // Stores the identity the request began with, so a late answer isn't counted for a newer one.
    if (!isSigningIn) void refreshImCapabilities().then(() => setAskedFor(identity));
  }, [isSigningIn, identity]);
  // Reached when the service was asked and the capabilities are still unknown: waiting longer
  // would leave the user at the spinner.
  if (askedFor === identity) return <LeadTo href="/im" />;
  return (
    <Box className="flex-1 items-center justify-center bg-brand-page-bg">
      <Spinner size="small" />
    </Box>
  );
}
