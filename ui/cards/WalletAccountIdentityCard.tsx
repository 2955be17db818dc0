/*
 * Shows which account signs: a caption, the avatar, the account's name and its address, with a
 * button to copy it. One size table drives both the normal and the compact form. The font scale
 * affects two things: how many lines the name may take and how the address is formatted.
 */
import '@/ui/i18n/messages/rows';
import '@/ui/i18n/messages/walletSession';
import Copy from 'lucide-react-native/icons/copy';
import type { StyleProp, ViewStyle } from 'react-native';
import { formatAddressForFontScale } from '../format/formatAddress';
import { useT } from '../i18n/t';
import { BloAvatar } from '../icons/BloAvatar';
import { useFontScale } from '../text/fontContexts';
import { Text } from '../text/Text';
import { copyText } from '../toast/copyText';
import { Box } from '../toolkit/Box';
import { cn } from '../toolkit/cn';
import { Icon } from '../toolkit/Icon';
import { Pressable } from '../toolkit/Pressable';
import { Card } from './Card';
import { describeWalletAccount, type WalletAccountIdentity } from './describeWalletAccount';

/**
 * Both sizes must have the same keys, since the card reads them through one lookup. The avatar is
 * a number because it is passed on as a size, while the rest are class strings.
 */
const SIZES = {
  normal: {
    card: 'px-[14px] py-[12px] gap-[8px]',
    caption: 'text-[11px] leading-[15px]',
    row: 'gap-[12px]',
    avatar: 40,
    name: 'text-[14px] leading-[19px]',
    address: 'text-[12px] leading-[16px]',
  },
  compact: {
    card: 'px-[12px] py-[10px] gap-[6px]',
    caption: 'text-[10px] leading-[13px]',
    row: 'gap-[10px]',
    avatar: 34,
    name: 'text-[13px] leading-[17px]',
    address: 'text-[11px] leading-[14px]',
  },
} as const;

interface WalletAccountIdentityCardProps {
  identity: WalletAccountIdentity;
  compact?: boolean;
  className?: string;
  /**
   * Card puts its own radius and zero border after this style, so a caller cannot change either of
   * them here.
   */
  style?: StyleProp<ViewStyle>;
}

/** Names the account that is about to sign. */
export function WalletAccountIdentityCard(props: WalletAccountIdentityCardProps) {
  const { identity, compact = false } = props;
  const t = useT();
  // At a scale of 1 or less the name has one line; above that, say at 1.3, it may take two. The
  // address stays on one line and is formatted for the scale instead, but the copy button hands
  // over identity.address as it is.
  const fontScale = useFontScale();
  const sizes = SIZES[compact ? 'compact' : 'normal'];
  return (
    <Card
      className={cn('w-full bg-brand-page-bg', sizes.card, props.className)}
      style={props.style}
    >
      <Text className={cn('font-bold text-fg-secondary', sizes.caption)}>
        {t('wallet.currentSigningAccount')}
      </Text>
      <Box className={cn('flex-row items-center', sizes.row)}>
        <BloAvatar address={identity.address} size={sizes.avatar} style={{ borderRadius: 10 }} />
        <Box className="min-w-0 flex-1 gap-[2px]">
          <Text
            // Large text must not hide which account it is.
            numberOfLines={fontScale > 1 ? 2 : 1}
            className={cn('font-bold text-fg-primary', sizes.name)}
          >
            {describeWalletAccount(identity, t)}
          </Text>
          <Box className="flex-row items-center gap-[4px]">
            <Text
              numberOfLines={1}
              className={cn('shrink font-mono font-medium text-fg-secondary', sizes.address)}
            >
              {formatAddressForFontScale(identity.address, fontScale)}
            </Text>
            <Pressable
              accessibilityLabel={`${t('common.copy')} ${t('wallet.accountAddress')}`}
              hitSlop={8}
              onPress={() => void copyText(identity.address, 'common.addressCopied')}
              className="h-[24px] w-[24px] items-center justify-center active:opacity-70"
            >
              <Icon as={Copy} size={14} className="text-fg-secondary" />
            </Pressable>
          </Box>
        </Box>
      </Box>
    </Card>
  );
}
