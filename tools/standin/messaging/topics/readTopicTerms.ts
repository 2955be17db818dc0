/*
 * Reads the terms of a topic out of a request and keeps only those that it names. The result is
 * therefore partial: laid over other terms, as Topics.create does, it leaves the rest standing.
 * Access and profile are taken as a whole, so a request that sends one of them must send all its
 * required parts.
 */
import { isRecord } from '../../http';
import { invalidRequest } from '../../wallet-core/envelope';
import { choiceIn, type Fields, flagIn, noteIn, textIn, textsIn, wholeIn } from '../fields';
import type { Audience, Region, TopicTerms } from './topic';

const TEMPLATES = ['discussion', 'announcement', 'staff', 'identity'] as const;
const MODES = ['members', 'moderators', 'titles'] as const;
/**
 * Must name the same keys as Region. The cast in readRegion hides a difference from the compiler.
 */
const REGION = ['countryCode', 'subdivisionCode', 'subdivisionName', 'cityCode', 'cityName'];

/** Whatever a request says of a topic. */
export function readTopicTerms(fields: Fields): Partial<TopicTerms> {
  const { access, profile, governance } = fields;
  // Only undefined counts as left out; an empty string is there and can clear a description.
  const has = (name: string) => fields[name] !== undefined;
  // The limit lies within governance in a request but directly in the terms: a governance with
  // moderatorLimit 5 becomes moderatorLimit 5.
  return {
    ...(has('title') && { title: textIn(fields, 'title', 80).trim() }),
    ...(has('description') && { description: noteIn(fields, 'description') }),
    ...(has('categoryName') && { categoryName: noteIn(fields, 'categoryName', 80) }),
    ...(has('template') && { template: choiceIn(fields, 'template', TEMPLATES) }),
    ...(has('membersCanViewProfiles') && {
      membersCanViewProfiles: flagIn(fields, 'membersCanViewProfiles'),
    }),
    ...(isRecord(access) && {
      access: { read: readAudience(access.read), post: readAudience(access.post) },
    }),
    ...(isRecord(profile) && {
      profile: { portraitUri: noteIn(profile, 'portraitUri', 128), region: readRegion(profile) },
    }),
    ...(isRecord(governance) && { moderatorLimit: wholeIn(governance, 'moderatorLimit', 1, 30) }),
  };
}

function readAudience(value: unknown): Audience {
  // Also reached when access has only read or only post, since the other one is then undefined.
  if (!isRecord(value)) throw invalidRequest('access is incomplete');
  return { mode: choiceIn(value, 'mode', MODES), titleIds: textsIn(value, 'titleIds', 8) };
}

function readRegion({ region }: Fields): Region {
  if (!isRecord(region)) throw invalidRequest('region is missing');
  return Object.fromEntries(REGION.map((name) => [name, noteIn(region, name)])) as Region;
}
