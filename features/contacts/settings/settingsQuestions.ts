/*
 * Turns the name of a question into the translated texts of a confirmation dialog. A table holds
 * the message keys, its own keys form the SettingsQuestion type, and describeQuestion looks an
 * entry up and translates it. `satisfies` checks the entries while their names stay literal, so a
 * question added to the table can be asked at once.
 */
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { Translate } from '@/ui/i18n/t';

interface Question {
  readonly title: MessageKey;
  readonly message: MessageKey;
  readonly confirm: MessageKey;
  /**
   * Set to false by `unblock` and left undefined by the others; undefined is passed on as it is.
   */
  readonly destructive?: boolean;
}

/** What the page asks before it does something. */
const QUESTIONS = {
  unfollow: {
    title: 'social.unfollowTitle',
    message: 'social.unfollowConfirm',
    confirm: 'social.confirmUnfollow',
  },
  block: {
    title: 'social.blockTitle',
    message: 'social.blockConfirm',
    confirm: 'social.confirmBlock',
  },
  unblock: {
    title: 'social.unblockTitle',
    message: 'social.unblockConfirm',
    confirm: 'social.confirmUnblock',
    destructive: false,
  },
  revoke: {
    title: 'social.privateRevokeChat',
    message: 'social.privateRevokeChatDescription',
    confirm: 'social.privateRevokeChat',
  },
  clearAll: {
    title: 'social.privateClearMyHistory',
    message: 'social.privateClearMyHistoryConfirm',
    confirm: 'social.privateClearMyHistory',
  },
  /** What older versions have stored stays. */
  clearNew: {
    title: 'social.chatSettingsClearNewHistory',
    message: 'social.chatSettingsClearNewConfirm',
    confirm: 'social.privateClearMyHistory',
  },
  emptyMedia: {
    title: 'social.privateClearLocalCache',
    message: 'social.privateClearLocalCacheDescription',
    confirm: 'social.privateClearLocalCache',
  },
} as const satisfies Record<string, Question>;

export type SettingsQuestion = keyof typeof QUESTIONS;

/**
 * The name goes into the title alone, so a message text that needs it wouldn't get it.
 */
export function describeQuestion(question: SettingsQuestion, name: string, t: Translate) {
  // Widened to Question, because `destructive` isn't in every entry's literal type and couldn't be
  // destructured from their union.
  const { title, message, confirm, destructive }: Question = QUESTIONS[question];
  return {
    title: t(title, { name }),
    message: t(message),
    cancelLabel: t('common.cancel'),
    confirmLabel: t(confirm),
    destructive,
  };
}
