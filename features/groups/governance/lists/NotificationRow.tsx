/*
 * Turns one notification into a settings row: the event's kind gives the label, group and date the
 * description, and readAt alone decides between read and unread.
 */
import type { ImGovernanceNotification } from '@/im/model/groups/governanceRecords';
import { useLanguage, useT } from '@/ui/i18n/t';
import { governanceDate } from '../../../chat-kit/governanceDate';
import { ImSettingsRow } from '../../../messaging-kit/ImSettingsRow';
import { useCodeText } from '../useCodeText';

interface NotificationRowProps {
  notice: ImGovernanceNotification;
  disabled: boolean;
  last: boolean;
  onOpen: () => void;
}

export function NotificationRow({ notice, disabled, last, onOpen }: NotificationRowProps) {
  const t = useT();
  const codeText = useCodeText();
  const language = useLanguage();
  const { event, groupName, groupNo, readAt } = notice;
  // An empty name or number is passed over too: with both empty the row shows the group's id.
  const group = groupName || groupNo || event.groupId;
  return (
    <ImSettingsRow
      label={codeText('imGovernance.events.', event.kind, 'imGovernance.eventFallback')}
      description={`${group} · ${governanceDate(event.createdAt, language)}`}
      value={t(readAt ? 'imGovernance.notificationRead' : 'imGovernance.notificationUnread')}
      disabled={disabled}
      last={last}
      onPress={onOpen}
    />
  );
}
