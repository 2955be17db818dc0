import type { Message } from './i18n';
import { i18n } from './i18n';
import { systemMessages } from './messages/systemMessages';

const MESSAGES: readonly Message[] = Object.values(systemMessages);

/** Servers answer in Chinese or English whatever the user reads: a known text is shown in the user's. */
export function translateSystemMessage(text: string): string {
  const wanted = normalize(text);
  const message = MESSAGES.find(
    (candidate) => normalize(candidate['zh-Hans']) === wanted || normalize(candidate.en) === wanted,
  );
  if (!message) return text;
  return isChinese(i18n.resolvedLanguage ?? i18n.language ?? 'en')
    ? message['zh-Hans']
    : message.en;
}

/** A notification may begin with a short label: "TICKET-7 · Please try again later". */
export function translateBusinessNotificationBody(body: string): string {
  const label = /^[A-Za-z0-9._:-]{1,64} · /.exec(body)?.[0] ?? '';
  return label + translateSystemMessage(body.slice(label.length));
}

function normalize(text: string): string {
  return text.trim().replace(/[!.?。！？]+$/, '');
}

function isChinese(language: string): boolean {
  return language.toLowerCase().startsWith('zh');
}
