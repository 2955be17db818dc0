/*
 * Draws one line of a list from which a token is picked; pressing anywhere on it hands the whole
 * token row to onSelect. A token flagged as risky carries a badge but can be picked like the
 * others.
 */
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import { Numeric } from '@/ui/cards/Numeric';
import { formatNumber } from '@/ui/format/numbers';
import { useT } from '@/ui/i18n/t';
import { TokenIcon } from '@/ui/icons/TokenIcon';
import { ListItem } from '@/ui/rows/ListItem';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import type { TokenRow } from '@/wallet/db/schema';
import { RiskyTokenBadge } from '../RiskyTokenBadge';
import { tokenDisplayLabel } from '../tokenDisplayLabel';

const BALANCE_DIGITS = 8;

interface SelectableTokenRowProps {
  token: TokenRow;
  balance: string | null;
  onSelect: (token: TokenRow) => void;
}

/**
 * The title prefers the name and takes the symbol when the name is empty, so such a token shows
 * its symbol twice, in title and subtitle. A null or empty balance is formatted from '0.00', and
 * the symbol follows the number.
 */
export function SelectableTokenRow({ token, balance, onSelect }: SelectableTokenRowProps) {
  const t = useT();
  const { network, address, symbol, name } = token;
  return (
    <ListItem
      testID={`select-token-${token.id}`}
      separator
      onPress={() => onSelect(token)}
      leading={<TokenIcon network={network} address={address} size={32} />}
      title={
        <Box className="flex-row items-center gap-[4px]">
          <Text numberOfLines={1} className="shrink font-medium">
            {tokenDisplayLabel(token, t('marudoAsset.tokenName'), name || symbol)}
          </Text>
          <Icon as={ShieldCheck} size="xs" className="text-brand-primary-border" />
          {token.ext.risky ? <RiskyTokenBadge /> : null}
        </Box>
      }
      subtitle={symbol}
      trailing={
        <Numeric
          numberOfLines={1}
          className="max-w-[150px] text-right text-sm"
          text={`${formatNumber(balance || '0.00', BALANCE_DIGITS)} ${symbol}`}
        />
      }
    />
  );
}
