import { Keyboard, View } from 'react-native';
import { isInvitationSuffix } from '@/im/model/money/shopRules';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Input, InputField } from '@/ui/toolkit/Input';
import { socialShopTheme } from '../../messaging-kit/socialShopTheme';
import type { InvitationShop, InvitationShopState } from './InvitationShop';
import { ShopAction } from './ShopAction';
import { ShopChoice } from './ShopChoice';
import { shopStyles, shopTexts } from './shopStyles';
import type { SocialShopState } from './socialShopState';

export interface InvitationPanelProps {
  invitations: InvitationShop;
  offer: InvitationShopState;
  state: SocialShopState;
}

const PRESETS = ['1718', '011718', '88', '888'].map((value) => ({ value, text: value }));
const MAX_DIGITS = 6;

/** Asks what the new code is to end in. */
export function InvitationSuffixPanel({ invitations, offer, state }: InvitationPanelProps) {
  const t = useT();
  const { suffix, remainingRefreshes: count } = offer;
  const { cream, ink } = socialShopTheme;
  const isOff = state.busy || state.pending !== undefined || !isInvitationSuffix(suffix);
  return (
    <View style={shopStyles.panel}>
      <Text style={shopTexts.heading}>{t('socialShop.suffix')}</Text>
      <Input style={{ backgroundColor: cream }}>
        <InputField
          accessibilityLabel={t('socialShop.suffix')}
          inputMode="numeric"
          maxLength={MAX_DIGITS}
          value={suffix}
          style={{ fontSize: 20, color: ink }}
          onChangeText={invitations.setSuffix}
        />
      </Input>
      <Text style={shopTexts.subtitle}>{t('socialShop.suffixHint')}</Text>
      <ShopChoice
        label={t('socialShop.suffix')}
        options={PRESETS}
        selected={suffix}
        onSelect={invitations.setSuffix}
      />
      <ShopAction
        text={t('socialShop.findCodes')}
        disabled={isOff}
        onPress={() => {
          // It would cover what is found.
          Keyboard.dismiss();
          invitations.query(false);
        }}
      />
      {count === undefined ? null : (
        <Text style={shopTexts.subtitle}>{t('socialShop.remaining', { count })}</Text>
      )}
      <Text style={shopTexts.subtitle}>{t('socialShop.quotaHint')}</Text>
    </View>
  );
}
