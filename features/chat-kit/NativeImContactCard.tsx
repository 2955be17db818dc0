/*
 * Draws a contact card, with avatar, name and user id above a labelled footer; it handles no press
 * itself, so that is left to whatever holds it.
 */
import '@/ui/i18n/messages/messageCards';
import { View } from 'react-native';
import type { ContactCard } from '@/im/model/cards/contactCard';
import { mayLoadUnasked } from '@/im/transport/media/mayLoadUnasked';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { ImAvatar } from '../messaging-kit/ImAvatar';
import { CardFooter } from './row/CardFooter';

interface NativeImContactCardProps {
  card: ContactCard;
  /** As wide as what it stands in. */
  wide?: boolean;
}

export function NativeImContactCard({ card, wide = false }: NativeImContactCardProps) {
  // The portrait's address is passed on only if `mayLoadUnasked` agrees to it, since drawing the
  // avatar would fetch it without the user having asked. Otherwise `ImAvatar` has just the name to
  // go by.
  const { uid, name, portraitUri } = card;
  const t = useT();
  return (
    <View className={wide ? 'w-full' : 'w-[208px] max-w-full'}>
      <View className="flex-row items-center gap-[10px] pb-[8px]">
        <ImAvatar
          kind="user"
          name={name}
          uri={portraitUri && mayLoadUnasked(portraitUri) ? portraitUri : undefined}
          size={44}
        />
        <View className="min-w-0 flex-1">
          <Text bold numberOfLines={1}>
            {name}
          </Text>
          <Text size="sm" numberOfLines={1} className="text-fg-secondary">
            {uid}
          </Text>
        </View>
      </View>
      <CardFooter text={t('social.contactCardLabel')} />
    </View>
  );
}
