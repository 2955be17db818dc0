import BigNumber from 'bignumber.js';
import { isRecord } from '@/api/isRecord';
import { keyValue } from '@/platform/key-value/keyValue';
import { createIntentStore, createRequestId } from '../shared/createIntentStore';
import type { PlatformUSDTFundingRequest } from './deposit/platformUSDTFundingClient';

/** A transfer that somebody has asked for, kept on the device until it has ended there. */
export interface PlatformUSDTFundingIntent extends PlatformUSDTFundingRequest {
  /** Absent until the service has answered. */
  transferNo?: string;
}

const PREFIX = 'zant.ticket.usdt-funding.v2:';

const FORMAT = {
  name: 'USDT funding',
  parse: (text: string) => parseIntent(JSON.parse(text)),
  toText: (intent: PlatformUSDTFundingIntent) => JSON.stringify(parseIntent(intent)),
  failures: {
    save: 'TICKET_USDT_FUNDING_INTENT_STORAGE_FAILED',
    clear: 'TICKET_USDT_FUNDING_INTENT_CHANGED',
  },
};
const intentOf = createIntentStore({ ...FORMAT, prefix: PREFIX });
/** Earlier versions of the app kept one for each owner. */
const singleIntentOf = createIntentStore({
  ...FORMAT,
  prefix: 'zant.ticket.usdt-funding.v1:',
});

/** The unfinished transfers of one owner. */
export function platformUSDTFundingIntentStore(owner: string) {
  const storeFor = (idempotencyKey: string) => intentOf(owner, `:${idempotencyKey}`);
  const prefix = `${PREFIX + encodeURIComponent(owner)}:`;

  const save = (intent: PlatformUSDTFundingIntent) => {
    const store = storeFor(parseIntent(intent).idempotencyKey);
    const stored = store.read();
    const isSame =
      !stored || (isSameRequest(stored, intent) && isLaterState(stored, intent.transferNo));
    if (!isSame) throw intentChanged();
    store.save(intent);
  };

  return {
    save,
    /** The oldest first: an earlier deposit may hold up the later ones. */
    list: (): PlatformUSDTFundingIntent[] => {
      const single = singleIntentOf(owner);
      const earlier = single.read();
      if (earlier) {
        save(earlier);
        single.clear();
      }
      const keys = keyValue.keys().filter((key) => key.startsWith(prefix));
      const intents = keys.flatMap((key) => {
        const idempotencyKey = key.slice(prefix.length);
        const intent = storeFor(idempotencyKey).read();
        if (intent && intent.idempotencyKey !== idempotencyKey) throw intentChanged();
        return intent ?? [];
      });
      return intents.sort((one, other) => (ageOf(one) < ageOf(other) ? -1 : 1));
    },
    clear: (intent: PlatformUSDTFundingIntent) =>
      storeFor(parseIntent(intent).idempotencyKey).clear(intent),
    newId: () => createRequestId('uf-'),
  };
}

export function isSameRequest(
  one: Pick<PlatformUSDTFundingIntent, 'direction' | 'amount'>,
  other: Pick<PlatformUSDTFundingIntent, 'direction' | 'amount'>,
): boolean {
  return one.direction === other.direction && BigNumber(one.amount).eq(other.amount);
}

export function intentChanged(): Error {
  return new Error('TICKET_USDT_FUNDING_INTENT_CHANGED');
}

/** Transfer numbers begin with the time; what has none yet is the youngest. */
function ageOf({ transferNo = 'none', idempotencyKey }: PlatformUSDTFundingIntent): string {
  return transferNo + idempotencyKey;
}

/** A transfer gets its number once, and keeps it. */
function isLaterState(stored: PlatformUSDTFundingIntent, transferNo: string | undefined): boolean {
  return stored.transferNo === undefined || stored.transferNo === transferNo;
}

/** Fields of other versions of the app are kept. */
function parseIntent(value: unknown): PlatformUSDTFundingIntent {
  const { idempotencyKey, direction, amount, transferNo } = isRecord(value) ? value : {};
  const isValid =
    matches(idempotencyKey, /^uf-[\da-f]{32}$/) &&
    (direction === 'deposit' || direction === 'withdrawal') &&
    matches(amount, /^\d+(?:\.\d+)?$/) &&
    (transferNo === undefined || matches(transferNo, /^UF\d{17}[A-Z]{3}$/));
  if (!isValid) throw new Error('TICKET_USDT_FUNDING_INTENT_INVALID');
  return value as PlatformUSDTFundingIntent;
}

function matches(value: unknown, pattern: RegExp): boolean {
  return typeof value === 'string' && pattern.test(value);
}
