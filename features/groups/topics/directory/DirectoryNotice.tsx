/*
 * Shows the directory's current notice as a bar with a retry and a close button, or nothing when
 * there is none. The text and both actions come from the directory object, which also decides when
 * the notice ends.
 */
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import X from 'lucide-react-native/icons/x';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { TopicDirectory } from './useTopicDirectory';

/** Floats over the list: what went wrong last, until somebody closes it. */
export function DirectoryNotice({ directory }: { directory: TopicDirectory }) {
  const t = useT();
  // The notice is a message key, not finished text. An order conflict puts its own message in its
  // place, but still needs a notice to be set, since the check below comes first. Saving locks
  // retry, while closing stays possible.
  const { notice, isOrderConflict, saving, retry, dismissNotice } = directory;
  if (!notice) return null;
  return (
    <Box
      accessibilityLiveRegion="polite"
      className="flex-row items-center rounded-[12px] border border-brand-safety-card-border bg-brand-cancel-surface pl-[14px]"
    >
      <Text size="sm" className="flex-1 py-[10px]">
        {t(isOrderConflict ? 'channelOrder.draftChanged' : notice)}
      </Text>
      <Pressable
        accessibilityLabel={t('community.retry')}
        disabled={saving}
        className="h-[44px] w-[40px] items-center justify-center active:opacity-65 disabled:opacity-40"
        onPress={retry}
      >
        <Icon as={RefreshCw} size={16} />
      </Pressable>
      <Pressable
        accessibilityLabel={t('common.close')}
        className="h-[44px] w-[40px] items-center justify-center active:opacity-65"
        onPress={dismissNotice}
      >
        <Icon as={X} size={16} />
      </Pressable>
    </Box>
  );
}
