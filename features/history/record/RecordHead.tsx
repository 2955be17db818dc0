import ArrowLeftRight from 'lucide-react-native/icons/arrow-left-right';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import { TxStatus } from '@/config/network';
import type { TxRecord } from '@/payments/sent/txRecord';
import { Numeric } from '@/ui/cards/Numeric';
import { useT } from '@/ui/i18n/t';
import { TokenIcon } from '@/ui/icons/TokenIcon';
import { tokenSymbolMonogram } from '@/ui/icons/tokenSymbolMonogram';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Icon } from '@/ui/toolkit/Icon';
import type { TxAmount, TxDescription } from '../list/describeTx';
import type { TxTokenDisplay } from '../txDisplay';
import { getStatusLabel, listHeroAmounts } from './describeRecord';

interface RecordHeadProps {
  tx: TxRecord;
  token: TxTokenDisplay;
  description: TxDescription;
}

/** What was moved, and whether it is done. */
export function RecordHead({ tx, token, description }: RecordHeadProps) {
  const t = useT();
  const { isExchange, isOutgoing } = description;
  const { sourceSymbol, destinationSymbol } = tx.ext;
  const amounts = listHeroAmounts(tx, isOutgoing, token.symbol);
  const hasPair = isExchange && sourceSymbol && destinationSymbol;
  const isConfirmed = tx.status === TxStatus.SUCCESS;
  return (
    <Box className="items-center gap-[8px] py-[16px]">
      {isExchange ? (
        <Box className="h-[48px] w-[48px] items-center justify-center rounded-full bg-brand-action-surface">
          <Icon as={ArrowLeftRight} size="xl" className="text-fg-primary" />
        </Box>
      ) : (
        <TokenIcon
          network={tx.network}
          address={token.address}
          size={48}
          showNetworkIcon
          fallbackLabel={tokenSymbolMonogram(token.symbol)}
        />
      )}
      {hasPair ? (
        <Text className="text-center font-medium text-fg-primary">
          {`${sourceSymbol} → ${destinationSymbol}`}
        </Text>
      ) : null}
      {amounts.map((amount) => (
        <HeroAmount key={amount.text} amount={amount} />
      ))}
      {amounts.length === 0 && !hasPair && token.symbol ? (
        <Text size="2xl" className="text-center font-semibold text-fg-primary">
          {token.symbol}
        </Text>
      ) : null}
      <Box className="flex-row items-center gap-[6px]">
        <Icon
          as={CircleCheck}
          size="sm"
          className={isConfirmed ? 'text-success-500' : 'text-fg-muted'}
        />
        <Text size="sm" className="text-fg-secondary">
          {getStatusLabel(tx.status, t)}
        </Text>
      </Box>
    </Box>
  );
}

function HeroAmount({ amount: { text, symbol, isOutgoing } }: { amount: TxAmount }) {
  const tone = isOutgoing ? 'text-fg-primary' : 'text-success-500';
  return (
    <Text size="2xl" className={cn('text-center font-semibold', tone)}>
      <Numeric text={text} weight="semibold" className={cn('text-2xl', tone)} />
      {symbol ? ` ${symbol}` : ''}
    </Text>
  );
}
