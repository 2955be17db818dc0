/*
 * Lets the user fill in a new packet and hands the form to the controller's prepare. The form
 * itself belongs to the parent: fields report partial changes through onChange and show what comes
 * back. Asset, balance, wallet and errors are the controller's, and failed readings get a retry
 * button of their own. The last button depends on the wallet: one without a spending address has
 * to be opened first, otherwise "next" leads on.
 */
import { use } from 'react';
import { View } from 'react-native';
import type { RedPacketKind } from '@/im/model/money/redPacketRecords';
import { limitBlessing } from '@/im/model/money/redPacketRules';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { ShopScrollContext } from '../../shop/RevealedPanel';
import { ShopChoice } from '../../shop/ShopChoice';
import { ShopRow } from '../../shop/ShopRow';
import type { ImRedPacketsController, RedPacketForm } from '../imRedPacketsController';
import { AmountField } from './AmountField';
import { AssetChoice } from './AssetChoice';
import { RedPacketAction, RedPacketButton } from './RedPacketButton';
import { RedPacketField } from './RedPacketField';
import { packetStyles, packetTexts } from './redPacketLook';

interface CreateViewProps {
  controller: ImRedPacketsController;
  recipient: string;
  /**
   * Only "private" hides count and mode; when undefined, both are shown as for a group.
   */
  kind?: RedPacketKind;
  form: RedPacketForm;
  /**
   * Gets just the fields that change. Going back to the open policy also empties the password, so
   * none stays behind in a field that is no longer shown.
   */
  onChange: (change: Partial<RedPacketForm>) => void;
}

/** The form of a new packet. */
export function CreateView({ controller, recipient, kind, form, onChange }: CreateViewProps) {
  // A balance of null is shown as a dash, not as zero. walletFailed matters only while there is no
  // wallet: an earlier reading stays in use after a failed one. A pending request disables "next",
  // since reviewPacket would refuse the form anyway.
  const { asset, balance, wallet, walletFailed, configError, pending, busy } = controller;
  const { canCreate, prepare } = controller;
  const t = useT();
  // Comes from the panel around the form, which does the scrolling; the button at the bottom uses
  // it to get back to the top.
  const scrollTo = use(ShopScrollContext);
  return (
    <>
      {configError ? (
        <View style={packetStyles.card}>
          <Text accessibilityRole="alert" style={packetTexts.text}>
            {t(configError)}
          </Text>
          <RedPacketButton
            variant="outline"
            text={t('common.retry')}
            disabled={busy}
            onPress={() => void controller.refreshConfig()}
          />
        </View>
      ) : null}
      <View style={packetStyles.card}>
        {recipient ? <ShopRow label={t('social.redPacketRecipient')} value={recipient} /> : null}
        <AssetChoice controller={controller} />
        <ShopRow
          label={t('social.redPacketAvailableBalance')}
          value={balance === null ? '——' : `${balance} ${asset}`}
        />
        {walletFailed && !wallet ? (
          <>
            <Text accessibilityRole="alert" style={packetTexts.text}>
              {t('social.redPacketWalletUnavailable')}
            </Text>
            <RedPacketButton
              variant="outline"
              text={t('common.retry')}
              loading={busy}
              onPress={() => void controller.refreshBalance()}
            />
          </>
        ) : null}
      </View>
      <AmountField asset={asset} value={form.amount} onChange={(amount) => onChange({ amount })} />
      {kind === 'private' ? null : (
        <>
          <RedPacketField
            isNumeric
            label={t('social.redPacketCount')}
            value={String(form.count)}
            onChange={(count) => onChange({ count })}
          />
          <ShopChoice
            label={t('social.redPacketMode')}
            options={[
              { value: 'equal', text: t('social.redPacketEqual') },
              { value: 'random', text: t('social.redPacketRandom') },
            ]}
            selected={form.mode}
            onSelect={(mode) => onChange({ mode: mode === 'random' ? 'random' : 'equal' })}
          />
        </>
      )}
      <RedPacketField
        isQuiet
        label={t('social.redPacketBlessing')}
        value={form.blessing}
        onChange={(blessing) => onChange({ blessing: limitBlessing(blessing) })}
      />
      <View style={{ gap: 8 }}>
        <Text style={packetTexts.quiet}>{t('social.redPacketPolicy')}</Text>
        <ShopChoice
          label={t('social.redPacketPolicy')}
          options={[
            { value: 'open', text: t('social.redPacketPolicyOpen') },
            { value: 'password', text: t('social.redPacketPolicyPassword') },
          ]}
          selected={form.policy}
          onSelect={(policy) =>
            onChange(policy === 'password' ? { policy } : { policy: 'open', password: '' })
          }
        />
      </View>
      {form.policy === 'password' ? (
        <RedPacketField
          isSecret
          label={t('social.redPacketEnterPassword')}
          value={form.password}
          onChange={(password) => onChange({ password })}
        />
      ) : null}
      <Text style={packetTexts.small}>{t('social.redPacketReturnHint')}</Text>
      {wallet && !wallet.spendAddress ? (
        <RedPacketAction
          text={t('social.redPacketWalletOpen')}
          loading={busy}
          onPress={() => void controller.showWallet()}
        />
      ) : (
        <RedPacketAction
          text={t('common.next')}
          loading={busy}
          disabled={!canCreate || !wallet || pending !== null}
          onPress={() => {
            // The form goes over as typed, with the count still as text; reviewPacket makes a
            // number of it, or 1 in a private chat.
            prepare(form);
            // What is wrong stands there, maybe for the second time.
            scrollTo(0);
          }}
        />
      )}
    </>
  );
}
