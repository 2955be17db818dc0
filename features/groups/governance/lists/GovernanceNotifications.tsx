/*
 * Shows the user's governance notifications page by page, marks one as read when it is opened and
 * leads to what it is about. useGovernanceList owns the reads on focus: it loads the list when the
 * screen comes to the front and drops a running read when the screen leaves it. Pressing a row
 * starts the marking and the navigation together, so the new page doesn't wait for the service.
 * isCurrent guards what happens after the await, as the list may belong to a former scope by then.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { captureError } from '@/api/log/captureError';
import type { ImGovernanceNotification } from '@/im/model/groups/governanceRecords';
import {
  listImGovernanceNotifications,
  readImGovernanceNotification,
} from '@/im/requests/groups/governance';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useT } from '@/ui/i18n/t';
import { GovernanceButton } from '../../../chat-kit/GovernanceButton';
import { GovernanceNotice } from '../../../chat-kit/GovernanceNotice';
import { ImScreenState } from '../../../messaging-kit/ImScreenState';
import { ImSettingsSection } from '../../../messaging-kit/ImSettingsSection';
import { CursorList } from './CursorList';
import { GovernanceListBody } from './GovernanceListBody';
import { NotificationRow } from './NotificationRow';
import { useGovernanceList } from './useGovernanceList';

/**
 * Cuts the list and also decides what stands below it: with more to come, 179 rows still get the
 * button and 180 get the notice instead.
 */
const MOST_SHOWN = 180;

export function GovernanceNotifications() {
  const t = useT();
  const isFocused = useNativeImSceneFocus();
  const notices = useGovernanceList(
    'governance-notifications',
    (isCurrent) =>
      new CursorList({
        first: '',
        isCurrent,
        read: (cursor: string) => listImGovernanceNotifications(cursor),
        idOf: ({ eventId }) => eventId,
        most: MOST_SHOWN,
        onFailure: (error) =>
          captureError(error, { operation: 'im_governance_notifications_read' }),
      }),
  );
  /** One for each visit: a second press would open two pages. */
  const [isOpening, setOpening] = useState(false);
  // Set during render, so that the rows are enabled again once the opened page has taken the
  // focus; isOpening in the condition keeps it from looping.
  if (isOpening && !isFocused) setOpening(false);
  const { items, next, busy, failed, list, isCurrent } = notices;

  const markRead = async (eventId: string) => {
    try {
      const { serverNow } = await readImGovernanceNotification(eventId);
      if (!isCurrent()) return;
      // Changes the one row in place with the service's time, so no new read is needed.
      list.replace((item) => (item.eventId === eventId ? { ...item, readAt: serverNow } : item));
    } catch (error) {
      captureError(error, { operation: 'im_governance_notification_mark_read' });
      // Raises the failure notice above the rows, which stay.
      if (isCurrent()) list.fail();
    }
  };
  const open = (notice: ImGovernanceNotification) => {
    if (isOpening || !isCurrent()) return;
    setOpening(true);
    // Not awaited; markRead catches a failed request itself, so no rejection is left unhandled.
    void markRead(notice.eventId);
    openSubject(notice);
  };

  // Null means no answer yet; an empty list goes on and gets its own message below.
  if (!items) {
    return (
      <ImScreenState
        loading={notices.isAwaited}
        message={t(notices.emptyKey)}
        onRetry={notices.retry}
      />
    );
  }
  return (
    <GovernanceListBody>
      {failed ? <GovernanceNotice message={t('imGovernance.unavailable')} /> : null}
      {items.length === 0 ? (
        <GovernanceNotice message={t('imGovernance.noNotifications')} />
      ) : (
        <ImSettingsSection>
          {items.map((notice, index) => (
            <NotificationRow
              key={notice.eventId}
              notice={notice}
              disabled={isOpening}
              last={index === items.length - 1}
              onOpen={() => open(notice)}
            />
          ))}
        </ImSettingsSection>
      )}
      {next && items.length < MOST_SHOWN ? (
        <GovernanceButton
          label={t('imGovernance.loadMoreNotifications')}
          disabled={busy}
          onPress={() => void list.loadMore()}
        />
      ) : null}
      {next && items.length >= MOST_SHOWN ? (
        <GovernanceNotice message={t('imGovernance.notificationWindow')} />
      ) : null}
      <GovernanceButton
        label={t('imGovernance.refresh')}
        disabled={busy || isOpening}
        onPress={() => void list.reload()}
      />
    </GovernanceListBody>
  );
}

function openSubject({ event }: ImGovernanceNotification): void {
  const { groupId, objectType, objectId, operationId } = event;
  if (objectType === 'channel') {
    router.push({
      pathname: '/im/groups/[groupId]/topics/[topicId]/settings',
      params: { groupId, topicId: objectId },
    });
    return;
  }
  // Whatever is neither a channel nor a review is opened by its operation.
  const subject = objectType === 'review' ? { reviewCaseId: objectId } : { operationId };
  router.push({ pathname: '/im/groups/[groupId]/governance', params: { groupId, ...subject } });
}
