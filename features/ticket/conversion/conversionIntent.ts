import { keyValue } from '@/platform/key-value/keyValue';
import { createIntentStore, type IntentStore } from '../shared/createIntentStore';
import { ticketAmount, ticketRecord } from '../ticketValues';

export const MAX_CONVERSION_QUANTITY = 30_000;

export type ConvertibleTier = 'T2' | 'T3';

/** What the user has confirmed: Tickets for points, or T2 or T3 Tickets changed into T1. */
export type TicketConversionInput =
  | { kind: 'flash'; quantity: number /** In PTS. */; maxPay: string }
  | { kind: 'tier'; fromTier: ConvertibleTier; quantity: number };

export type TicketConversionKind = TicketConversionInput['kind'];

/** The service executes at most one conversion for each `requestId`. */
export type TicketConversionIntent = TicketConversionInput & { requestId: string };

export interface TicketConversionIntents {
  /** Fails for a damaged one; `onDamaged` has the others listed all the same. */
  list: (onDamaged?: (error: unknown) => void) => TicketConversionIntent[];
  save: (intent: TicketConversionIntent) => void;
  clear: (requestId: string) => void;
}

const STORAGE = 'zant.ticket.conversion.';
const REQUEST_ID = /^[\w-]{1,96}$/;

export function isConversionQuantity(value: unknown): value is number {
  return (
    typeof value === 'number' &&
    Number.isInteger(value) &&
    value >= 1 &&
    value <= MAX_CONVERSION_QUANTITY
  );
}

export function requireTicketConversionIntent(value: unknown): TicketConversionIntent {
  const { kind, quantity, fromTier, maxPay, requestId } = ticketRecord(value);
  const isValid =
    typeof requestId === 'string' &&
    REQUEST_ID.test(requestId) &&
    isConversionQuantity(quantity) &&
    (kind === 'flash' || (kind === 'tier' && (fromTier === 'T2' || fromTier === 'T3')));
  if (!isValid) throw new Error('Invalid Ticket conversion request');
  if (kind === 'flash') ticketAmount(maxPay, true);
  return value as TicketConversionIntent;
}

/** Keeps the conversions of an owner, any number of them, until their outcome is known. */
export function ticketConversionIntents(
  owner: string,
  kind: TicketConversionKind,
): TicketConversionIntents {
  const openStore = openStores(`v3:${kind}`);
  const prefix = `${STORAGE}v3:${kind}:${encodeURIComponent(owner)}:`;
  const storeOf = (requestId: string) => openStore(owner, `:${requestId}`);

  const requireKind = (intent: TicketConversionIntent) => {
    if (intent.kind !== kind) throw new Error('Ticket conversion kind changed');
  };
  const read = (requestId: string) => {
    const intent = storeOf(requestId).read();
    if (!intent) return null;
    requireKind(intent);
    if (intent.requestId !== requestId) throw new Error('Ticket conversion request changed');
    return intent;
  };
  const save = (intent: TicketConversionIntent) => {
    requireKind(intent);
    const store = storeOf(intent.requestId);
    const held = store.read();
    if (held && JSON.stringify(held) !== JSON.stringify(intent)) {
      throw new Error('Ticket conversion request changed');
    }
    store.save(intent);
  };
  /** Earlier versions kept one conversion of each kind, the first ones a single one. */
  const takeOver = (earlier: IntentStore<TicketConversionIntent>) => {
    const intent = earlier.read();
    if (intent?.kind !== kind) return;
    save(intent);
    earlier.clear();
  };

  return {
    save,
    clear: (requestId) => storeOf(requestId).clear(),
    list: (onDamaged) => {
      const attempt = <Result>(work: () => Result): Result | null => {
        try {
          return work();
        } catch (error) {
          if (!onDamaged) throw error;
          onDamaged(error);
          return null;
        }
      };
      attempt(() => takeOver(openStores(`v2:${kind}`)(owner)));
      attempt(() => takeOver(openStores('v1')(owner)));
      return keyValue
        .keys()
        .filter((key) => key.startsWith(prefix))
        .map((key) => attempt(() => read(key.slice(prefix.length))))
        .filter((intent) => intent !== null);
    },
  };
}

function openStores(layout: string) {
  return createIntentStore<TicketConversionIntent>({
    name: 'conversion',
    prefix: `${STORAGE}${layout}:`,
    parse: (text) => requireTicketConversionIntent(JSON.parse(text)),
    toText: (intent) => JSON.stringify(requireTicketConversionIntent(intent)),
  });
}
