/*
 * Shows the one deposit in progress and moves it forward. The record supplies amount, asset and
 * recipient, and the status hook turns controller and record into a message key and a flag for
 * whether the deposit can go on. The quote decides the lower half: with one, the costs and the
 * main confirm button appear; without one, a refresh button and, if the flag allows, a continue
 * button.
 */
import { View } from 'react-native';
import type { SocialWalletDepositRecord } from '@/im/model/money/depositRecord';
import { formatSendAvailableBalance } from '@/ui/format/formatAmount';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { ShopRow } from '../../shop/ShopRow';
import type { ImRedPacketsController } from '../imRedPacketsController';
import { RedPacketAction, RedPacketButton } from './RedPacketButton';
import { packetStyles, packetTexts } from './redPacketLook';
import { useDepositStatus } from './useDepositStatus';

interface DepositInHandProps {
  /**
   * The quote and the actions come from this controller and not from the record. DepositView
   * therefore passes controller.deposit as the record; any other one would be shown beside costs
   * that are not its own.
   */
  controller: ImRedPacketsController;
  deposit: SocialWalletDepositRecord;
}

/** The very transfer that will be signed, and what it costs. */
export function DepositInHand({ controller, deposit }: DepositInHandProps) {
  const { quote, busy, confirmDeposit, refreshDeposit } = controller;
  const { amount, asset, recipient } = deposit;
  // Confirm and continue both call confirmDeposit, but canContinue matters only while there is no
  // quote. The message for textKey is shown in both cases, in a live region, so a change of status
  // is also announced.
  const { textKey, canContinue } = useDepositStatus(controller, deposit);
  const t = useT();
  return (
    <View style={packetStyles.card}>
      <Text selectable style={{ ...packetTexts.amount, fontSize: 26, lineHeight: 34 }}>
        {`${amount} ${asset}`}
      </Text>
      <Text accessibilityLiveRegion="polite" style={packetTexts.text}>
        {t(textKey)}
      </Text>
      <Text style={packetTexts.quiet}>{t('social.redPacketDepositReceiver')}</Text>
      <Text selectable style={packetTexts.text}>
        {recipient}
      </Text>
      {quote ? (
        <>
          <ShopRow label={t('social.redPacketNetwork')} value={quote.networkName} />
          <ShopRow
            label={t('social.redPacketDepositFee')}
            value={`${formatSendAvailableBalance(quote.estimatedFee)} ${quote.nativeSymbol}`}
          />
          <ShopRow
            label={t('social.redPacketDepositBalance')}
            value={`${formatSendAvailableBalance(quote.tokenBalance)} ${asset}`}
          />
          <RedPacketAction
            text={t('social.redPacketDepositConfirm')}
            loading={busy}
            onPress={() => void confirmDeposit()}
          />
        </>
      ) : (
        <>
          {canContinue ? (
            <RedPacketButton
              text={t('social.redPacketDepositContinue')}
              loading={busy}
              onPress={() => void confirmDeposit()}
            />
          ) : null}
          <RedPacketButton
            variant="ghost"
            text={t('social.redPacketRefresh')}
            disabled={busy}
            onPress={() => void refreshDeposit()}
          />
        </>
      )}
    </View>
  );
}
