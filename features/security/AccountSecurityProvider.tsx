import { type ReactNode, useState } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { useAfterFirstScreen } from '@/frame/useAfterFirstScreen';
import { carryIntoLayers } from '@/ui/toolkit/layers/carryIntoLayers';
import { useBootstrapHasHydrated, useBootstrapIsInitWallet } from '@/wallet/store/bootstrap';
import { FIRST_ACCOUNT_SECURITY } from './controller/firstAccountSecurity';
import { AccountSecurityContext } from './useAccountSecurityController';

// Sheets are drawn above the provider, and some of them ask what the account may do.
carryIntoLayers(AccountSecurityContext);

const load = async () =>
  (await import('./controller/AccountSecurityRuntime')).AccountSecurityRuntime;

/** Shares the security of the messaging account. What runs it is loaded once there is a wallet. */
export function AccountSecurityProvider({ children }: { children: ReactNode }) {
  const [store] = useState(() => createStore(() => FIRST_ACCOUNT_SECURITY));
  const controller = useStore(store);
  const hasHydrated = useBootstrapHasHydrated();
  const hasWallet = useBootstrapIsInitWallet() && hasHydrated;
  const Runtime = useAfterFirstScreen(load, 'load_security_runtime', hasWallet);
  return (
    <AccountSecurityContext value={controller}>
      {children}
      {Runtime && hasWallet ? <Runtime store={store} /> : null}
    </AccountSecurityContext>
  );
}
