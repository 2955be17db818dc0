/*
 * Draws one line of the list where tokens are managed, with a delete button only for those the
 * user added. The asset says what is held and what may be deleted, while the token adds name,
 * symbol and address.
 */
import CircleMinus from 'lucide-react-native/icons/circle-minus';
import { Numeric } from '@/ui/cards/Numeric';
import { formatNumber } from '@/ui/format/numbers';
import { useT } from '@/ui/i18n/t';
import { TokenIcon } from '@/ui/icons/TokenIcon';
import { ListItem } from '@/ui/rows/ListItem';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { AssetTokenRow, TokenRow } from '@/wallet/db/schema';
import { tokenDisplayLabel } from '../tokenDisplayLabel';
import { isUserAddedAssetToken } from './manageableTokens';

const BALANCE_DIGITS = 9;

/**
 * The token is optional because an asset can be drawn without its token row; id and network then
 * still come from the asset.
 */
interface ManageableTokenRowProps {
  asset: AssetTokenRow;
  token?: TokenRow;
  balance?: string | null;
  onDelete: (asset: AssetTokenRow) => void;
}

export function ManageableTokenRow({ asset, token, balance, onDelete }: ManageableTokenRowProps) {
  const t = useT();
  // Without a token the symbol falls back to an empty text, so the row is still drawn. The delete
  // button repeats this label as its hint, which tells apart buttons that otherwise all read the
  // same.
  const label = tokenDisplayLabel(token, t('marudoAsset.tokenName'), token?.symbol ?? '');
  return (
    <ListItem
      testID={`manage-token-${asset.token_id}`}
      separator
      leading={<TokenIcon network={asset.network} address={token?.address} size={44} />}
      title={
        <Text numberOfLines={1} className="font-medium">
          {label}
        </Text>
      }
      subtitle={token?.name}
      trailing={
        <Box className="flex-row items-center gap-[4px]">
          <Numeric
            numberOfLines={1}
            className="max-w-[130px] text-right text-sm"
            text={formatNumber(balance || '0.00', BALANCE_DIGITS)}
          />
          {isUserAddedAssetToken(asset) ? (
            <Pressable
              accessibilityLabel={t('token.deleteToken')}
              accessibilityHint={label}
              onPress={() => onDelete(asset)}
              className="-mr-[12px] h-[44px] w-[44px] items-center justify-center rounded-full active:opacity-70"
            >
              <Icon as={CircleMinus} size="lg" className="text-error-500" />
            </Pressable>
          ) : null}
        </Box>
      }
    />
  );
}
