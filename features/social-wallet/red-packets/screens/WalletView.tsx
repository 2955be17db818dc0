/*
 * Turns the controller's state into the props of the balance panel and adds a card with network
 * and address when `hasDetails` is set. Presses go back to the controller, except for ledger and
 * details, which the parent handles.
 */
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { ShopRow } from '../../shop/ShopRow';
import type { ImRedPacketsController } from '../imRedPacketsController';
import { listAssets } from './listAssets';
import { packetStyles } from './redPacketLook';
import { WalletBalancePanel } from './WalletBalancePanel';

interface WalletViewProps {
  controller: ImRedPacketsController;
  hasDetails: boolean;
  onDetails: () => void;
  onLedger: () => void;
}

/** The social wallet. */
export function WalletView({ controller, hasDetails, onDetails, onLedger }: WalletViewProps) {
  // No wallet makes `opened` undefined, a wallet without a spend address makes it false.
  // `walletFailed` counts only while nothing is busy, so no retry is offered during a new read.
  // `canOpen` is true only for an explicit permission, not while the overview is missing.
  const { wallet, walletFailed, asset, busy, security, networkPolicy } = controller;
  const t = useT();
  // Undefined without a wallet or without a balance in the chosen asset; both amounts are then
  // undefined too, not zero.
  const balance = wallet?.balances.find((each) => each.asset === asset);
  return (
    <>
      <WalletBalancePanel
        asset={asset}
        symbol={networkPolicy.assets[asset].displaySymbol}
        available={balance?.available}
        locked={balance?.locked}
        opened={wallet ? Boolean(wallet.spendAddress) : undefined}
        unavailable={walletFailed && !busy}
        busy={busy}
        canOpen={security.overview?.permissions.open?.allowed === true}
        assets={listAssets(networkPolicy)}
        onSelectAsset={controller.setAsset}
        onOpen={() => void controller.openWallet()}
        onDeposit={() => void controller.showDeposit()}
        onLedger={onLedger}
        onHistory={() => void controller.loadHistory('received')}
        onRefresh={() => void controller.refreshBalance()}
        onDetails={onDetails}
      />
      {hasDetails ? (
        <View style={packetStyles.card}>
          <ShopRow label={t('social.redPacketNetwork')} value={networkPolicy.networkName} />
          <ShopRow
            label={t('social.redPacketSpendAddress')}
            value={wallet ? (wallet.spendAddress ?? t('social.redPacketWalletNotOpened')) : '——'}
          />
        </View>
      ) : null}
    </>
  );
}
