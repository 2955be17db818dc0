/*
 * Works out from the app config where help and tickets are found. Each helper turns one unknown
 * value into a link or "", and the resolver takes the first that isn't empty. Fetching is kept
 * apart from resolving, so the rules can run on a plain object.
 */
import { isRecord } from '@/api/isRecord';
import { getAppConfig } from '@/api/wallet-core/appEndpoints';
import { TELEGRAM_ORIGIN } from '@/config/deployment';
import { toRecord } from './answers';

/**
 * Looks at the scheme alone, in either case; the rest of the text isn't checked.
 */
const LINK = /^(https?|mailto|tg):/i;
const TELEGRAM_HANDLE = /^@?(\w{3,64})$/;
const EMAIL = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;

/** Where users get help; "" for what isn't configured. */
export interface MessagingSupportOptions {
  readonly contactUrl: string;
  readonly ticketUrl: string;
}

export async function getMessagingSupportOptions(): Promise<MessagingSupportOptions> {
  return resolveMessagingSupportOptions(await getAppConfig());
}

export function resolveMessagingSupportOptions(config: unknown): MessagingSupportOptions {
  const { links, support } = toRecord(config);
  // A config without links is an error, while one without support just leaves fewer places to
  // look.
  if (!isRecord(links)) throw new Error('APP_CONFIG_LINKS_MISSING');
  const { telegram, email } = toRecord(support);
  // The helpers answer "" and not undefined, so the choice needs ||; with ?? the first "" would
  // win.
  return {
    contactUrl: toLink(links.support) || toTelegramLink(telegram) || toEmailLink(email),
    ticketUrl: toLink(links.feedback) || toLink(links.helpCenter),
  };
}

function toLink(value: unknown): string {
  const text = trimmed(value);
  return LINK.test(text) ? text : '';
}

function toTelegramLink(value: unknown): string {
  const handle = TELEGRAM_HANDLE.exec(trimmed(value))?.[1];
  return toLink(value) || (handle ? `${TELEGRAM_ORIGIN}/${handle}` : '');
}

function toEmailLink(value: unknown): string {
  const text = trimmed(value);
  return EMAIL.test(text) ? `mailto:${text}` : '';
}

function trimmed(value: unknown): string {
  return typeof value === 'string' ? value.trim() : '';
}
