import type { Network } from '@/config/network';
import { networkIdToNetwork } from '@/config/networkConfigs';
import { requireSocialWalletExecutionPolicy } from '@/im/model/money/socialWalletPolicy';
import { restoreSavedTicketFundsSession } from '@/payments/funds/restoreSavedTicketFundsSession';
import { type EvmSendTurn, withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import { watchPayer } from '@/wallet/order-payments/carryOutPayment';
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

/** One operation, all of it in its account's turn. */
export interface DepositWork extends DepositScreen {
  ports: DepositPorts;
  scope: SocialWalletDepositScope;
  service: DepositService;
  node: PaymentNode;
  turn: EvmSendTurn;
  /** What is signed goes on for as long as its payer stays the same. */
  requirePayer: () => void;
  /** For that long, too. */
  payerService: DepositService;
}

export async function inDepositWork(
  ports: DepositPorts,
  screen: DepositScreen,
  work: (steps: DepositWork) => Promise<void>,
): Promise<void> {
  const scope = openScope(ports);
  const service = ports.openService();
  const requirePayer = watchPayer();
  const payerService = ports.openService(requirePayer);
  await withEvmSendLock({ address: scope.address, network: depositNetwork() }, async (turn) => {
    const node = await openDepositNode(scope.requireCurrent);
    await work({ ...screen, ports, scope, service, node, turn, requirePayer, payerService });
  });
}

export function depositNetwork(): Network {
  const network = networkIdToNetwork(requireSocialWalletExecutionPolicy().chainId);
  if (!network) throw new Error('SOCIAL_WALLET_DEPOSIT_CHAIN_UNSUPPORTED');
  return network;
}

/** Resolves once nothing that the payer sent is stuck. */
export async function clearWay({ ports, scope, node, turn }: DepositWork): Promise<void> {
  const { baseUrl } = scope;
  const session = await restoreSavedTicketFundsSession(scope);
  // Orders that were paid from this address are known to whoever has signed in with it.
  const funding = session && { baseUrl, userId: session.userId, accessToken: session.accessToken };
  const { network } = node;
  await ports.beforeSend({ ...scope, network, ...(funding && { funding }) }, turn);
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
