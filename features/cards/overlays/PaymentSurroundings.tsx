/*
 * Puts the order's network and the wallet's network in one panel, so that a mismatch can be seen,
 * and adds the paying address on request. It compares nothing itself; the caller decides when the
 * panel is worth showing.
 */
import type { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { useT } from '@/ui/i18n/t';
import { UCardDetailRow } from '../kit/UCardDetailRow';
import type { UCardPaidOrder } from '../records/order';
import { Panel } from './Panel';

interface PaymentSurroundingsProps {
  order: UCardPaidOrder;
  /**
   * Null when the order's chain id matches no known network.
   */
  orderNetwork: Network | null;
  walletNetwork: Network | undefined;
  /**
   * The error sheet turns this off beside a funding issue, which shows the same address in a panel
   * of its own.
   */
  showsPayer: boolean;
}

/** Where the order is paid, beside where the wallet stands. */
export function PaymentSurroundings(props: PaymentSurroundingsProps) {
  const t = useT();
  // Null and undefined both give the "unavailable" text, so a row is never left without a value.
  const nameOf = (network: Network | null | undefined) =>
    network ? NetworkConfigs[network].fullName : t('ucard.design.networkUnavailable');
  return (
    <Panel>
      <UCardDetailRow label={t('ucard.design.orderNetwork')} value={nameOf(props.orderNetwork)} />
      <UCardDetailRow
        label={t('ucard.design.currentWalletNetwork')}
        value={nameOf(props.walletNetwork)}
      />
      {props.showsPayer ? (
        <UCardDetailRow
          selectable
          label={t('ucard.design.fundingWallet')}
          value={props.order.paymentSnapshot.payerAddress}
        />
      ) : null}
    </Panel>
  );
}
