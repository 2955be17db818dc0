/*
 * Draws a centred card that announces a purchase to a group, with the buyer's avatar and name and
 * the amount. The announcement gives the buyer's id and the amount, while the optional profile
 * gives the name, picture and address.
 */
import '@/ui/i18n/messages/messageCards';
import { View } from 'react-native';
import type { MarudoPurchaseAnnouncement } from '@/im/model/cards/purchaseAnnouncement';
import { personName } from '@/im/model/personName';
import type { ImRecord } from '@/im/requests/answers';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { ImAvatar } from '../../messaging-kit/ImAvatar';
import { recordText } from '../../messaging-kit/recordText';

interface NativeImMarudoPurchaseCardProps {
  announcement: MarudoPurchaseAnnouncement;
  /** Of who bought. */
  profile?: ImRecord;
}

/** Tells a group that somebody has bought of the mining service. */
export function NativeImMarudoPurchaseCard(props: NativeImMarudoPurchaseCardProps) {
  const { announcement, profile } = props;
  // The id comes from the announcement, so the avatar has it even before a profile is there. The
  // amount goes into the translated line as it stands.
  const { buyerUserId, actualOut } = announcement;
  const t = useT();
  const { actionSurface, cancelText } = useBrandTokens();
  const address = recordText(profile, 'address');
  // An empty name falls through to the address as well, which ?? would not do. The picture's
  // address is treated likewise: an empty one becomes undefined.
  const name = personName(profile) || address;
  // The name's column may shrink below its content, so a long name is cut to one line and stays
  // inside the card.
  return (
    <View
      className="w-[270px] max-w-full gap-[8px] self-center rounded-[14px] p-[12px]"
      style={{ backgroundColor: actionSurface }}
    >
      <Text bold style={{ color: cancelText }}>
        {t('social.marudoPurchaseAnnouncement')}
      </Text>
      <View className="flex-row items-center gap-[10px]">
        <ImAvatar
          userId={buyerUserId}
          kind="user"
          uri={recordText(profile, 'portraitUri') || undefined}
          name={name}
          fallbackAddress={address}
          size={38}
        />
        <View className="min-w-0 flex-1">
          <Text bold numberOfLines={1}>
            {name}
          </Text>
          <Text size="sm">{t('social.marudoPurchaseActualOut', { amount: actualOut })}</Text>
        </View>
      </View>
    </View>
  );
}
