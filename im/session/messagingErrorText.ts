import '@/ui/i18n/messages/messageConnection';
import '@/ui/i18n/messages/messageRules';
import '@/ui/i18n/messages/messagingErrors';
import { FIXED_ERROR_TEXTS } from '@/im/model/fixedErrorTexts';
import { i18n } from '@/ui/i18n/i18n';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';

const FIXED_TEXT_KEYS: Record<keyof typeof FIXED_ERROR_TEXTS, MessageKey> = {
  sessionChanged: 'social.messageSessionChanged',
  connectionFailed: 'social.messageConnectionUnavailable',
  refreshFailed: 'social.messageConnectionUnavailable',
  contactsRestricted: 'social.messageContactsRestricted',
  lureRestricted: 'social.messageLureRestricted',
  messageResultInvalid: 'social.messageResultUnclear',
  attachmentResultInvalid: 'social.messageResultUnclear',
  mediaBusy: 'social.mediaBusy',
};
const FIXED_TEXT_NAMES = Object.keys(FIXED_TEXT_KEYS) as (keyof typeof FIXED_ERROR_TEXTS)[];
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
  const fixed = FIXED_TEXT_NAMES.find((name) => FIXED_ERROR_TEXTS[name] === text);
  if (fixed) return t(FIXED_TEXT_KEYS[fixed]);
  if (OWN_KEY.test(text) && i18n.exists(text)) return t(text as MessageKey);
  const isBroken = error instanceof TypeError || error instanceof SyntaxError;
  // So the request core calls any answer that is none, whatever was asked for.
  const isNoAnswer = text === t('home.refreshFailed');
  const isSaying = text !== '' && !isBroken && !isNoAnswer && !MISFIT.test(text);
  return isSaying && !CODE.test(text) && !TECHNICAL.test(text) ? text : t(fallbackKey);
}
