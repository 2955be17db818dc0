/*
 * Recognises a sign-in message and gives the address in it, or null for anything else. The message
 * may be JSON or lines of text; both are brought into the same payload, in which a missing field
 * is an empty string. One check then holds that payload against the page's origin and the clock.
 */
import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import { parseUrl } from '@/config/parseUrl';
import { clock } from '@/platform/clock/clock';
import { LOGIN_HEADER, LOGIN_STATEMENT } from '@/wallet/signing/loginTexts';
import { type DappRequest, toAddress } from './dappRequest';

interface LoginPayload {
  address: string;
  domain: string;
  expirationTime: string;
  nonce: string;
  statement: string;
  uri: string;
  version: string;
}

/** Gives the account that one of the maker's pages asks to sign in, if that is all it asks. */
export function readTrustedLoginAddress({ method, params }: DappRequest, origin: string) {
  // Takes the first string that isn't an address, so the message is found whether the account
  // stands before or after it.
  const message = params.find((value) => typeof value === 'string' && !toAddress(value));
  if (method !== 'personal_sign' || typeof message !== 'string') return null;
  const payload = parseLoginPayload(message);
  return payload && isLoginOf(payload, origin) ? payload.address : null;
}

function parseLoginPayload(message: string): LoginPayload | null {
  const json = parseJson(message);
  // Only a message that doesn't parse is read as text; JSON of another shape is refused.
  if (json === undefined) return parseLoginText(message);
  if (!isRecord(json) || json.chain !== 'pi') return null;
  const text = (field: keyof LoginPayload) => {
    const value = json[field];
    return typeof value === 'string' ? value : '';
  };
  return {
    address: text('address'),
    domain: text('domain'),
    expirationTime: text('expirationTime'),
    nonce: text('nonce'),
    statement: text('statement'),
    uri: text('uri'),
    version: text('version'),
  };
}

function parseLoginText(message: string): LoginPayload | null {
  // The domain stands before the fixed header on the first line and the address is on the second;
  // the labelled fields may come in any order.
  const lines = message.split(/\r?\n/);
  const [header = '', address = ''] = lines;
  if (!header.endsWith(LOGIN_HEADER)) return null;
  const field = (label: string) => {
    const line = lines.find((text) => text.startsWith(`${label}: `));
    return line?.slice(label.length + 2).trim() ?? '';
  };
  return {
    address: address.trim(),
    domain: header.slice(0, -LOGIN_HEADER.length),
    expirationTime: field('Expiration Time'),
    nonce: field('Nonce'),
    statement: lines.includes(LOGIN_STATEMENT) ? LOGIN_STATEMENT : '',
    uri: field('URI'),
    version: field('Version'),
  };
}

/**
 * The URI must equal the origin exactly, without a closing slash. An unreadable date parses to
 * NaN, and as no comparison with NaN holds, it counts as expired.
 */
function isLoginOf(payload: LoginPayload, origin: string): boolean {
  const site = parseUrl(origin);
  return (
    (site?.protocol === 'https:' || site?.protocol === 'http:') &&
    payload.domain === site.host &&
    payload.uri === site.origin &&
    payload.statement === LOGIN_STATEMENT &&
    payload.version === '1' &&
    payload.nonce !== '' &&
    Date.parse(payload.expirationTime) > clock.now()
  );
}
