import { type ReactNode, useState } from 'react';
import { firstNativeImState } from './session/firstNativeImState';
import {
  createNativeImStore,
  NativeImContext,
  NativeImNavigationContext,
  SocialIdentityAccessContext,
} from './session/nativeImStore';
import { useNativeImFields } from './session/useNativeIm';

/** Holds the messaging account for whoever has a wallet. What runs it is loaded after the first screen. */
export function NativeImProvider({ children }: { children: ReactNode }) {
  const [store] = useState(() => createNativeImStore(firstNativeImState()));
  return (
    <NativeImContext value={store}>
      <SharedWithTabs>{children}</SharedWithTabs>
    </NativeImContext>
  );
}

/** Apart from the provider, so that a change redraws only those who read it. */
function SharedWithTabs({ children }: { children: ReactNode }) {
  const { ensureSocialIdentity } = useNativeImFields('ensureSocialIdentity');
  const navigationState = useNativeImFields(
    'unreadSummary',
    'cacheHydrated',
    'walletIdentityStatus',
    'payload',
  );
  return (
    <NativeImNavigationContext value={navigationState}>
      <SocialIdentityAccessContext value={ensureSocialIdentity}>
        {children}
      </SocialIdentityAccessContext>
    </NativeImNavigationContext>
  );
}
