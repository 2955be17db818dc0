/*
 * Builds, writes and reads the card that recommends a person. Whether the data comes from a
 * profile, a caller or a message's extra, it passes through `parseContactCard`, so one set of
 * rules holds in both directions. A bad uid or name refuses the card, while a bad picture address
 * is only dropped.
 */
import { isRecord } from '@/api/isRecord';
import { parseUrl } from '@/config/parseUrl';
import { readName } from '../fieldChecks';
import { getImPublicUid, isImPublicQrUid } from '../imQrCode';
import { personName } from '../personName';
import { readCardExtra } from './cardFields';

/** A person recommended to others. */
export interface ContactCard {
  readonly uid: string;
  readonly name: string;
  readonly portraitUri?: string;
}

interface ContactProfile {
  readonly publicUid?: string | null;
  readonly invitationCode?: string | null;
  readonly nickname?: string | null;
  readonly name?: string | null;
  readonly portraitUri?: string | null;
}

const KIND = 'zant.contact';
const MAX_URI = 2048;
/** Control characters, and those that turn the direction of the text after them. */
const UNSAFE_IN_NAME = /[\p{Cc}\u202a-\u202e\u2066-\u2069]/u;

export function parseContactCard(value: unknown): ContactCard | undefined {
  if (!isRecord(value)) return undefined;
  const { uid } = value;
  const name = readName(value.name, 1, 80);
  if (typeof uid !== 'string' || !isImPublicQrUid(uid)) return undefined;
  // Such characters could make the shown name read differently from what it holds.
  if (name === undefined || UNSAFE_IN_NAME.test(name)) return undefined;
  const portraitUri = readPortrait(value.portraitUri);
  return portraitUri === undefined ? { uid, name } : { uid, name, portraitUri };
}

/** The card is good without its picture. */
function readPortrait(value: unknown): string | undefined {
  const url = typeof value === 'string' && value.length <= MAX_URI ? parseUrl(value) : null;
  const isPlain = url?.protocol === 'https:' && url.hostname && !url.username && !url.password;
  return isPlain ? url.href : undefined;
}

export function contactCardFromProfile(profile: ContactProfile): ContactCard | undefined {
  // A profile without a usable uid or name gives undefined here, not an error.
  return parseContactCard({
    uid: getImPublicUid(profile),
    name: personName(profile),
    portraitUri: profile.portraitUri,
  });
}

export function encodeContactCard(candidate: ContactCard): string {
  const card = parseContactCard(candidate);
  if (!card) throw new Error('Invalid contact card');
  // Writes the parsed card, not the candidate, so additional properties are left out. Kind and
  // version must stay as `readCardExtra` expects them, or the card can't be read back.
  return JSON.stringify({ kind: KIND, version: 1, ...card });
}

export function readContactCard(extra: unknown): ContactCard | undefined {
  return parseContactCard(readCardExtra(extra, KIND));
}
