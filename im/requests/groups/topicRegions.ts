/*
 * Looks up places for a topic: countries, then the subdivisions of a country, then cities page by
 * page. The three lookups share one path and differ in the level and the search parameters that go
 * with it. Lists are checked entry by entry, and one bad entry fails the whole answer with the
 * region error.
 */
import { getAppApiBaseUrl } from '@/config/environment';
import {
  hasShape,
  isBetween,
  isFlag,
  isListOf,
  isText,
  type RecordShape,
} from '../../model/recordShape';
import { isFilledText, toRecord } from '../answers';
import { imRequest } from '../imRequest';
import { groupPath } from './groupPath';

interface Region {
  readonly code: string;
  readonly name: string;
  readonly nativeName: string;
}

export interface GroupTopicCountry extends Region {
  readonly hasSubdivisions: boolean;
}

export interface GroupTopicSubdivision extends Region {
  readonly hasCities: boolean;
}

export interface GroupTopicCityPage {
  readonly items: readonly Region[];
  readonly hasMore: boolean;
  readonly nextOffset: number;
}

const MAX_COUNTRIES = 300;
const MAX_CITIES = 50;

const REGION: RecordShape<Region> = { code: isFilledText, name: isText, nativeName: isText };
/**
 * The spread stands first so that the stricter check of the code replaces the one from REGION:
 * 'DE' fits, 'de' and 'DEU' do not.
 */
const COUNTRY: RecordShape<GroupTopicCountry> = {
  ...REGION,
  code: (code) => isText(code) && /^[A-Z]{2}$/.test(code),
  hasSubdivisions: isFlag,
};
const SUBDIVISION: RecordShape<GroupTopicSubdivision> = { ...REGION, hasCities: isFlag };
const CITIES: RecordShape<GroupTopicCityPage> = {
  items: isListOf((value) => hasShape(value, REGION), MAX_CITIES),
  hasMore: isFlag,
  nextOffset: isBetween(0),
};

export async function getGroupTopicCountries(
  groupId: string,
  signal: AbortSignal,
): Promise<readonly GroupTopicCountry[]> {
  const { countries } = toRecord(await call(groupId, { level: 'countries' }, signal));
  return requireList(countries, COUNTRY, MAX_COUNTRIES);
}

export async function getGroupTopicSubdivisions(
  groupId: string,
  countryCode: string,
  signal: AbortSignal,
): Promise<readonly GroupTopicSubdivision[]> {
  const answer = toRecord(await call(groupId, { level: 'subdivisions', countryCode }, signal));
  // The answer names its country, so subdivisions of another one are not taken for these.
  if (answer.countryCode !== countryCode) throw invalidRegion();
  // No maximum is given here, unlike for countries and cities.
  return requireList(answer.subdivisions, SUBDIVISION);
}

export async function getGroupTopicCities(
  groupId: string,
  countryCode: string,
  subdivisionCode: string,
  q: string,
  offset: number,
  signal: AbortSignal,
): Promise<GroupTopicCityPage> {
  const question = { level: 'cities', countryCode, subdivisionCode, q, offset };
  const page = await call(groupId, question, signal);
  // A page that promises more must move forward. At offset 50, hasMore with a nextOffset of 50
  // would send a caller to the same page again and again. On the last page nextOffset is not
  // compared.
  const leadsOn = hasShape(page, CITIES) && (!page.hasMore || page.nextOffset > offset);
  if (!leadsOn) throw invalidRegion();
  return page;
}

/** All regions in one file. */
export function getGroupTopicRegionCatalogUrl(): string {
  // The leading slash starts the path at the root of the host, so a path in the base URL would be
  // dropped.
  return new URL('/app/im/regions/data', getAppApiBaseUrl()).href;
}

function requireList<T extends object>(
  value: unknown,
  shape: RecordShape<T>,
  max?: number,
): readonly T[] {
  if (!isListOf((entry) => hasShape(entry, shape), max)(value)) throw invalidRegion();
  // The cast rests on the check above, which has held the entries against the shape.
  return value as readonly T[];
}

function call(
  groupId: string,
  searchParams: Readonly<Record<string, string | number>>,
  signal: AbortSignal,
): Promise<unknown> {
  return imRequest(groupPath(groupId, 'topics', 'regions'), { searchParams, signal });
}

function invalidRegion(): Error {
  return new Error('IM_GROUP_TOPIC_REGION_INVALID');
}
