import type { Network } from '@/config/network';
import { networkIdToNetwork } from '@/config/networkConfigs';
import { clock } from '@/platform/clock/clock';
import { withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import type { PaymentAuthentication } from '@/wallet/order-payments/unlockPaymentSigner';
import {
  platformUSDTDepositIntent,
  platformUSDTDepositPermit,
} from './deposit/platformUSDTDepositIntent';
import {
  checkPlatformUSDTDepositQuote,
  openDepositNode,
  quotePlatformUSDTDeposit,
} from './deposit/platformUSDTDepositQuote';
import {
  bindPlatformUSDTDeposit,
  type PlatformUSDTFundingScope,
  preflightPlatformUSDTDeposit,
} from './deposit/platformUSDTFundingClient';
import type { PlatformUSDTFundingRecord } from './deposit/platformUSDTFundingRecords';
import {
  broadcastPlatformUSDTDeposit,
  signPlatformUSDTDeposit,
} from './deposit/signedPlatformUSDTDeposits';
import type { PendingPlatformUSDTDeposit } from './platformUSDTFundingState';

/** All that a deposit needs before its owner is asked to sign. */
export async function preparePlatformUSDTDeposit(
  scope: PlatformUSDTFundingScope,
  record: PlatformUSDTFundingRecord,
): Promise<Pick<PendingPlatformUSDTDeposit, 'quote' | 'permit'>> {
  const quote = await quotePlatformUSDTDeposit(scope, record);
  scope.requireCurrent();
  const { chainId, transferNo, amount } = record;
  const { from, to, data } = platformUSDTDepositIntent(record, scope.address);
  const transaction = { chainId, from, to, data, value: '0x0', amount } as const;
  const requestedAt = clock.monotonicNow();
  const answer = await preflightPlatformUSDTDeposit(scope, transferNo, transaction);
  return { quote, permit: platformUSDTDepositPermit(record, scope.address, answer, requestedAt) };
}

/** Gives the record that names the payment, once that is on its way. */
export function payPlatformUSDTDeposit(
  scope: PlatformUSDTFundingScope,
  { record, quote, permit }: PendingPlatformUSDTDeposit,
  authentication: PaymentAuthentication,
): Promise<PlatformUSDTFundingRecord> {
  return withEvmSendLock({ ...scope, network: networkOf(record) }, async () => {
    const node = await openDepositNode(scope.requireCurrent, Number(record.chainId));
    await checkPlatformUSDTDepositQuote(scope, node, record, quote);
    const signing = { scope, node, record, terms: quote.terms, permit, authentication };
    const { txHash } = await signPlatformUSDTDeposit(signing);
    const bound = await bindPlatformUSDTDeposit(scope, record.transferNo, txHash);
    await broadcastPlatformUSDTDeposit(scope, node, bound);
    return bound;
  });
}

/** Sends once more what the service already looks for, unless that was replaced meanwhile. */
export async function resendPlatformUSDTDeposit(
  scope: PlatformUSDTFundingScope,
  record: PlatformUSDTFundingRecord,
): Promise<void> {
  const sending = withEvmSendLock({ ...scope, network: networkOf(record) }, async () => {
    const node = await openDepositNode(scope.requireCurrent, Number(record.chainId));
    await broadcastPlatformUSDTDeposit(scope, node, record);
  });
  await sending.catch((error) => {
    const isReplaced = error instanceof Error && error.message === 'TICKET_USDT_DEPOSIT_NOT_BOUND';
    if (!isReplaced) throw error;
  });
}

function networkOf({ chainId }: PlatformUSDTFundingRecord): Network {
  const network = networkIdToNetwork(Number(chainId));
  if (!network) throw new Error('TICKET_USDT_DEPOSIT_CHAIN_UNSUPPORTED');
  return network;
}
