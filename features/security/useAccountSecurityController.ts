import { createContext, use } from 'react';
import type { AccountSecurityController } from './controller/accountSecurityController';

export const AccountSecurityContext = createContext<AccountSecurityController | null>(null);

/** The security of the messaging account: what is known of it, and what can be done about it. */
export function useAccountSecurityController(): AccountSecurityController {
  const controller = use(AccountSecurityContext);
  if (!controller) throw new Error('ACCOUNT_SECURITY_PROVIDER_REQUIRED');
  return controller;
}
