/*
 * Shows one transaction, found by its id, with its head, addresses and detail rows. The outer
 * component deals with loading and failure and offers the explorer link; the inner one is mounted
 * only once there is a record. It resolves the token and describes the transaction with the same
 * functions as the list rows, so both tell the same story.
 */
import '@/ui/i18n/messages/assetHome';
import '@/ui/i18n/messages/records';
import '@/ui/i18n/messages/transferSheet';
import ExternalLink from 'lucide-react-native/icons/external-link';
import { ScrollView } from 'react-native';
import { useShallow } from 'zustand/react/shallow';
import { NetworkConfigs } from '@/config/networkConfigs';
import type { TxRecord } from '@/payments/sent/txRecord';
import { AppButton } from '@/ui/buttons/AppButton';
import { TransferFromToAddresses } from '@/ui/cards/TransferFromToAddresses';
import { useT } from '@/ui/i18n/t';
import { EmptyLogs } from '@/ui/placeholder/EmptyLogs';
import { ScreenFooterButton } from '@/ui/sheet/ScreenFooterButton';
import { copyText } from '@/ui/toast/copyText';
import { Box } from '@/ui/toolkit/Box';
import { Spinner } from '@/ui/toolkit/Spinner';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { formatDateTime, resolveTxTimestamp } from '@/wallet/format/recordTime';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { HistoryLoadNotice } from './HistoryLoadNotice';
import { describeTx } from './list/describeTx';
import { DetailRow } from './record/DetailRow';
import { describeBlock, formatNetworkFee } from './record/describeRecord';
import { RecordHead } from './record/RecordHead';
import { useTxRecordDetail } from './record/useTxRecordDetail';
import { resolveTxTokenDisplay } from './txDisplay';

/** One transaction of the history with all that is known of it. */
export function TxRecordDetailScreen({ txId }: { txId: string }) {
  // The id is all this component is given; the record, its loading state and the explorer action
  // come from one hook.
  const t = useT();
  const { data: tx, loading, error, refetch, viewOnExplorer } = useTxRecordDetail(txId);
  // Once there is a record, it stays on screen whatever `loading` and `error` say. Without one,
  // loading comes first, so a retry that sets it shows the spinner in place of the old error. If
  // neither is set, the id led to no record and the empty state is shown.
  if (!tx) {
    return (
      <Box className="flex-1 bg-brand-page-bg px-[16px]">
        {loading ? (
          <Spinner className="py-[32px]" />
        ) : error ? (
          <HistoryLoadNotice hasData={false} loading={false} onRetry={refetch} />
        ) : (
          <EmptyLogs text={t('record.emptyLogs')} className="flex-1" />
        )}
      </Box>
    );
  }
  // The footer button stands outside the scroll view, so it stays in reach however long the
  // details are.
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ScrollView className="flex-1" contentContainerClassName="px-[16px] pb-[16px]">
        <RecordDetails tx={tx} />
      </ScrollView>
      <ScreenFooterButton>
        <AppButton
          variant="gradient"
          className="rounded-full"
          text={t('record.viewOnExplorer')}
          gradientIcon={ExternalLink}
          onPress={viewOnExplorer}
        />
      </ScreenFooterButton>
    </Box>
  );
}

/**
 * A component of its own, because its hooks need a record: called after the early return above,
 * they would break React's rule that hooks run in the same order on each render.
 */
function RecordDetails({ tx }: { tx: TxRecord }) {
  const t = useT();
  const { network, ext, tx_hash } = tx;
  const { selectedAccount } = useSelectedAccount();
  // The selector reads all cached tokens, but the shallow comparison limits redraws to changes in
  // the resolved fields.
  const token = useWalletCacheStore(
    useShallow(({ tokens }) =>
      resolveTxTokenDisplay({ network, extToken: ext.token, tokens, txType: ext.type }),
    ),
  );
  // Undefined while no account is selected; the description and the address card then have no own
  // address to compare with.
  const currentAddress = selectedAccount?.address;
  // Unlike a row in a token's own list, this page takes the resolved symbol without looking at the
  // record's own first.
  const description = describeTx(tx, { currentAddress, symbol: token.symbol }, t);
  // Until a block has taken the transaction, its fee is not known.
  const fee = tx.block_timestamp ? tx.fee : null;
  // A record without a recipient passes an empty string to the address card. The type row reuses
  // the title of the description, so it can't differ from what the head was given.
  return (
    <>
      <RecordHead tx={tx} token={token} description={description} />
      <TransferFromToAddresses
        fromAddress={tx.from_address}
        toAddress={tx.to_address ?? ''}
        fromLabel={t('record.fromAddress')}
        toLabel={t('record.toAddress')}
        currentAddress={currentAddress}
      />
      <Box className="mt-[12px]">
        <DetailRow label={t('record.time')} value={formatDateTime(resolveTxTimestamp(tx))} />
        <DetailRow label={t('record.type')} value={description.title} />
        <DetailRow label={t('record.networkFee')} value={formatNetworkFee(fee, network)} />
        <DetailRow label={t('record.network')} value={NetworkConfigs[network].name} />
        <DetailRow
          label={t('record.txHash')}
          value={tx_hash}
          truncate
          onCopy={() => void copyText(tx_hash)}
        />
        <DetailRow label={t('record.confirmations')} value={describeBlock(tx)} />
      </Box>
    </>
  );
}
