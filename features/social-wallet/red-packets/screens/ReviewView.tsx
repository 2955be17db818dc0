/*
 * Renders a drafted red packet as labelled rows, with one button that submits it and one that goes
 * back. The rows come from `review`, while both buttons work through the controller. `submit` gets
 * no arguments, so the controller has to hold the draft itself; nothing is handed over from the
 * rows. Going back sets the review to null and sends nothing.
 */
import { View } from 'react-native';
import type { RedPacketDraftInput } from '@/im/model/money/redPacketRecords';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { ShopRow } from '../../shop/ShopRow';
import type { ImRedPacketsController } from '../imRedPacketsController';
import { RedPacketAction, RedPacketButton } from './RedPacketButton';
import { packetStyles, packetTexts } from './redPacketLook';

interface ReviewViewProps {
  controller: ImRedPacketsController;
  recipient: string;
  review: RedPacketDraftInput;
}

/** What is about to be sent, for its sender to check. */
export function ReviewView({ controller, recipient, review }: ReviewViewProps) {
  // `busy` also blocks the way back, so the review can't be dropped from here while the sending is
  // under way.
  const { busy, canCreate, submit, setReview } = controller;
  // A private conversation gets no rows for count and mode, and an empty blessing gets none
  // either. Any mode but 'equal' reads as random and any policy but 'open' as password, so a
  // further value needs its own case.
  const { conversationType, asset, amount, count, mode, blessing, claimPolicy } = review;
  const t = useT();
  return (
    <>
      <View style={packetStyles.card}>
        <ShopRow label={t('social.redPacketRecipient')} value={recipient} />
        <ShopRow label={t('social.redPacketAmount')} value={`${amount} ${asset}`} />
        {conversationType === 'private' ? null : (
          <>
            <ShopRow label={t('social.redPacketCount')} value={String(count)} />
            <ShopRow
              label={t('social.redPacketMode')}
              value={t(mode === 'equal' ? 'social.redPacketEqual' : 'social.redPacketRandom')}
            />
          </>
        )}
        {blessing ? <ShopRow label={t('social.redPacketBlessing')} value={blessing} /> : null}
        <ShopRow
          label={t('social.redPacketPolicy')}
          value={t(
            claimPolicy === 'open'
              ? 'social.redPacketPolicyOpen'
              : 'social.redPacketPolicyPassword',
          )}
        />
      </View>
      <Text style={packetTexts.small}>{t('social.redPacketReturnHint')}</Text>
      <RedPacketAction
        text={t('social.redPacketSubmit')}
        loading={busy}
        disabled={!canCreate}
        onPress={() => void submit()}
      />
      <RedPacketButton
        variant="ghost"
        text={t('common.back')}
        disabled={busy}
        onPress={() => setReview(null)}
      />
    </>
  );
}
