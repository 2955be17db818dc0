/*
 * Lists three rows about the user, with dividers between them, from a profile that the parent
 * hands over. Copying is left to two child components, each with its own mark, so a check mark on
 * one doesn't touch the other.
 */
import '@/ui/i18n/messages/messageCards';
import '@/ui/i18n/messages/ownProfile';
import '@/ui/i18n/messages/personalValues';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { CopyAddressButton } from './CopyAddressButton';
import { NativeImCopyUid } from './NativeImCopyUid';
import { RowDivider } from './RowDivider';
import type { OwnProfile } from './useOwnProfile';

/** What identifies the user: the public id, the wallet address and the role. */
export function OwnDetails({ profile }: { profile: OwnProfile }) {
  const t = useT();
  const { accentHighlight } = useBrandTokens();
  const { secondary } = useTextTokens();
  // An empty address shows as a dash, but the copy button gets the address itself, so it is
  // disabled and the dash can't be copied. An empty publicUid leaves its row blank at the minimum
  // height of 44. The shield is drawn for either role; only its colour and the text depend on
  // isAdmin.
  const { publicUid, address, isAdmin } = profile;
  return (
    <>
      <View className="min-h-[44px] justify-center px-[14px]">
        <NativeImCopyUid uid={publicUid} label={t('imProfile.uidInvitationCode')} />
      </View>
      <RowDivider />
      <View className="min-h-[56px] flex-row items-center gap-[8px] pl-[14px]">
        <View className="min-w-0 flex-1 gap-[2px] py-[8px]">
          <Text size="sm" className="text-fg-secondary">
            {t('imProfile.walletAddress')}
          </Text>
          <Text numberOfLines={2} className="font-mono font-medium text-fg-primary" style={ADDRESS}>
            {address || '—'}
          </Text>
        </View>
        <CopyAddressButton address={address} />
      </View>
      <RowDivider />
      <View className="min-h-[44px] flex-row items-center gap-[8px] px-[14px]">
        <Text size="sm" className="min-w-0 flex-1 text-fg-secondary">
          {t('imProfile.role')}
        </Text>
        <Text size="sm" className="shrink text-fg-primary">
          {t(isAdmin ? 'imProfile.platformAdmin' : 'imProfile.communityMember')}
        </Text>
        <Icon as={ShieldCheck} size={15} color={isAdmin ? accentHighlight : secondary} />
      </View>
    </>
  );
}

/**
 * Read at render, after the module has run, so it may stand below the component.
 */
const ADDRESS = { fontSize: 12, lineHeight: 16 };
