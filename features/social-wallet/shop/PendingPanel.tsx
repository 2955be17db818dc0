import { router } from 'expo-router';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { ShopAction } from './ShopAction';
import { describePending } from './shopNames';
import { SHOP_SECTIONS } from './shopSections';
import { shopStyles, shopTexts } from './shopStyles';
import type { SocialShopState } from './socialShopState';

/** The ways out of an operation that nobody knows the outcome of. */
export interface PendingActions {
  readonly query: () => void;
  readonly retry: () => void;
  readonly discard: () => void;
}

interface PendingPanelProps {
  state: SocialShopState;
  /** Missing where another section settles it. */
  actions?: PendingActions;
}

export function PendingPanel({ state, actions }: PendingPanelProps) {
  const t = useT();
  const { pending, canDiscard, busy } = state;
  if (!pending) return null;
  return (
    <View style={shopStyles.panel}>
      <Text style={shopTexts.heading}>{t('socialShop.pendingTitle')}</Text>
      <Text bold style={shopTexts.text}>
        {describePending(pending, t)}
      </Text>
      <Text style={shopTexts.subtitle}>{t('socialShop.pendingHint')}</Text>
      {actions ? (
        <>
          <ShopAction text={t('socialShop.queryOrder')} loading={busy} onPress={actions.query} />
          <ShopAction
            secondary
            text={t('socialShop.retryOriginal')}
            disabled={busy}
            onPress={actions.retry}
          />
          {canDiscard ? (
            <ShopAction
              secondary
              text={t('socialShop.discardPending')}
              disabled={busy}
              onPress={actions.discard}
            />
          ) : null}
        </>
      ) : (
        <ShopAction
          text={t('socialShop.openInvitation')}
          onPress={() => router.push(SHOP_SECTIONS.invitation.href)}
        />
      )}
    </View>
  );
}
