/*
 * Checks the answers that list or preview governance records: candidates, closed groups,
 * notifications and the preview of a closure. Each goes through `requireRecord` with its own
 * table, then through what compares fields with one another or with the group asked for. A wrong
 * required field refuses the whole page, while optional notes of the wrong type are only blanked.
 */
import { isOneOf } from '../../model/fieldChecks';
import type {
  ImClosedGroupsPage,
  ImGovernanceCandidate,
  ImGovernanceCandidatesPage,
  ImGovernanceNotification,
  ImGovernanceNotificationsPage,
  ImGroupClosurePreview,
} from '../../model/groups/governanceRecords';
import {
  hasShape,
  isAnything,
  isBetween,
  isFlag,
  isListOf,
  isOptional,
  isText,
  type RecordShape,
} from '../../model/recordShape';
import { isFilledText, toRecord } from '../answers';
import {
  invalidGovernanceResponse,
  isTime,
  requireRecord,
  requireState,
  withTextOnly,
} from './governanceChecks';

export const GOVERNANCE_PAGE_SIZE = 30;
const EVENT_OBJECTS = ['group', 'channel', 'review'] as const;

/**
 * The last two fields accept anything here, since `requireCandidates` blanks them when they aren't
 * texts.
 */
const CANDIDATE: RecordShape<ImGovernanceCandidate> = {
  userId: isText,
  displayName: isText,
  eligible: isFlag,
  appointedAt: isOptional(isTime),
  publicUid: isAnything,
  reasonCode: isAnything,
};

/**
 * The cursors differ between pages: any safe integer here, not below 0 for closed groups, and a
 * text for notifications.
 */
const CANDIDATES: RecordShape<ImGovernanceCandidatesPage> = {
  serverNow: isTime,
  items: isListOf((value) => hasShape(value, CANDIDATE)),
  nextCursor: Number.isSafeInteger,
};

const PREVIEW: RecordShape<ImGroupClosurePreview> = {
  groupId: isText,
  serverNow: isTime,
  version: isBetween(1),
  effectiveAt: isTime,
  recoverableUntil: isTime,
  purgeAt: isTime,
  groupName: isText,
  groupNo: isText,
  memberCount: isBetween(0),
  channelCount: isBetween(0),
};

/**
 * The items stay unchecked in this table; `requireClosedGroups` puts each through `requireState`.
 */
const CLOSED_GROUPS: RecordShape<ImClosedGroupsPage> = {
  serverNow: isTime,
  items: isListOf(isAnything),
  nextCursor: isBetween(0),
};

const EVENT: RecordShape<ImGovernanceNotification['event']> = {
  eventId: isText,
  groupId: isFilledText,
  objectId: isText,
  objectType: (type) => isOneOf(type, EVENT_OBJECTS),
  kind: isText,
  operationId: isText,
  createdAt: isTime,
};

const NOTIFICATION: RecordShape<ImGovernanceNotification> = {
  eventId: isFilledText,
  createdAt: isTime,
  readAt: isOptional(isTime),
  event: (value) => hasShape(value, EVENT),
  groupName: isAnything,
  groupNo: isAnything,
};

const NOTIFICATIONS: RecordShape<ImGovernanceNotificationsPage> = {
  serverNow: isTime,
  items: isListOf((value) => hasShape(value, NOTIFICATION), GOVERNANCE_PAGE_SIZE),
  nextCursor: isText,
};

export function requireCandidates(answer: unknown): ImGovernanceCandidatesPage {
  const page = requireRecord(answer, CANDIDATES);
  return {
    ...page,
    items: page.items.map((item) => withTextOnly(item, 'publicUid', 'reasonCode')),
  };
}

export function requirePreview(answer: unknown, groupId: string): ImGroupClosurePreview {
  const preview = requireRecord(answer, PREVIEW);
  // A well-formed preview of another group must not be shown as the consequences of closing this
  // one.
  if (preview.groupId !== groupId) throw invalidGovernanceResponse();
  return preview;
}

export function requireClosedGroups(answer: unknown): ImClosedGroupsPage {
  const page = requireRecord(answer, CLOSED_GROUPS);
  // The page spans many groups, so each item is held against its own id, which makes the
  // comparison count for its events and its operation. A missing id becomes the text 'undefined',
  // and the shape then refuses the item. One bad item fails the page.
  const items = page.items.map((item) => requireState(item, String(toRecord(item).groupId)));
  return { ...page, items };
}

export function requireNotifications(answer: unknown): ImGovernanceNotificationsPage {
  const page = requireRecord(answer, NOTIFICATIONS);
  // The id stands both on the notice and on the event inside it, and the two must agree.
  if (page.items.some(({ eventId, event }) => event.eventId !== eventId)) {
    throw invalidGovernanceResponse();
  }
  return { ...page, items: page.items.map((item) => withTextOnly(item, 'groupName', 'groupNo')) };
}
