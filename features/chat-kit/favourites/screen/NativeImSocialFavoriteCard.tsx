/*
 * Draws a saved post with a title, its text if it has one, its media and the rows for sending it
 * on. It is given plain values instead of a record, so the owner chooses the title, and it offers
 * neither folders nor deletion.
 */
import Bookmark from 'lucide-react-native/icons/bookmark';
import type { ComponentProps } from 'react';
import { View } from 'react-native';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { FavoriteCard } from './FavoriteCard';
import { FavoriteMedia } from './FavoriteMedia';
import { NativeImSocialFriendSendRows } from './NativeImSocialFriendSendRows';

interface NativeImSocialFavoriteCardProps
  extends ComponentProps<typeof NativeImSocialFriendSendRows> {
  title: string;
  content: string;
  mediaUrls: readonly string[];
}

/** A post that was saved in the feed. */
export function NativeImSocialFavoriteCard(props: NativeImSocialFavoriteCardProps) {
  // The rest goes to the send rows untouched, so their props can change without changes here.
  const { title, content, mediaUrls, ...sending } = props;
  return (
    <FavoriteCard>
      <View className="flex-row items-center gap-[8px]">
        <Icon as={Bookmark} size={16} className="text-brand-accent" />
        <Text className="font-bold">{title}</Text>
      </View>
      {content ? <Text style={{ fontSize: 14, lineHeight: 21 }}>{content}</Text> : null}
      <FavoriteMedia urls={mediaUrls} />
      <NativeImSocialFriendSendRows {...sending} />
    </FavoriteCard>
  );
}
