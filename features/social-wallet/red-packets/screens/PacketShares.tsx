/*
 * Shows the progress of a packet and one row for each claim, with the user's own share labelled
 * apart from the others. It needs the full detail, so PacketView draws it only for packets that
 * are not restricted.
 */
import { View } from 'react-native';
import type { FullRedPacketDetail } from '@/im/model/money/redPacketRecords';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { formatLocalDateTime } from '../../../messaging-kit/localDateTime';
import { packetStyles, packetTexts } from './redPacketLook';

/** Who has taken how much. */
export function PacketShares({ packet }: { packet: FullRedPacketDetail }) {
  // The heading sets the number of claims against count: 3 claims in a packet of 5 give taken 3
  // and count 5. Without a myClaim no row matches, and each gets the member label. Rows are keyed
  // by account, which relies on one claim per account.
  const { claims, myClaim, count, asset } = packet;
  const t = useT();
  return (
    <View style={packetStyles.card}>
      <Text accessibilityRole="header" style={packetTexts.heading}>
        {t('social.redPacketTaken', { taken: claims.length, count })}
      </Text>
      {claims.map(({ socialAccountId, amount, createdAt }) => (
        <View key={socialAccountId} style={packetStyles.row}>
          <View style={packetStyles.fill}>
            <Text style={packetTexts.text}>
              {socialAccountId === myClaim?.socialAccountId
                ? t('social.redPacketOwnShare')
                : t('social.redPacketMember', { id: socialAccountId })}
            </Text>
            <Text style={packetTexts.small}>{formatLocalDateTime(new Date(createdAt))}</Text>
          </View>
          <Text style={packetTexts.amount}>{`${amount} ${asset}`}</Text>
        </View>
      ))}
    </View>
  );
}
