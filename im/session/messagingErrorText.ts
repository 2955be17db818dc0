import '@/ui/i18n/messages/messageConnection';
import '@/ui/i18n/messages/messageRules';
import '@/ui/i18n/messages/messagingErrors';
import { i18n } from '@/ui/i18n/i18n';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';

/** What messaging raises in one language, whatever the app's own. */
const OWN_TEXTS: ReadonlyMap<string, MessageKey> = new Map([
  ['消息会话已切换', 'social.messageSessionChanged'],
  ['消息服务连接失败', 'social.messageConnectionUnavailable'],
  ['消息数据刷新失败', 'social.messageConnectionUnavailable'],
  ['请勿在群聊中发送联系方式', 'social.messageContactsRestricted'],
  ['消息包含高风险引导内容，请修改后重试', 'social.messageLureRestricted'],
  ['消息发送结果无效', 'social.messageResultUnclear'],
  ['附件发送结果无效', 'social.messageResultUnclear'],
  ['Audio/video device is busy', 'social.mediaBusy'],
]);
/** Refusals of our own carry the key of what they say. */
const OWN_KEY = /^(?:deviceTrust|social)\./;
const CODE = /^[A-Z][A-Z0-9]*(?:_[A-Z0-9]+)+\b/;
/** As the request core and the platforms word them. */
const TECHNICAL = /^(?:HTTP \d+|Network request failed|The request was aborted)$/;
/** As our own readers report answers that don't fit what was asked. */
const MISFIT =
  /^(?:Invalid|Missing|Duplicate|Stale) |(?: mismatch| request budget| query is unavailable| no progress)$/;

/**
 * A failure of messaging, an error or its text, as people can read it: the service's own words, or the
 * fallback for codes and for failures of the network.
 */
export function messagingErrorText(error: unknown, fallbackKey: MessageKey): string {
  const text = (error instanceof Error ? error.message : String(error ?? '')).trim();
  const ownKey = OWN_TEXTS.get(text);
  if (ownKey) return t(ownKey);
  if (OWN_KEY.test(text) && i18n.exists(text)) return t(text as MessageKey);
  const isBroken = error instanceof TypeError || error instanceof SyntaxError;
  // So the request core calls any answer that is none, whatever was asked for.
  const isNoAnswer = text === t('home.refreshFailed');
  const isSaying = text !== '' && !isBroken && !isNoAnswer && !MISFIT.test(text);
  return isSaying && !CODE.test(text) && !TECHNICAL.test(text) ? text : t(fallbackKey);
}
