/*
 * Sends a query to the messaging service and turns the raw answer into messages that a screen can
 * show. `valid` is asked before the request and after it, so an answer that nobody waits for ends
 * as an empty result that hasn't failed. A failed request is reported and marked as `failed`,
 * while a single record that can't be mapped costs only itself.
 */
import { captureError } from '@/api/log/captureError';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { toNativeImMessage } from '@/im/model/toNativeImMessage';
import type { ImTransportEnvelope } from '@/im/model/transportEnvelope';
import { mapTransportMessage } from '@/im/model/wireMapping';
import { type ImRecord, recordsIn } from '@/im/requests/answers';
import { searchTransportMessages } from '@/im/requests/transportRequests';

export interface DeviceMessageSearch {
  readonly messages: readonly NativeImMessage[];
  readonly failed: boolean;
}

const NOTHING: DeviceMessageSearch = { messages: [], failed: false };

/** Asks the service, which knows more than the phone holds. `valid` tells whether anybody still waits. */
export async function searchNativeImDeviceMessages(
  query: string,
  userId: string,
  valid: () => boolean,
): Promise<DeviceMessageSearch> {
  if (!valid()) return NOTHING;
  try {
    const answer = await searchTransportMessages(query);
    return valid() ? { messages: readMessages(answer, userId), failed: false } : NOTHING;
  } catch (error) {
    captureError(error, { operation: 'native_im_message_search' });
    return { messages: [], failed: true };
  }
}

/** One client's odd message must not hide those of all others: it is left out and reported. */
function readMessages(answer: ImRecord, userId: string): readonly NativeImMessage[] {
  const failures: unknown[] = [];
  const messages = recordsIn(answer, 'messages').flatMap((record) => {
    try {
      const message = mapTransportMessage(record as unknown as ImTransportEnvelope, userId);
      // An empty list makes `flatMap` leave out a record that maps to no message.
      return toNativeImMessage(message, userId) ?? [];
    } catch (error) {
      failures.push(error);
      return [];
    }
  });
  if (failures.length > 0) {
    // One report stands for all failures of an answer, so that many odd messages don't flood the
    // log.
    captureError(failures[0], { operation: 'native_im_message_search_read' });
  }
  return messages.filter(({ recalled }) => !recalled);
}
