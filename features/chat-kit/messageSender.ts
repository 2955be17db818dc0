import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { personName } from '@/im/model/personName';
import type { ImRecord } from '@/im/requests/answers';
import { recordText } from '../messaging-kit/recordText';

/** Whoever a message is from, as far as their profile or the message itself tells. */
export function describeMessageSender(message: NativeImMessage, profile: ImRecord | undefined) {
  const { senderDisplay } = message;
  return {
    name:
      personName(profile) ||
      senderDisplay?.nickname ||
      senderDisplay?.name ||
      recordText(profile, 'address'),
    portraitUri: recordText(profile, 'portraitUri') || senderDisplay?.portraitUri,
    address: recordText(profile, 'address'),
  };
}
