/*
 * Lists the group's events as rows, or a notice when there are none. A row can be pressed only if
 * its event has an operationId, and then opens the governance route for that operation. An actor
 * is shown as # and the account id; the test is for undefined, so an id of 0 would still be shown.
 */
import { router } from 'expo-router';
import type { ImGovernanceEvent } from '@/im/model/groups/governanceRecords';
import { useLanguage, useT } from '@/ui/i18n/t';
import { GovernanceInfo } from '../../../chat-kit/GovernanceInfo';
import { GovernanceNotice } from '../../../chat-kit/GovernanceNotice';
import { governanceDate } from '../../../chat-kit/governanceDate';
import { ImSettingsRow } from '../../../messaging-kit/ImSettingsRow';
import { ImSettingsSection } from '../../../messaging-kit/ImSettingsSection';
import { useCodeText } from '../useCodeText';

interface GovernanceEventsProps {
  groupId: string;
  /**
   * Shown in the order given; eventId is the row's key and must not repeat.
   */
  events: readonly ImGovernanceEvent[];
}

/** What happened to the group; each row leads to its operation. */
export function GovernanceEvents({ groupId, events }: GovernanceEventsProps) {
  const t = useT();
  const codeText = useCodeText();
  const language = useLanguage();
  // Pushed and not replaced, so going back returns to these events.
  const open = (operationId: string) =>
    router.push({
      pathname: '/im/groups/[groupId]/governance',
      params: { groupId, operationId },
    });
  return (
    <>
      <GovernanceInfo label={t('imGovernance.eventsTitle')} />
      {events.length === 0 ? <GovernanceNotice message={t('imGovernance.noEvents')} /> : null}
      {events.length > 0 ? (
        <ImSettingsSection>
          {events.map(({ eventId, kind, createdAt, actorAccountId, operationId }, index) => (
            <ImSettingsRow
              key={eventId}
              label={codeText('imGovernance.events.', kind, 'imGovernance.eventFallback')}
              description={governanceDate(createdAt, language)}
              value={actorAccountId === undefined ? undefined : `#${actorAccountId}`}
              last={index === events.length - 1}
              onPress={operationId ? () => open(operationId) : undefined}
            />
          ))}
        </ImSettingsSection>
      ) : null}
    </>
  );
}
