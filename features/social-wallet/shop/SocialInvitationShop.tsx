import { router } from 'expo-router';
import { useEffect } from 'react';
import { View } from 'react-native';
import { isInvitationSuffix } from '@/im/model/money/shopRules';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { InvitationLockPanel } from './InvitationLockPanel';
import { type InvitationPanelProps, InvitationSuffixPanel } from './InvitationSuffixPanel';
import { RevealedPanel } from './RevealedPanel';
import { ShopAction } from './ShopAction';
import { ShopRow } from './ShopRow';
import { SHOP_SECTIONS } from './shopSections';
import { shopStyles, shopTexts } from './shopStyles';

/** Sells the user another invitation code, with an ending of their choice. */
export function SocialInvitationShop({ invitations, offer, state }: InvitationPanelProps) {
  const t = useT();
  const { code, history, completed, lock, acknowledged } = offer;
  const { ready, busy, error } = state;

  // The shop's own loading comes first: it would drop this one.
  useEffect(() => {
    if (ready && !busy && !error && !code) invitations.load();
  }, [invitations, ready, busy, error, code]);

  const recharge = () => {
    invitations.dropLock();
    router.push(SHOP_SECTIONS.recharge.href);
  };
  return (
    <>
      <View>
        <Text style={shopTexts.title}>{t('socialShop.invitationHeading')}</Text>
        <Text style={shopTexts.subtitle}>{t('socialShop.invitationHint')}</Text>
      </View>
      <View style={shopStyles.panel}>
        <ShopRow label={t('socialShop.currentCode')} value={code || '—'} />
      </View>
      {completed ? (
        <RevealedPanel key={completed.orderId}>
          <Text style={shopTexts.heading}>{t('socialShop.codeUpdated')}</Text>
          <Text selectable style={shopTexts.title}>
            {completed.code}
          </Text>
          <ShopRow label={t('socialShop.orderId')} value={completed.orderId} />
          <Text style={shopTexts.subtitle}>{t('socialShop.oldCodeInvalid')}</Text>
        </RevealedPanel>
      ) : null}
      <InvitationSuffixPanel invitations={invitations} offer={offer} state={state} />
      <Candidates invitations={invitations} offer={offer} state={state} />
      {lock ? (
        <InvitationLockPanel
          key={lock.token}
          lock={lock}
          acknowledged={acknowledged}
          invitations={invitations}
          state={state}
          onRecharge={recharge}
        />
      ) : null}
      {history.length > 0 ? (
        <View style={shopStyles.panel}>
          <Text style={shopTexts.heading}>{t('socialShop.codeHistory')}</Text>
          {history.map((receipt) => (
            <ShopRow key={receipt.orderId} label={receipt.code} value={t('socialShop.retired')} />
          ))}
        </View>
      ) : null}
    </>
  );
}

function Candidates({ invitations, offer, state }: InvitationPanelProps) {
  const t = useT();
  const { candidates, remainingRefreshes, suffix } = offer;
  const isOff = state.busy || state.pending !== undefined;
  return (
    <>
      {candidates.map(({ code, points }, index) => (
        <RevealedPanel key={code} isNext={index > 0}>
          <Text selectable bold style={shopTexts.title}>
            {code}
          </Text>
          <ShopRow label={t('socialShop.priceLabel')} value={t('socialShop.price', { points })} />
          <ShopAction
            secondary
            text={t('socialShop.selectCode')}
            disabled={isOff}
            onPress={() => invitations.select(code)}
          />
        </RevealedPanel>
      ))}
      {remainingRefreshes === undefined ? null : (
        <>
          {candidates.length === 0 ? (
            <Text style={shopTexts.subtitle}>{t('socialShop.noMatching', { suffix })}</Text>
          ) : null}
          <ShopAction
            secondary
            text={t('socialShop.refreshCodes')}
            disabled={isOff || remainingRefreshes === 0 || !isInvitationSuffix(suffix)}
            onPress={() => invitations.query(true)}
          />
        </>
      )}
    </>
  );
}
