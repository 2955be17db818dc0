/*
 * Draws the part above the topic list: the group's name, the search switch, the channel count and
 * the buttons for reloading and ordering. State and actions come from the directory object, and
 * nothing is kept here. Searching and ordering shut each other out, because each disables the
 * button that would start the other, and saving locks the search, cancel and order buttons.
 */
import Check from 'lucide-react-native/icons/check';
import List from 'lucide-react-native/icons/list';
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import Users from 'lucide-react-native/icons/users';
import X from 'lucide-react-native/icons/x';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { recordText } from '../../../messaging-kit/recordText';
import type { TopicDirectory } from './useTopicDirectory';

interface DirectoryHeaderProps {
  groupId: string;
  directory: TopicDirectory;
}

/** Stands still over the list: which group it is of, and what can be done with the list. */
export function DirectoryHeader({ groupId, directory }: DirectoryHeaderProps) {
  const t = useT();
  const { secondary } = useTextTokens();
  // Finds the group in the session's state by its id. Where that yields no name to show, the id
  // stands in its place.
  const group = useNativeImSelector(({ groups }) => groups.find(({ id }) => id === groupId));
  // Cancel takes the place of reload while ordering, so no reload can be started from here over an
  // order that isn't saved yet.
  const { searching, setSearching, ordering, saving, reading, listed, canOrder } = directory;
  return (
    <Box className="gap-[10px] px-[16px] pb-[10px]">
      <Box className="flex-row items-center gap-[8px]">
        <Icon as={Users} size={16} color={secondary} />
        <Text size="sm" className="text-fg-secondary">
          {t('groupTopics.currentGroup')}
        </Text>
        <Text size="sm" numberOfLines={1} className="flex-1 text-right font-semibold">
          {recordText(group, 'name') || groupId}
        </Text>
      </Box>
      <AppButton
        variant="outline"
        size="sm"
        text={t(searching ? 'common.close' : 'groupTopicProfile.searchChannels')}
        disabled={ordering || saving}
        onPress={() => setSearching(!searching)}
      />
      <Box className="flex-row items-center gap-[4px]">
        <Box className="flex-1">
          <Text bold accessibilityRole="header">
            {t('groupTopics.channelList')}
          </Text>
          <Text size="xs" className="text-fg-muted">
            {t('groupTopics.channelCount', { count: listed.length })}
          </Text>
        </Box>
        {ordering ? (
          <IconButton
            as={X}
            label={t('common.cancel')}
            disabled={saving}
            onPress={directory.cancelOrder}
          />
        ) : (
          <IconButton
            as={RefreshCw}
            label={t('community.retry')}
            disabled={reading || searching}
            onPress={directory.reload}
          />
        )}
        {canOrder ? <OrderButton directory={directory} /> : null}
      </Box>
    </Box>
  );
}

/**
 * Serves both ends of ordering: the first press begins it, the next one saves. It is locked while
 * the list is being read, so that ordering doesn't begin in the middle of a read.
 */
function OrderButton({ directory }: { directory: TopicDirectory }) {
  const t = useT();
  const { primaryBorder } = useBrandTokens();
  const { secondary } = useTextTokens();
  // The width is fixed at 96, so the neighbouring button doesn't jump as the text changes between
  // adjusting, done and saving. While saving, the icon makes way for the longer state text.
  const { ordering, saving, reading, searching, beginOrder, saveOrder } = directory;
  const color = ordering ? primaryBorder : secondary;
  // This is the visible text. The accessibility label uses a separate message for the adjust
  // state, since a screen reader isn't short of room.
  const text = t(ordering ? 'channelOrder.done' : 'channelOrder.adjustShort');
  return (
    <Pressable
      accessibilityLabel={t(ordering ? 'channelOrder.done' : 'channelOrder.adjust')}
      disabled={saving || reading || searching}
      className={cn(
        'min-h-[40px] w-[96px] flex-row items-center justify-center gap-[4px] rounded-[12px] px-[4px] active:opacity-65',
        ordering && 'bg-brand-primary-border/10',
        saving && 'opacity-65',
      )}
      onPress={ordering ? saveOrder : beginOrder}
    >
      {saving ? null : <Icon as={ordering ? Check : List} size={16} color={color} />}
      <Text size="sm" bold={ordering} numberOfLines={1} style={{ color }}>
        {saving ? t('channelOrder.saving') : text}
      </Text>
    </Pressable>
  );
}

interface IconButtonProps {
  as: IconGlyph;
  /**
   * Read out by screen readers, as the button itself shows nothing but an icon.
   */
  label: string;
  disabled: boolean;
  onPress: () => void;
}

/**
 * The 18-point icon sits in a 44-point square, which gives the finger a larger target than the
 * drawing.
 */
function IconButton({ as, label, disabled, onPress }: IconButtonProps) {
  return (
    <Pressable
      accessibilityLabel={label}
      disabled={disabled}
      className="h-[44px] w-[44px] items-center justify-center active:opacity-65 disabled:opacity-40"
      onPress={onPress}
    >
      <Icon as={as} size={18} />
    </Pressable>
  );
}
