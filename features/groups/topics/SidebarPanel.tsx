/*
 * Lays out the whole sidebar: a title with a close button, the way to the topics page, details of
 * the selected topic, the general chat and, below them, the scrolling list. The data comes from
 * the sidebar object, and choices go out through onSelect and onClose. Pictures for the listed
 * topics are fetched ahead whenever the items change.
 */
import '@/ui/i18n/messages/groupTopicLists';
import { router } from 'expo-router';
import Archive from 'lucide-react-native/icons/archive';
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import SlidersHorizontal from 'lucide-react-native/icons/sliders-horizontal';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { GENERAL_TOPIC } from '@/im/model/groups/groupTopics';
import { scheduleIdleWork } from '@/platform/idle/scheduleIdleWork';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { GroupTopicDetailsButton } from './GroupTopicDetailsButton';
import { GroupTopicSidebarRow } from './GroupTopicSidebarRow';
import { prefetchTopicPictures } from './prefetchTopicPictures';
import { SidebarList, type SidebarListProps } from './SidebarList';

/**
 * Takes in the list's props, so that the panel can pass its own on to SidebarList as they are.
 */
interface SidebarPanelProps extends SidebarListProps {
  topInset: number;
  onClose: () => void;
}

export function SidebarPanel(props: SidebarPanelProps) {
  const { sidebar, groupId, selectedId, onClose, onSelect } = props;
  const { page, canManage, selected, general, pinnedIds } = sidebar;
  const t = useT();
  const { pageBg, sheetBorder } = useBrandTokens();
  const { secondary } = useTextTokens();
  const items = page?.items;
  // What the prefetch returns is handed to React as the effect's cleanup. The empty list is made
  // inside the effect, because a new array among the dependencies would run it again on each
  // render while there is no page.
  useEffect(() => prefetchTopicPictures(items ?? []), [items]);
  // The right to manage changes only the wording and the icon; both cases lead to the same page.
  // The button is disabled and dimmed until the list is read.
  const directory = t(canManage ? 'groupTopics.manage' : 'groupTopics.directory');
  return (
    <View style={[styles.panel, { paddingTop: props.topInset, backgroundColor: pageBg }]}>
      <View style={styles.heading}>
        <Text accessibilityRole="header" numberOfLines={1} size="lg" className="flex-1 font-bold">
          {t('groupTopics.title')}
        </Text>
        <Pressable
          accessibilityLabel={t('groupTopics.collapseChannels')}
          className="h-[44px] w-[44px] items-center justify-center active:opacity-70"
          onPress={onClose}
        >
          <Icon as={ChevronLeft} size={20} />
        </Pressable>
      </View>
      <Pressable
        accessibilityLabel={directory}
        disabled={!page}
        className="min-h-[44px] flex-row items-center gap-[8px] px-[12px] active:opacity-70"
        style={{ opacity: page ? 1 : 0.5 }}
        onPress={() => {
          // Pushes first and closes when idle. In the other order the chat would be seen for a
          // moment before the new page covers it.
          router.push({ pathname: '/im/groups/[groupId]/topics', params: { groupId } });
          // Not before the next page lies over it.
          scheduleIdleWork(onClose);
        }}
      >
        <Icon as={canManage ? SlidersHorizontal : Archive} size={16} color={secondary} />
        <Text size="sm" style={{ color: secondary }}>
          {directory}
        </Text>
      </Pressable>
      {selected?.canRead ? <GroupTopicDetailsButton topic={selected} /> : null}
      <View style={[styles.general, { borderBottomColor: sheetBorder }]}>
        <GroupTopicSidebarRow
          id={GENERAL_TOPIC}
          title={t('groupTopics.general')}
          topic={general}
          nested={false}
          selected={selectedId === GENERAL_TOPIC}
          pinned={pinnedIds.has(GENERAL_TOPIC)}
          onSelect={onSelect}
        />
      </View>
      <SidebarList {...props} />
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { flex: 1 },
  heading: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: 12,
  },
  general: { borderBottomWidth: StyleSheet.hairlineWidth },
});
