/*
 * Puts together the deposit page from what the controller holds: the deposit in hand, a form for a
 * new one, and a list of other open deposits. A present quote narrows the page to the deposit
 * being confirmed, as both the form and the list give way to it. Preparing and resuming go through
 * the controller, and the page redraws from the state it passes down.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { SocialWalletDepositRecord } from '@/im/model/money/depositRecord';
import { parseSocialWalletUnits } from '@/im/model/money/socialWalletUnits';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { ShopRow } from '../../shop/ShopRow';
import type { ImRedPacketsController } from '../imRedPacketsController';
import { AmountField } from './AmountField';
import { AssetChoice } from './AssetChoice';
import { DepositInHand } from './DepositInHand';
import { RedPacketAction, RedPacketButton } from './RedPacketButton';
import { packetStyles, packetTexts } from './redPacketLook';
import { useDepositStatus } from './useDepositStatus';

/** Fills the social wallet from the selected account. */
export function DepositView({ controller }: { controller: ImRedPacketsController }) {
  // The form needs a loaded depositConfig and no quote. A deposit in hand that has no quote yet
  // therefore stands above the form, and both are usable.
  const { deposit, quote, deposits, busy, depositConfig } = controller;
  const t = useT();
  // Leaves out the deposit that already has its own card, so that it isn't listed twice. With no
  // deposit in hand, deposit?.id is undefined and every record stays in the list.
  const others = deposits.filter(({ id }) => id !== deposit?.id);
  return (
    <>
      {deposit ? <DepositInHand controller={controller} deposit={deposit} /> : null}
      {quote || !depositConfig ? null : <DepositForm controller={controller} />}
      {others.length > 0 && !quote ? (
        <View style={packetStyles.card}>
          <Text accessibilityRole="header" style={packetTexts.heading}>
            {t('social.redPacketDepositOpen')}
          </Text>
          {others.map((other) => (
            <OpenDeposit key={other.id} controller={controller} deposit={other} />
          ))}
        </View>
      ) : null}
      <RedPacketButton
        variant="ghost"
        text={t('common.back')}
        disabled={busy}
        onPress={() => {
          // Closes the deposit first and then asks for the wallet. The promise of showWallet is
          // not awaited, so the handler returns at once.
          controller.closeDeposit();
          void controller.showWallet();
        }}
      />
    </>
  );
}

interface OpenDepositProps {
  controller: ImRedPacketsController;
  deposit: SocialWalletDepositRecord;
}

function OpenDeposit({ controller, deposit }: OpenDepositProps) {
  // Each row calls the hook for its own record, which is why the row is a component: a hook can't
  // be called inside the map callback of the list.
  const { textKey, canContinue } = useDepositStatus(controller, deposit);
  const t = useT();
  return (
    <View style={packetStyles.row}>
      <View style={packetStyles.fill}>
        <Text style={packetTexts.text}>{`${deposit.amount} ${deposit.asset}`}</Text>
        <Text style={packetTexts.small}>{t(textKey)}</Text>
      </View>
      {canContinue ? (
        <RedPacketButton
          variant="outline"
          text={t('social.redPacketDepositContinue')}
          disabled={controller.busy}
          onPress={() => void controller.resumeDeposit(deposit.id)}
        />
      ) : null}
    </View>
  );
}

function DepositForm({ controller }: { controller: ImRedPacketsController }) {
  const { depositConfig, asset, busy, security, prepareDeposit } = controller;
  const t = useT();
  // The amount stays the text as typed and is handed to prepareDeposit in that form. The parser is
  // used here only to decide whether the button is on.
  const [amount, setAmount] = useState('');
  // Counts as allowed only on an explicit true. While the security overview or the deposit_create
  // entry is missing, the comparison gives false and the button stays off.
  const mayDeposit = security.overview?.permissions.deposit_create?.allowed === true;
  // This return must stay below the hooks, since React needs the same hooks in the same order on
  // each render. It also covers a missing config, so the code below can read network and usdcKind
  // without a check.
  if (!depositConfig?.depositsEnabled) {
    return <Text style={packetTexts.quiet}>{t('social.redPacketDepositClosed')}</Text>;
  }
  return (
    <>
      <View style={packetStyles.card}>
        <AssetChoice controller={controller} />
        <ShopRow label={t('social.redPacketNetwork')} value={depositConfig.network} />
        {asset === 'USDC' ? <Text style={packetTexts.small}>{depositConfig.usdcKind}</Text> : null}
      </View>
      <AmountField asset={asset} value={amount} onChange={setAmount} />
      <Text style={packetTexts.small}>{t('social.redPacketDepositHint')}</Text>
      <RedPacketAction
        text={t('social.redPacketDepositPrepare')}
        loading={busy}
        disabled={!mayDeposit || !parseSocialWalletUnits(amount, asset)}
        onPress={() => void prepareDeposit(amount)}
      />
    </>
  );
}
