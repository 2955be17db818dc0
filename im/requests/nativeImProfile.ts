/*
 * Reads a user's profile out of a loose record and compares two such profiles. The parser insists
 * on a user id but is lenient with the other named fields.
 */
import { type ImRecord, isFilledText } from '@/im/requests/answers';

/** What the service tells of a user; fields that aren't named here pass as they come. */
export interface NativeImProfile extends ImRecord {
  readonly userId: string;
  readonly name?: string;
  readonly nickname?: string;
  readonly portraitUri?: string;
  readonly publicUid?: string;
  readonly socialUid?: string;
  readonly selectedAvatarFrame?: string;
  readonly socialHandle?: string;
  readonly address?: string;
}

/** Undefined for a record that names nobody. */
export function parseNativeImProfile(record: ImRecord): NativeImProfile | undefined {
  const { userId } = record;
  if (!isFilledText(userId)) return undefined;
  // A value of the wrong type, such as null or 7, counts as missing and doesn't spoil the profile.
  const text = (field: string) => {
    const value = record[field];
    return typeof value === 'string' ? value : undefined;
  };
  // The raw record goes first, so the checked fields below override it. They are set even when
  // undefined.
  return {
    ...record,
    userId,
    name: text('name'),
    nickname: text('nickname'),
    portraitUri: text('portraitUri'),
    publicUid: text('publicUid'),
    socialUid: text('socialUid'),
    selectedAvatarFrame: text('selectedAvatarFrame'),
    socialHandle: text('socialHandle'),
    address: text('address'),
  };
}

/** Field by field. */
export function isSameProfile(one: NativeImProfile, other: NativeImProfile): boolean {
  const fields = Object.keys(one);
  // Equal key counts alone could hide a differently named field, hence `in`. Nested objects are
  // equal only if they are the same object.
  return (
    fields.length === Object.keys(other).length &&
    fields.every((field) => field in other && Object.is(one[field], other[field]))
  );
}
