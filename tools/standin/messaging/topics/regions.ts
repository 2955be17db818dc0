/*
 * Answers from a fixed table which countries, subdivisions or cities there are, one level per
 * request. The code chosen at one level is sent along to get the next. An unknown code gives an
 * empty list, whereas an unknown level is refused. Only cities are searched and split into pages.
 */
import { invalidRequest } from '../../wallet-core/envelope';
import type { Fields } from '../fields';

const MOST_CITIES = 50;

type Place = { code: string; name: string; nativeName: string };
type Subdivision = Place & { cities: Place[] };

/**
 * Has to stand above COUNTRIES, which calls it while the module loads. nameTowns may stand below,
 * because function declarations are hoisted.
 */
const place = (code: string, name: string, nativeName = name): Place => ({
  code,
  name,
  nativeName,
});

/**
 * Covers the different depths: Singapore has no subdivisions, Shanghai no cities, and Tokyo has
 * 320 towns, which makes seven pages of at most 50.
 */
const COUNTRIES: (Place & { subdivisions: Subdivision[] })[] = [
  {
    ...place('CN', 'China', '中国'),
    subdivisions: [
      {
        ...place('CN-GD', 'Guangdong', '广东省'),
        cities: [
          place('CN-GD-1', 'Guangzhou', '广州市'),
          place('CN-GD-3', 'Shenzhen', '深圳市'),
          place('CN-GD-4', 'Zhuhai', '珠海市'),
        ],
      },
      { ...place('CN-SH', 'Shanghai', '上海市'), cities: [] },
    ],
  },
  {
    ...place('DE', 'Germany', 'Deutschland'),
    subdivisions: [
      {
        ...place('DE-BY', 'Bavaria', 'Bayern'),
        cities: [place('DE-BY-1', 'Munich', 'München'), place('DE-BY-2', 'Nuremberg', 'Nürnberg')],
      },
    ],
  },
  {
    ...place('JP', 'Japan', '日本'),
    subdivisions: [{ ...place('JP-13', 'Tokyo', '東京都'), cities: nameTowns(320) }],
  },
  { ...place('SG', 'Singapore'), subdivisions: [] },
];

/** More than a page of them holds. */
function nameTowns(count: number): Place[] {
  return Array.from({ length: count }, (_, index) =>
    place(`JP-13-${index + 1}`, `Town ${index + 1}`, `町${index + 1}`),
  );
}

/** Places at which a topic may lie, level by level. */
export function listRegions({ level, countryCode, subdivisionCode, q, offset }: Fields) {
  // The defaults turn a missing or unknown country into an empty list, so the cases below need no
  // check of their own.
  const { subdivisions = [] } = COUNTRIES.find(({ code }) => code === countryCode) ?? {};
  switch (level) {
    // The parts themselves are left out and only reported as present or not, which tells whether
    // asking for the next level is worthwhile.
    case 'countries':
      return {
        countries: COUNTRIES.map(({ subdivisions: parts, ...country }) => ({
          ...country,
          hasSubdivisions: parts.length > 0,
        })),
      };
    case 'subdivisions':
      return {
        countryCode,
        subdivisions: subdivisions.map(({ cities, ...subdivision }) => ({
          ...subdivision,
          hasCities: cities.length > 0,
        })),
      };
    case 'cities': {
      const { cities = [] } = subdivisions.find(({ code }) => code === subdivisionCode) ?? {};
      const sought = String(q ?? '').toLowerCase();
      // Both names are searched at once, without regard to case: "münch" and "munich" find the
      // same city. An empty search matches all.
      const found = cities.filter(({ name, nativeName }) =>
        `${name} ${nativeName}`.toLowerCase().includes(sought),
      );
      const start = Number(offset ?? 0);
      // Also the end of this page. Of 320 towns, offset 50 gives 50 to 99 and goes on at 100;
      // offset 300 gives the last 20, stops at 320 and has no more.
      const nextOffset = Math.min(start + MOST_CITIES, found.length);
      const hasMore = nextOffset < found.length;
      return { items: found.slice(start, nextOffset), hasMore, nextOffset };
    }
    default:
      throw invalidRequest('level is unknown');
  }
}
