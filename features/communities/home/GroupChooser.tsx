/*
 * Offers one button for each group it is given and reports the pressed group's id through
 * onChoose. It neither filters nor loads groups, so the caller decides which ones may be chosen.
 * An empty list keeps the heading and adds a notice below it.
 */
import '@/ui/i18n/messages/communityHome';
import type { ImGroupRecord } from '@/im/requests/groups/groups';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { CommunityCard } from '../../groups/CommunityCard';
import { CommunityNotice } from '../../groups/CommunityNotice';
import { recordText } from '../../messaging-kit/recordText';

interface GroupChooserProps {
  groups: readonly ImGroupRecord[];
  /**
   * One flag for the whole list: while it is true, all buttons show as loading, not just the
   * pressed one.
   */
  busy: boolean;
  onChoose: (groupId: string) => void;
}

export function GroupChooser({ groups, busy, onChoose }: GroupChooserProps) {
  const t = useT();
  return (
    <CommunityCard>
      <Text className="font-bold">{t('community.chooseGroup')}</Text>
      {groups.map((group) => (
        <AppButton
          key={group.id}
          variant="ghost"
          text={recordText(group, 'name')}
          loading={busy}
          onPress={() => onChoose(group.id)}
        />
      ))}
      {groups.length === 0 ? <CommunityNotice message={t('community.noManagedGroup')} /> : null}
    </CommunityCard>
  );
}
