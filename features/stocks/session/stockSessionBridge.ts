/*
 * Works out what native help the page of one launch gets, from what the launch allows and what the
 * sandbox supports, and builds the script that offers it. With no capability at all the script is
 * empty.
 */
import type { ReadyLaunch } from '../launch/types';
import { buildPelvastraBridgeScript } from '../page/pageBridge';
import type { StockCapabilities, UsableSandbox } from './types';

export interface StockBridge {
  capabilities: StockCapabilities;
  script: string;
}

/** What the page may ask for, and the script that lets it ask. Null is the standard web view. */
export function stockSessionBridge(value: ReadyLaunch, sandbox: UsableSandbox | null): StockBridge {
  const capabilities = findCapabilities(value, sandbox);
  const isNeeded = Object.values(capabilities).some(Boolean);
  const script = isNeeded ? buildPelvastraBridgeScript(value.launch.origin, capabilities) : '';
  return { capabilities, script };
}

function findCapabilities(value: ReadyLaunch, sandbox: UsableSandbox | null): StockCapabilities {
  const canAuthorize = sandbox?.supportsAuthorization ?? true;
  const canDeposit = canAuthorize && (sandbox?.supportsDeposit ?? true);
  // A profile view has no withdrawal flag and follows deposits instead. For the standard web view
  // this stays undefined, which the two uses below read differently: withdrawal counts it as
  // supported, profileWithdrawalUI as false.
  const profileWithdrawalUI =
    sandbox?.mode === 'profile' ? canDeposit : sandbox?.supportsWithdrawal;
  const hasAccount = value.externalUid !== undefined;
  return {
    authorization: canAuthorize && value.authorizationVersion === 1,
    tradePasswordReset: hasAccount && (sandbox?.supportsTradePasswordReset ?? true),
    deposit: canDeposit && value.depositVersion === 1,
    withdrawal: (profileWithdrawalUI ?? true) && value.withdrawalVersion === 1,
    profileWithdrawalUI: profileWithdrawalUI ?? false,
    sessionRenewal: !sandbox && hasAccount,
    sessionRecovery: !sandbox,
    close: canDeposit,
  };
}
