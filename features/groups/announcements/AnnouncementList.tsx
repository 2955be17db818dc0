/*
 * Lists a group's published announcements and drafts and opens the editor for those who manage
 * them. The data and the saving come from the view that is passed in; the only state kept here is
 * which item is being edited. The actions hook supplies the buttons of each card and the
 * confirmation dialog, and reports back when an item should be edited.
 */
import { router } from 'expo-router';
import { type ReactNode, useState } from 'react';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import type { ImGroupAnnouncement } from '@/im/model/groups/announcements';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { ImInlineNotice } from '../../messaging-kit/ImInlineNotice';
import { ImScreenState } from '../../messaging-kit/ImScreenState';
import { AnnouncementCard } from './AnnouncementCard';
import { LegacyCard } from './LegacyCard';
import { NativeImAnnouncementEditor } from './NativeImAnnouncementEditor';
import { useAnnouncementActions } from './useAnnouncementActions';
import type { GroupAnnouncementsView } from './useNativeImGroupAnnouncements';

interface AnnouncementListProps {
  groupId: string;
  view: GroupAnnouncementsView;
}

/** All announcements that the user may see, with what whoever runs the group can do. */
export function AnnouncementList({ groupId, view }: AnnouncementListProps) {
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  // Three cases in one value: null means the editor is closed, an empty object means a new
  // announcement, and an object with an item means changing that one.
  const [editing, setEditing] = useState<{ readonly item?: ImGroupAnnouncement } | null>(null);
  // The hook doesn't open the editor itself. It hands the item to this callback, which sets the
  // state above.
  const actions = useAnnouncementActions(view, (item) => setEditing({ item }));
  const { holder, canManage, published, drafts, hasItems, legacy, busy, error, loading } = view;

  // Sets the order on the page, published before drafts. An empty section is left out along with
  // its heading.
  const sections = [
    { title: 'social.groupAnnouncementPublished', items: published },
    { title: 'social.groupAnnouncementDrafts', items: drafts },
  ] as const;

  // The loading state replaces the list only while there are no items, so a reload keeps the cards
  // on screen. Managers see the legacy text whenever there is one, other users only while there
  // are no items. Each card's index and total count within its own section: with two published and
  // three drafts, the first draft is 0 of 3.
  return (
    <>
      {error ? <ImInlineNotice message={error} onRetry={() => void holder.reload()} /> : null}
      {loading && !hasItems ? (
        <ImScreenState loading message={t('social.groupDetailsLoading')} />
      ) : (
        <ScrollView
          contentContainerClassName="gap-[12px] px-[16px]"
          contentContainerStyle={{ paddingBottom: getFloatingTabBarContentInset(bottom) }}
        >
          {canManage ? (
            <AppButton
              text={t('social.groupPublishAnnouncement')}
              disabled={busy}
              onPress={() => setEditing({})}
            />
          ) : null}
          {legacy && (canManage || !hasItems) ? (
            <LegacyCard text={legacy} actions={actions.ofLegacy} />
          ) : null}
          {sections.map(({ title, items }) =>
            items.length === 0 ? null : (
              <Section key={title} title={t(title)}>
                {items.map((item, index) => (
                  <AnnouncementCard
                    key={item.id}
                    item={item}
                    now={view.now}
                    actions={actions.ofItem(item, index, items.length)}
                    onOpen={() => openAnnouncement(groupId, item)}
                  />
                ))}
              </Section>
            ),
          )}
          {!hasItems && !legacy && !loading ? (
            <ImScreenState message={t('social.groupAnnouncementEmpty')} />
          ) : null}
        </ScrollView>
      )}
      {editing ? (
        <NativeImAnnouncementEditor
          item={editing.item}
          busy={busy}
          error={error}
          onClose={() => setEditing(null)}
          onSave={(announcement) => holder.save(announcement)}
        />
      ) : null}
      {actions.confirmationDialog}
    </>
  );
}

function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <>
      <Text size="sm" accessibilityRole="header" className="pt-[4px] text-fg-muted">
        {title}
      </Text>
      {children}
    </>
  );
}

/**
 * The id becomes text for the route, and the reader compares it as text again.
 */
function openAnnouncement(groupId: string, { id }: ImGroupAnnouncement): void {
  router.push({
    pathname: '/im/groups/[groupId]/announcements/[announcementId]',
    params: { groupId, announcementId: String(id) },
  });
}
