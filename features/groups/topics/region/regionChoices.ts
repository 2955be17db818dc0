/*
 * Turns the places that the service lists into rows, each carrying the whole region that results
 * from choosing it. A country or a subdivision starts from the empty region, so whatever was
 * chosen below it falls away, while a city is added to the region as it stands. Searching works on
 * the finished rows.
 */
import { emptyGroupTopicProfile, type GroupTopicRegion } from '@/im/model/groups/groupTopics';
import type {
  GroupTopicCityPage,
  GroupTopicCountry,
  GroupTopicSubdivision,
} from '@/im/requests/groups/topicRegions';
import { groupTopicFlag } from '../../../chat-kit/groupTopics';

export type RegionLevel = 'country' | 'subdivision' | 'city';

export interface RegionChoice {
  readonly key: string;
  readonly label: string;
  /** What the region is once this is chosen. */
  readonly region: GroupTopicRegion;
}

interface Place {
  readonly name: string;
  readonly nativeName: string;
}

/**
 * One shared object. Most functions copy it, but `nowhere` hands out the object itself, so a
 * region must never be changed in place.
 */
const { region: NOWHERE } = emptyGroupTopicProfile();

export function countryChoices(countries: readonly GroupTopicCountry[]): readonly RegionChoice[] {
  return countries.map(({ code, name, nativeName }) => ({
    key: code,
    label: `${groupTopicFlag(code)} ${name} · ${nativeName || name}`,
    region: { ...NOWHERE, countryCode: code },
  }));
}

export function subdivisionChoices(
  subdivisions: readonly GroupTopicSubdivision[],
  { countryCode }: GroupTopicRegion,
): readonly RegionChoice[] {
  return subdivisions.map((place) => ({
    key: place.code,
    label: placeLabel(place),
    region: {
      ...NOWHERE,
      countryCode,
      subdivisionCode: place.code,
      subdivisionName: place.name,
    },
  }));
}

export function cityChoices(
  cities: GroupTopicCityPage['items'],
  region: GroupTopicRegion,
): readonly RegionChoice[] {
  // Country and subdivision are kept, and only the city's code and name are replaced.
  return cities.map((place) => ({
    key: place.code,
    label: placeLabel(place),
    region: { ...region, cityCode: place.code, cityName: place.name },
  }));
}

/** Also finds a place by its code. */
export function findRegionChoices(
  choices: readonly RegionChoice[],
  text: string,
  language: string,
): readonly RegionChoice[] {
  // Blank text becomes an empty string, which every row contains, so all of them stay. Both sides
  // are lowered by the rules of the same language, as Turkish, for one, lowers `I` differently.
  const sought = text.trim().toLocaleLowerCase(language);
  return choices.filter(({ key, label }) =>
    `${label} ${key}`.toLocaleLowerCase(language).includes(sought),
  );
}

export function withoutCity(region: GroupTopicRegion): GroupTopicRegion {
  return { ...region, cityCode: '', cityName: '' };
}

/**
 * The city goes too, as it lies within the subdivision.
 */
export function withoutSubdivision({ countryCode }: GroupTopicRegion): GroupTopicRegion {
  return { ...NOWHERE, countryCode };
}

export function nowhere(): GroupTopicRegion {
  return NOWHERE;
}

function placeLabel({ name, nativeName }: Place): string {
  // `Munich` with `München` gives `Munich · München`, while equal names are shown once.
  return nativeName && nativeName !== name ? `${name} · ${nativeName}` : name;
}
