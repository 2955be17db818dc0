/*
 * Turns a typed amount into a deposit record that the service has created and nobody has signed
 * yet. Permission, amount, earlier deposits and funds are checked before createDeposit is called,
 * so a failure there leaves no order behind. The returned record is compared with the order before
 * the caller gets it.
 */
import type { SocialWalletDepositRecord } from '@/im/model/money/depositRecord';
import type { SocialWalletDepositConfig } from '@/im/model/money/redPacketRecords';
import {
  formatSocialWalletUnits,
  parseSocialWalletUnits,
} from '@/im/model/money/socialWalletUnits';
import { forgetDepositNonces } from './depositNonces';
import { clearWay, type DepositWork } from './depositWork';
import { depositPending, judgeEarlierDeposits } from './earlierDeposits';
import { requireDepositFunds } from './requireDepositFunds';

/** Has the service order a transfer, once no earlier deposit is in its way. */
export async function orderDeposit(
  steps: DepositWork,
  config: SocialWalletDepositConfig | null,
  typed: string,
): Promise<SocialWalletDepositRecord> {
  const { ports, scope, service, node, show } = steps;
  ports.requireAction('deposit_create');
  const asset = ports.readAsset();
  const units = parseSocialWalletUnits(typed, asset);
  // Unparsable input and an amount of 0n both count as missing units, so they end here like a null
  // config.
  if (!config?.depositsEnabled || !units) throw depositInvalid();

  const deposits = await service.listPendingDeposits();
  show({ deposits });
  const { isPending } = await judgeEarlierDeposits(scope, node, deposits);
  if (isPending) throw depositPending();
  await requireDepositFunds(node, scope.address, asset, units);
  scope.requireCurrent();
  await forgetDepositNonces({ chainId: config.chainId, from: scope.address });
  await clearWay(steps);

  const walletAddressId = await ports.authorization.resolveWalletAddressId(scope.address);
  scope.requireCurrent();
  const amount = formatSocialWalletUnits(units, asset);
  const order = { walletAddressId, requestId: crypto.randomUUID(), asset, amount };
  const record = await service.createDeposit(order);
  // Amounts are compared as parsed units, so a different spelling of the same amount passes, while
  // another asset or request id fails.
  const isAsOrdered =
    record.requestId === order.requestId &&
    record.asset === asset &&
    parseSocialWalletUnits(record.amount, asset) === units;
  if (!isAsOrdered) throw depositInvalid();
  return record;
}

function depositInvalid(): Error {
  return new Error('SOCIAL_WALLET_DEPOSIT_INVALID');
}
