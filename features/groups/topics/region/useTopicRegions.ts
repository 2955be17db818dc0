/*
 * Reads the countries, subdivisions and cities for a region, and holds which level is open, what
 * was typed and which page of cities is shown. Countries and subdivisions are filtered here as the
 * user types. Cities are looked for by the service, so their query waits for a pause in typing and
 * their pages follow an offset.
 */
import { useEffect, useState } from 'react';
import type { GroupTopicRegion } from '@/im/model/groups/groupTopics';
import {
  type GroupTopicCityPage,
  type GroupTopicCountry,
  type GroupTopicSubdivision,
  getGroupTopicCities,
  getGroupTopicCountries,
  getGroupTopicSubdivisions,
} from '@/im/requests/groups/topicRegions';
import { useCommunityResource } from '@/im/session/topics/useCommunityResource';
import { useKeptValue } from '@/im/session/topics/useKeptValue';
import { useLanguage } from '@/ui/i18n/t';
import {
  cityChoices,
  countryChoices,
  findRegionChoices,
  type RegionLevel,
  subdivisionChoices,
} from './regionChoices';

const TYPING_MS = 300;
/**
 * Used for stepping back only, as the offset of the next page comes from the service. From 100 it
 * goes to 50, and from 30 to 0 rather than below it.
 */
const CITIES_PER_PAGE = 50;

export type TopicRegions = ReturnType<typeof useTopicRegions>;

/** The places of each level, of which one may be open to choose from. Never inside a sheet. */
export function useTopicRegions(groupId: string, region: GroupTopicRegion) {
  const language = useLanguage();
  const { countryCode, subdivisionCode } = region;
  const [level, setLevel] = useState<RegionLevel | null>(null);
  const [text, setText] = useState('');
  /** Of the cities: the service looks for them. */
  const [search, setSearch] = useState({ query: '', offset: 0 });
  useEffect(() => {
    // A new query starts at its first page, since the old offset means nothing in other results.
    const timer = setTimeout(() => setSearch({ query: text.trim(), offset: 0 }), TYPING_MS);
    // Each keystroke cancels the timer before it: three letters typed quickly make one search, not
    // three.
    return () => clearTimeout(timer);
  }, [text]);

  const countries = useCommunityResource<readonly GroupTopicCountry[]>(
    `group-topic-countries:${groupId}`,
    (signal) => getGroupTopicCountries(groupId, signal),
  );
  // The last argument says whether there is anything to ask for, which without a country there
  // isn't.
  const subdivisions = useCommunityResource<readonly GroupTopicSubdivision[]>(
    `group-topic-subdivisions:${groupId}:${countryCode}`,
    (signal) => getGroupTopicSubdivisions(groupId, countryCode, signal),
    countryCode !== '',
  );
  const { query, offset } = search;
  // The key names everything the request depends on, so another query or page is another resource.
  // Cities are wanted only while their level is open.
  const cities = useCommunityResource<GroupTopicCityPage>(
    ['group-topic-cities', groupId, countryCode, subdivisionCode, query, offset].join(':'),
    (signal) => getGroupTopicCities(groupId, countryCode, subdivisionCode, query, offset, signal),
    level === 'city' && countryCode !== '',
  );

  // The buttons stay where they are while the page is covered.
  const country = useKeptValue(groupId, countries)?.find(({ code }) => code === countryCode);
  const subdivision = useKeptValue(countryCode, subdivisions)?.find(
    ({ code }) => code === subdivisionCode,
  );
  // Functions, so that only the rows of the open level are built.
  const choices = {
    country: () => findRegionChoices(countryChoices(countries.value ?? []), text, language),
    subdivision: () =>
      findRegionChoices(subdivisionChoices(subdivisions.value ?? [], region), text, language),
    // Not filtered by the text again, because the service has already applied the query.
    city: () => cityChoices(cities.value?.items ?? [], region),
  };
  const source = { country: countries, subdivision: subdivisions, city: cities };
  // Keeps the query and moves only the offset.
  const turnTo = (next: number) => setSearch({ query, offset: next });
  return {
    level,
    text,
    setText,
    country,
    hasSubdivisions: country?.hasSubdivisions === true,
    hasCities: subdivision?.hasCities === true,
    choices: level ? choices[level]() : [],
    /** What the open level is read from. */
    resource: source[level ?? 'country'],
    previous:
      level === 'city' && offset > 0 ? () => turnTo(Math.max(0, offset - CITIES_PER_PAGE)) : null,
    next:
      level === 'city' && cities.value?.hasMore
        ? () => turnTo(cities.value?.nextOffset ?? 0)
        : null,
    open: (next: RegionLevel) => {
      setText('');
      // Set at once instead of being left to the timer, or a reopened list of cities would first
      // ask for the old query.
      setSearch({ query: '', offset: 0 });
      setLevel(next);
    },
    // Leaves the text as it is; the next opening clears it.
    close: () => setLevel(null),
  };
}
