/*
 * Holds the message keys for the labels of the actions and for the questions asked before some of
 * them. The values are keys still to be translated, not finished texts. The tables are tied to the
 * action types, so a missing entry shows up when compiling.
 */
import type { ImMessageReport } from '@/im/requests/reportImMessage';
import type { MessageActionId } from './offeredActions';

/**
 * Taken from the request's own type, so that the two can't drift apart.
 */
export type ReportReason = ImMessageReport['reason'];

/** What the user has chosen to do, and is asked about once more. */
export type MessageConfirmation =
  | { readonly action: 'recall' | 'delete' }
  | { readonly action: 'report'; readonly reason: ReportReason };

/**
 * The compiler refuses an unknown reason here, but doesn't notice one that is left out.
 */
export const REPORT_REASONS: readonly ReportReason[] = ['spam', 'scam', 'abuse', 'other'];

export const ACTION_LABELS = {
  retry: 'social.messageRetry',
  reply: 'social.messageReply',
  copy: 'common.copy',
  translate: 'messageTranslation.translate',
  forward: 'social.contactCardForward',
  favorite: 'social.favoriteAction',
  pin: 'social.groupPinAction',
  recall: 'social.recallMessage',
  report: 'social.messageReport',
  delete: 'social.messageDeleteLocal',
} as const satisfies Record<MessageActionId, string>;

/**
 * `object` asks just for an entry per action; the fields inside an entry aren't checked here.
 */
export const CONFIRMATION_TEXTS = {
  recall: {
    title: 'social.messageRecallTitle',
    description: 'social.messageRecallConfirm',
    confirm: 'social.recallMessage',
    failure: 'social.messageRecallFailed',
  },
  report: {
    title: 'social.messageReportTitle',
    description: 'social.messageReportConfirm',
    confirm: 'social.reportConfirmSubmit',
    failure: 'social.messageReportFailed',
  },
  delete: {
    title: 'social.messageDeleteTitle',
    description: 'social.messageDeleteConfirm',
    confirm: 'common.delete',
    failure: 'social.messageDeleteFailed',
  },
} as const satisfies Record<MessageConfirmation['action'], object>;
