/*
 * Checks what the service sends about an agreement before the rest of the program may hold it. One
 * path reads a bare reference, the other reads a whole agreement in a requested language and uses
 * the first for its `ref`. Malformed input throws, while null is kept for a plain absence.
 */
import type { TicketAgreement } from '../shared/orderRecords';
import { ticketRecord } from '../ticketValues';

const REFERENCE = /^ta-[0-9a-f]{64}$/;
const VERSION = /^[a-z\d][\w.-]{0,127}$/i;
// biome-ignore lint/suspicious/noControlCharactersInRegex: looks for them
const CONTROL_CHARACTERS = /[\x00-\x1f\x7f]/;
/** All but tabs and line ends. */
// biome-ignore lint/suspicious/noControlCharactersInRegex: looks for them
const CONTROL_CHARACTERS_OF_TEXT = /[\x00-\x08\x0b\x0c\x0e-\x1f\x7f]/;
const MAX_TITLE = 512;
const MAX_BODY = 65_536;

/** The user's consent, as orders carry it. */
export function parseTicketAgreementRef(value: unknown): string | null {
  // Null and undefined both count as no consent; an empty string does not, and fails the pattern
  // below.
  if (value == null) return null;
  if (typeof value !== 'string' || !REFERENCE.test(value)) {
    throw new Error('Invalid Ticket agreement reference');
  }
  return value;
}

/** Null when the service has no agreement in that language. */
export function parseTicketAgreement(value: unknown, locale: string): TicketAgreement | null {
  const answer = ticketRecord(value);
  if (answer.locale !== locale) throw new Error('Ticket agreement language mismatch');
  // Both fields have to agree. An answer with `available` false that still carries an agreement
  // falls through to the throw on the next line.
  if (answer.available === false && answer.agreement === null) return null;
  if (answer.available !== true) throw new Error('Invalid Ticket agreement availability');

  const agreement = ticketRecord(answer.agreement);
  // This lets a missing reference through as null, which is why the condition below refuses null
  // again.
  const ref = parseTicketAgreementRef(agreement.ref);
  const { version, title, body } = agreement;
  if (
    ref === null ||
    agreement.locale !== locale ||
    typeof version !== 'string' ||
    !VERSION.test(version) ||
    !isText(title, MAX_TITLE, CONTROL_CHARACTERS) ||
    !isText(body, MAX_BODY, CONTROL_CHARACTERS_OF_TEXT)
  ) {
    throw new Error('Invalid Ticket agreement material');
  }
  return { ref, locale, version, title, body };
}

/**
 * Text with outer whitespace is refused, not trimmed, so a body may hold line ends inside but not
 * at its edges. The length counts UTF-16 units.
 */
function isText(value: unknown, maxLength: number, refused: RegExp): value is string {
  return (
    typeof value === 'string' &&
    value !== '' &&
    value === value.trim() &&
    value.length <= maxLength &&
    !refused.test(value)
  );
}
