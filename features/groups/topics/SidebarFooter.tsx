/*
 * Draws the lines below the list of topics: the first load, a failed load, a failed request for
 * more, and the button for more. Each is decided on its own from the sidebar's two sources, the
 * resource for the list itself and more for further pages. Lines with an action become buttons.
 */
import '@/ui/i18n/messages/groupTopicLists';
import '@/ui/i18n/messages/communityErrors';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { TopicSidebar } from './useTopicSidebar';

interface SidebarFooterProps {
  sidebar: TopicSidebar;
  canLoadMore: boolean;
}

/** What is on its way, what went wrong, and what else there is. */
export function SidebarFooter({ sidebar, canLoadMore }: SidebarFooterProps) {
  const { page, resource, more, loadMore } = sidebar;
  const t = useT();
  const { errorAccent } = useBrandTokens();
  // The error from loading more is cleared first. SidebarList offers no further pages while it
  // stands, so leaving it would keep paging blocked after the list was read anew.
  const reload = () => {
    more.setError(null);
    void resource.refresh();
  };
  // After a conflict, retrying reads the whole list again; after other errors it just asks for
  // more once again.
  return (
    <>
      {!page && resource.busy ? <FooterText text={t('groupTopics.loadingChannels')} /> : null}
      {resource.error ? (
        <FooterText text={t('groupTopics.reloadChannels')} onPress={reload} />
      ) : null}
      {more.error ? (
        <FooterText
          text={`${t(more.error)} · ${t('common.retry')}`}
          color={errorAccent}
          onPress={more.error === 'community.conflict' ? reload : () => void loadMore()}
        />
      ) : null}
      {canLoadMore ? (
        <FooterText
          text={t(more.busy ? 'groupTopics.loadingChannels' : 'groupTopics.loadMoreChannels')}
          disabled={more.busy || resource.busy}
          onPress={() => void loadMore()}
        />
      ) : null}
    </>
  );
}

interface FooterTextProps {
  text: string;
  color?: string;
  disabled?: boolean;
  onPress?: () => void;
}

function FooterText({ text, color, disabled = false, onPress }: FooterTextProps) {
  const { secondary } = useTextTokens();
  const label = (
    <Text size="sm" className="text-center" style={{ color: color ?? secondary }}>
      {text}
    </Text>
  );
  // Without an action the text stands bare, so it is not offered as something to press.
  return onPress ? (
    <Pressable
      accessibilityLabel={text}
      disabled={disabled}
      className="min-h-[44px] justify-center px-[12px] active:opacity-70"
      onPress={onPress}
    >
      {label}
    </Pressable>
  ) : (
    label
  );
}
