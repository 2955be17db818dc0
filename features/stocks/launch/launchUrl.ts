import { parseUrl } from '@/config/parseUrl';
import type { PelvastraLaunch, PelvastraLaunchTicket } from './types';

const TICKET_FIELDS = ['ssoToken', 'userCode'] as const;
/** Neither blanks nor a backslash, and no "@" that could hide the true host. */
const PLAIN_HTTPS = /^https:\/\/[^\s\\/?#@]+(?:[/?#][^\s\\]*)?$/i;

export function parseHttpsUrl(text: string): URL | null {
  const url = PLAIN_HTTPS.test(text) && !hasControlCharacter(text) ? parseUrl(text) : null;
  return url?.protocol === 'https:' && url.hostname && !url.username && !url.password ? url : null;
}

/** An address that signs the user in: it carries the whole ticket, each part once. */
export function parseLaunchUrl(text: string): URL | null {
  const url = text.includes('#') ? null : parseHttpsUrl(text);
  return url && TICKET_FIELDS.every((field) => hasOnce(url.searchParams, field)) ? url : null;
}

export function hasLaunchParameters(query: URLSearchParams): boolean {
  return TICKET_FIELDS.some((field) => countKeys(query, field) > 0);
}

export function readPelvastraLaunchTicket(launch: PelvastraLaunch): PelvastraLaunchTicket | null {
  const url = parseLaunchUrl(launch.uri);
  if (url?.origin !== launch.origin) return null;
  const [ssoToken, userCode] = TICKET_FIELDS.map((field) => url.searchParams.get(field));
  return ssoToken && userCode ? { ssoToken, userCode } : null;
}

/** The page's own address with a ticket at the end of its query. */
export function withLaunchTicket(pageUrl: string, ticket: PelvastraLaunchTicket): string {
  const url = new URL(pageUrl);
  for (const field of TICKET_FIELDS) url.searchParams.set(field, ticket[field]);
  return url.href;
}

function hasOnce(query: URLSearchParams, field: string): boolean {
  const values = query.getAll(field);
  return values.length === 1 && values[0]?.trim() !== '' && countKeys(query, field) === 1;
}

function countKeys(query: URLSearchParams, field: string): number {
  return [...query.keys()].filter((key) => key.toLowerCase() === field.toLowerCase()).length;
}

function hasControlCharacter(text: string): boolean {
  return [...text].some((character) => character < ' ' || character === '\u007f');
}
