import { getNumberFormat } from '@/ui/format/numberFormat';

const NOTHING = '—';

type Unit = readonly [size: number, name: string];

const THOUSANDS: readonly Unit[] = [
  [1e12, 'T'],
  [1e9, 'B'],
  [1e6, 'M'],
  [1e3, 'K'],
];

/** Names of large numbers where they differ, the largest first. */
const UNITS: Readonly<Record<string, readonly Unit[]>> = {
  'zh-Hans': [
    [1e12, '万亿'],
    [1e8, '亿'],
    [1e4, '万'],
  ],
  'zh-Hant': [
    [1e12, '兆'],
    [1e8, '億'],
    [1e4, '萬'],
  ],
  vi: [
    [1e12, ' NT'],
    [1e9, ' T'],
    [1e6, ' Tr'],
    [1e3, ' N'],
  ],
};

/** "$1.2M". Put together by hand: not every phone's number formats know the compact notation. */
export function compactUsd(
  value: number | null,
  locale = 'en-US',
  maximumFractionDigits = 1,
): string {
  if (value === null) return NOTHING;
  const units = UNITS[locale] ?? THOUSANDS;
  /** What rounds up to a whole unit is one: "$1M", not "$1,000K". */
  const reaches = ([size]: Unit, index: number) => {
    const smaller = units[index + 1]?.[0] ?? 1;
    return Math.abs(value) >= size - smaller / (2 * 10 ** maximumFractionDigits);
  };
  const [size, name] = units.find(reaches) ?? [1, ''];
  return `$${getNumberFormat(locale, { maximumFractionDigits }).format(value / size)}${name}`;
}

export function formatMemePrice(price: number | null): string {
  if (price === null) return NOTHING;
  return `$${getNumberFormat(undefined, { maximumSignificantDigits: 6 }).format(price)}`;
}

/** A fraction as a percentage: 0.0523 is "+5.23%". */
export function formatMemeChange(change: number | null): string {
  if (change === null) return NOTHING;
  const format = getNumberFormat(undefined, { style: 'percent', maximumFractionDigits: 2 });
  const size = format.format(Math.abs(change));
  if (size === format.format(0)) return size;
  return `${change > 0 ? '+' : '-'}${size}`;
}

/** "09:05:30", in the time zone of the phone. */
export function formatTimeOfDay(time: number): string {
  const date = new Date(time);
  return [date.getHours(), date.getMinutes(), date.getSeconds()]
    .map((part) => String(part).padStart(2, '0'))
    .join(':');
}
