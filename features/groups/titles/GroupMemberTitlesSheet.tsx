/*
 * Lets somebody tick titles of the group for one member and saves the whole choice at once. The
 * ticks start from what the member holds and live in this component, while the catalogue, its
 * loading and the request come from the hook. The ticks are matched against the catalogue on every
 * drawing, so what is shown, counted and saved is only what the group still has. A save that works
 * closes the sheet; one that fails leaves it open with the ticks kept.
 */
import '@/ui/i18n/messages/groupTitles';
import { useState } from 'react';
import { View } from 'react-native';
import { canAssignGroupTitles, readMemberTitles } from '@/im/model/groups/groupTitles';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { TitleChoice } from './TitleChoice';
import { TitlesNotice } from './TitlesNotice';
import { useGroupTitles } from './useGroupTitles';

interface GroupMemberTitlesSheetProps {
  groupId: string;
  member: { readonly userId: string; readonly role?: unknown; readonly catalogTitles?: unknown };
  /** The user’s own. */
  actorRole: unknown;
  /** Of the member. */
  name: string;
  onClose: () => void;
  onChanged: () => void;
}

/**
 * Kept by disabling the rows that aren't ticked once three are. Ticked rows stay usable, so a
 * choice can still be swapped.
 */
const MAX_ASSIGNED = 3;

/** Gives titles to one member. Open for as long as it is drawn. */
export function GroupMemberTitlesSheet(props: GroupMemberTitlesSheetProps) {
  const { groupId, member, actorRole, name, onClose, onChanged } = props;
  const t = useT();
  const { catalog, failed, busy, loading, reload, assign } = useGroupTitles(
    groupId,
    true,
    onChanged,
  );
  // Read on the first drawing only. Titles that reach the member later don't change the ticks
  // while the sheet is open.
  const [ticked, setTicked] = useState<readonly string[]>(() =>
    readMemberTitles(member.catalogTitles).map(({ titleId }) => titleId),
  );
  // One that was deleted since has no row on which it could be taken away.
  const chosen = ticked.filter((id) => catalog?.titles.some(({ titleId }) => titleId === id));
  // Set when a save throws, which includes a save that was refused before any request was sent.
  const [hasFailed, setFailed] = useState(false);
  // Depends on both roles and the catalogue, so the answer can change when the titles are read
  // again.
  const mayAssign = canAssignGroupTitles(catalog, actorRole, member.role);
  const canEdit = mayAssign && !failed && !busy;

  // Builds on the filtered choice and not on the raw ticks, which drops deleted titles at the
  // first press. With b ticked and only a in the catalogue, the choice is empty, and pressing a
  // gives just a.
  const toggle = (titleId: string) =>
    setTicked(
      chosen.includes(titleId) ? chosen.filter((id) => id !== titleId) : [...chosen, titleId],
    );
  // Sends the full list rather than a difference; an empty one can be saved too. The sheet closes
  // only after the request has succeeded.
  const save = async () => {
    setFailed(false);
    const { userId, role } = member;
    try {
      await assign({ userId, titleIds: chosen, actorRole, targetRole: role });
    } catch {
      setFailed(true);
      return;
    }
    onClose();
  };
  return (
    <SheetShell isOpen onClose={onClose}>
      <SheetHeader title={t('groupTitles.assignTo', { name })} onClose={onClose} noBorder />
      <View className="gap-[10px] px-[16px] pb-[8px]">
        <Text size="sm" className="text-fg-muted">
          {t('groupTitles.assignmentLimit')}
        </Text>
        <AppButton
          text={t('groupTitles.clearSelection')}
          variant="outline"
          disabled={!canEdit || chosen.length === 0}
          onPress={() => setTicked([])}
        />
        {loading ? <Text className="text-fg-muted">{t('common.loading')}</Text> : null}
        {failed || hasFailed ? <TitlesNotice onRetry={() => void reload()} /> : null}
        {catalog && !mayAssign ? (
          <Text className="text-fg-secondary">{t('groupTitles.assignmentDenied')}</Text>
        ) : null}
        {catalog?.titles.map((title) => {
          // With three chosen, a fourth row is disabled, but each of the three can be pressed to
          // free a place.
          const isChosen = chosen.includes(title.titleId);
          return (
            <TitleChoice
              key={title.titleId}
              title={title}
              chosen={isChosen}
              disabled={!canEdit || (!isChosen && chosen.length >= MAX_ASSIGNED)}
              onPress={() => toggle(title.titleId)}
            />
          );
        })}
        {catalog?.titles.length === 0 ? (
          <Text className="text-fg-secondary">{t('groupTitles.empty')}</Text>
        ) : null}
        <AppButton
          text={t('common.save')}
          loading={busy}
          disabled={!canEdit}
          onPress={() => void save()}
        />
        <AppButton text={t('common.cancel')} variant="outline" disabled={busy} onPress={onClose} />
      </View>
    </SheetShell>
  );
}
