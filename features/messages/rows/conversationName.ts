/*
 * Takes the first name that isn't empty, from the user's own down to the profile's address. The
 * `||` matters: with `??`, an empty text would end the search.
 */
import { getImPublicUid } from '@/im/model/imQrCode';
import { personName } from '@/im/model/personName';
import type { ImRecord } from '@/im/requests/answers';
import { recordText } from '../../messaging-kit/recordText';

interface Named {
  /** As the user calls them. */
  readonly displayName?: string;
  readonly group?: ImRecord;
  readonly profile?: ImRecord;
}

export function conversationName({ displayName, group, profile }: Named): string {
  return (
    displayName ||
    recordText(group, 'remark') ||
    recordText(group, 'name') ||
    personName(profile) ||
    getImPublicUid(profile) ||
    recordText(profile, 'address')
  );
}
