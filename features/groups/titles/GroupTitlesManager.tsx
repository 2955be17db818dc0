/*
 * Draws the sheet in which the titles of a group are managed, and the dialog about a deletion
 * beside it. All state and every rule come from one hook; this component turns them into rows,
 * notices and one form. The form takes the place of the button for adding while there is a draft,
 * so a title is either being written or can be begun, not both. Deleting starts at a row, goes
 * through a lookup, and only then shows the dialog.
 */
import '@/ui/i18n/messages/groupTitles';
import { View } from 'react-native';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { TitleEditor } from './TitleEditor';
import { TitleRemoval } from './TitleRemoval';
import { TitleRow } from './TitleRow';
import { TitlesNotice } from './TitlesNotice';
import { useTitlesManager } from './useTitlesManager';

interface GroupTitlesManagerProps {
  groupId: string;
  isOpen: boolean;
  onClose: () => void;
  onChanged: () => void;
}

/** Where the titles of a group are made, changed, ordered and deleted. */
export function GroupTitlesManager(props: GroupTitlesManagerProps) {
  const { groupId, isOpen, onClose, onChanged } = props;
  const t = useT();
  // Called whether or not the sheet is open, as hooks must be; being closed is passed on as a
  // state in which nothing is read or changed.
  const manager = useTitlesManager(groupId, isOpen, onChanged);
  // The removal is null until the lookup has an answer and while managing isn't possible, which
  // keeps the dialog away until then.
  const { titles, draft, canManage, removal } = manager;
  return (
    <>
      <SheetShell isOpen={isOpen} onClose={onClose}>
        <SheetHeader title={t('groupTitles.manage')} onClose={onClose} noBorder />
        <View className="gap-[10px] px-[16px] pb-[8px]">
          {manager.isLooking || manager.isLoading ? (
            <Text className="text-center text-fg-muted">{t('common.loading')}</Text>
          ) : null}
          {manager.hasFailed ? <TitlesNotice onRetry={manager.reload} /> : null}
          {manager.isForOthers ? (
            <Text className="text-fg-secondary">{t('groupTitles.ownerOnly')}</Text>
          ) : null}
          {titles.map((title, index) => (
            <TitleRow
              key={title.titleId}
              title={title}
              disabled={!canManage}
              isFirst={index === 0}
              isLast={index === titles.length - 1}
              onMove={(by) => manager.move(title.titleId, by)}
              onEdit={() => manager.edit(title)}
              onRemove={() => manager.askToRemove(title)}
            />
          ))}
          {draft ? (
            <TitleEditor
              draft={draft}
              busy={manager.isBusy}
              disabled={!canManage}
              onChange={manager.setDraft}
              onCancel={() => manager.setDraft(null)}
              onSave={() => void manager.save(draft)}
            />
          ) : (
            <AppButton
              text={t('groupTitles.add')}
              variant="outline"
              disabled={!manager.canAdd}
              onPress={manager.add}
            />
          )}
        </View>
      </SheetShell>
      {removal ? (
        <TitleRemoval {...removal} onClose={manager.keep} onRemove={manager.remove} />
      ) : null}
    </>
  );
}
