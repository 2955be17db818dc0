import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { DepositBridgeHint } from './depositHint';
import type { DepositNetwork } from './depositRecords';
import { type DepositScope, prepareDeposit } from './prepareDeposit';

interface OfferedNetworks {
  networks: DepositNetwork[];
  /** The one that needs no choice. */
  network: DepositNetwork | null;
  /** Why there is none. */
  error: MessageKey | null;
}

/** Where the funding account takes deposits, as far as the page leaves a choice. */
export async function loadDepositNetworks(
  scope: DepositScope,
  { blockchain }: DepositBridgeHint,
): Promise<OfferedNetworks> {
  const session = await prepareDeposit(scope);
  const options = await session.loadOptions();
  const networks = options.networks.filter(
    (offered) => !blockchain || offered.blockchain === blockchain,
  );
  const [first, ...others] = networks;
  const missing = blockchain
    ? 'pelvastra.deposit.selectedNetworkUnavailable'
    : 'pelvastra.deposit.notAvailable';
  return {
    networks,
    network: first && !others.length ? first : null,
    error: first ? null : options.hasNetworks ? missing : 'pelvastra.deposit.networkUnavailable',
  };
}
