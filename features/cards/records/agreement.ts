/*
 * Reads an agreement field by field from an untyped value, with 128, 256 and 20,000 as the bounds
 * for its reference, title and body.
 */
import { locale, type UCardLocale } from './cardValues';
import { record, string } from './values';

export interface UCardAgreement {
  locale: UCardLocale;
  /** Names this text; a reservation repeats it. */
  ref: string;
  title: string;
  body: string;
}

export function agreement(value: unknown): UCardAgreement {
  const sent = record(value);
  return {
    locale: locale(sent.locale),
    ref: string(sent.ref, 128),
    title: string(sent.title, 256),
    body: string(sent.body, 20_000),
  };
}
