/*
 * Draws one row of a transaction list and opens its detail page on a press. The token's display
 * data is resolved from the record and the wallet cache, and `describeTx` turns both into the
 * texts and amounts to show. The variant decides which symbol is used and whether it stands next
 * to the amounts. Colours follow the direction, for the title and for each amount separately.
 */
import '@/ui/i18n/messages/assetHome';
import '@/ui/i18n/messages/records';
import { router } from 'expo-router';
import { useShallow } from 'zustand/react/shallow';
import { indexTxForDetailNavigation } from '@/payments/sent/txDetailIndex';
import type { TxRecord } from '@/payments/sent/txRecord';
import { Numeric } from '@/ui/cards/Numeric';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { normalizeTokenContractAddress } from '@/wallet/format/tokenAddress';
import { describeTx, type TxAmount } from './list/describeTx';
import { TxLeadingIcon } from './list/TxLeadingIcon';
import { TxStatusBadge } from './list/TxStatusBadge';
import { resolveTxTokenDisplay } from './txDisplay';

interface TxItemProps {
  tx: TxRecord;
  /** Whose history it is. */
  currentAddress?: string;
  /** A token's own history need not name the token in each row. */
  variant?: 'global' | 'token';
}

/** One transaction of a list. */
export function TxItem({ tx, currentAddress, variant = 'global' }: TxItemProps) {
  const t = useT();
  const { ext, network } = tx;
  // The selector runs on each change of the store, and `useShallow` compares the result field by
  // field, so an equal result causes no redraw.
  const token = useWalletCacheStore(
    // Prices change all the time; a row only redraws for what it shows.
    useShallow(({ tokens }) =>
      resolveTxTokenDisplay({ network, extToken: ext.token, tokens, txType: ext.type }),
    ),
  );
  // In a token's own list the symbol from the record wins. If it is missing or empty, or the list
  // is global, the resolved symbol is used.
  const symbol = (variant === 'token' && ext.token?.symbol) || token.symbol;
  const description = describeTx(tx, { currentAddress, symbol }, t);
  const { title, subtitle, meta, amounts, isOutgoing } = description;
  // An exchange names its symbols even in a token's own list, because its amounts need not all be
  // in that token.
  const showsSymbol = variant === 'global' || description.isExchange;

  function openDetail() {
    // A change of any transaction has emptied the index since this row was loaded.
    indexTxForDetailNavigation(tx);
    // The route carries only the id, so the record has to be indexed before the page opens.
    router.push({ pathname: '/record-detail', params: { id: tx.id } });
  }

  // Only a token transfer hands an address to the icon: the record's own one in normalized form,
  // or the resolved one if that yields nothing. Other types pass undefined.
  return (
    <Pressable
      testID={`tx-${tx.id}`}
      onPress={openDetail}
      className="flex-row items-center gap-[12px] py-[12px] active:opacity-70"
    >
      <TxLeadingIcon
        description={description}
        variant={variant}
        network={network}
        symbol={symbol}
        tokenAddress={
          ext.type === 'token_transfer'
            ? (normalizeTokenContractAddress(ext.token?.address) ?? token.address)
            : undefined
        }
      />
      <Box className="min-w-0 flex-1 gap-[2px]">
        <Box className="flex-row items-start justify-between gap-[8px]">
          <Box className="min-w-0 shrink flex-row flex-wrap items-center gap-x-[6px]">
            <Text className={cn('font-medium', toneClass(isOutgoing))}>{title}</Text>
            <TxStatusBadge status={tx.status} />
          </Box>
          <Box className="max-w-[60%] items-end">
            {amounts.map((amount) => (
              <AmountLine key={amount.text} amount={amount} showsSymbol={showsSymbol} />
            ))}
          </Box>
        </Box>
        <Text size="sm" numberOfLines={1} className="text-fg-secondary">
          {subtitle}
        </Text>
        {meta ? (
          <Text size="xs" numberOfLines={1} className="text-fg-muted">
            {meta}
          </Text>
        ) : null}
      </Box>
    </Pressable>
  );
}

/**
 * The number may shrink and the symbol is capped at 80px, so a long symbol can't push the number
 * out of the row. The tone is taken from the amount, not from the row, so one row can show both
 * directions.
 */
function AmountLine({ amount, showsSymbol }: { amount: TxAmount; showsSymbol: boolean }) {
  return (
    <Box className="max-w-full flex-row items-baseline gap-[4px]">
      <Numeric
        text={amount.text}
        weight="medium"
        numberOfLines={1}
        className={cn('shrink', toneClass(amount.isOutgoing))}
      />
      {showsSymbol && amount.symbol ? (
        <Text size="sm" numberOfLines={1} className="max-w-[80px] text-fg-muted">
          {amount.symbol}
        </Text>
      ) : null}
    </Box>
  );
}

/**
 * Outgoing amounts keep the normal text colour; incoming ones get the success colour.
 */
function toneClass(isOutgoing: boolean): string {
  return isOutgoing ? 'text-fg-primary' : 'text-success-500';
}
