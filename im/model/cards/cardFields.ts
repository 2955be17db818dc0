import { parseBody } from '../messageBody';

const CARD_ID = /^[A-Za-z0-9][\w.:-]{0,127}$/;
const MAX_EXTRA = 4096;

export function isCardId(value: unknown): value is string {
  return typeof value === 'string' && CARD_ID.test(value);
}

/** The card of one kind that a text message carries besides its text. */
export function readCardExtra(extra: unknown, kind: string): unknown {
  if (typeof extra !== 'string' || extra.length > MAX_EXTRA) return undefined;
  const card = parseBody(extra);
  return card?.kind === kind && card.version === 1 ? card : undefined;
}
