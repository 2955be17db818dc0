import { networkIdToNetwork } from '@/config/networkConfigs';
import { requireSocialWalletExecutionPolicy } from '@/im/model/money/socialWalletPolicy';
import { restoreSavedTicketFundsSession } from '@/payments/funds/restoreSavedTicketFundsSession';
import { withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import type { PaymentNode } from '@/wallet/order-payments/paymentNode';
import type { DepositPorts, DepositService } from './depositPorts';
import { openDepositNode, type SocialWalletDepositScope } from './depositQuote';
import type { DepositState } from './depositState';

interface DepositScreen {
  /** Does nothing once the controller has moved on. */
  show: (change: Partial<DepositState>) => void;
  /** Resolves once the owner has agreed to the quote that is shown. */
  askOwner: () => Promise<void>;
}

/** One operation. It holds the payer's send lock from its start to its end. */
export interface DepositWork extends DepositScreen {
  ports: DepositPorts;
  scope: SocialWalletDepositScope;
  service: DepositService;
  node: PaymentNode;
}

export async function inDepositWork(
  ports: DepositPorts,
  screen: DepositScreen,
  work: (steps: DepositWork) => Promise<void>,
): Promise<void> {
  const scope = openScope(ports);
  const service = ports.openService();
  const network = networkIdToNetwork(requireSocialWalletExecutionPolicy().chainId);
  if (!network) throw new Error('SOCIAL_WALLET_DEPOSIT_CHAIN_UNSUPPORTED');
  await withEvmSendLock({ address: scope.address, network }, async () => {
    const node = await openDepositNode(scope.requireCurrent);
    await work({ ...screen, ports, scope, service, node });
  });
}

/** Resolves once nothing that the payer sent is stuck. */
export async function clearWay({ ports, scope, node }: DepositWork): Promise<void> {
  const { baseUrl } = scope;
  const session = await restoreSavedTicketFundsSession(scope);
  // Orders that were paid from this address are known to whoever has signed in with it.
  const funding = session && { baseUrl, userId: session.userId, accessToken: session.accessToken };
  await ports.beforeSend({ ...scope, network: node.network, ...(funding && { funding }) });
  scope.requireCurrent();
}

/** Only the account that may spend from the social wallet fills it. */
function openScope({ captureScope, authorization, readWallet }: DepositPorts) {
  const requireController = captureScope();
  const scope = authorization.scopeForCurrent();
  if (readWallet()?.spendAddress?.toLowerCase() !== scope.address) {
    throw new Error('SOCIAL_WALLET_WRONG_SPEND_WALLET');
  }
  const requireCurrent = () => {
    scope.requireCurrent();
    requireController();
  };
  return { ...scope, requireCurrent };
}
