/*
 * Draws a floating pill that says there are new posts. It is placed absolutely, so it lies over
 * its parent and moves nothing; the parent decides when it is there and what a press does.
 */
import '@/ui/i18n/messages/socialFeed';
import ArrowUp from 'lucide-react-native/icons/arrow-up';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

export function NewPostsPill({ onPress }: { onPress: () => void }) {
  const t = useT();
  return (
    <Pressable
      className="absolute top-[8px] min-h-[44px] flex-row items-center gap-[6px] self-center rounded-full border border-brand-accent bg-brand-page-bg px-[16px] active:opacity-70"
      onPress={onPress}
    >
      <Icon as={ArrowUp} size={16} className="text-brand-accent" />
      <Text size="sm" className="font-semibold text-brand-accent">
        {t('social.contactsUpgradeFeedNewPosts')}
      </Text>
    </Pressable>
  );
}
