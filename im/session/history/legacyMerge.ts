import { invalidateGeneratedLegacyMedia } from '@/im/model/legacyMedia';
import { mergeNativeImMessages } from '@/im/model/mergeMessages';
import {
  isNativeImPendingMessage,
  NATIVE_IM_HISTORY_PAGE_SIZE,
  NATIVE_IM_INITIAL_HISTORY_LIMIT,
  type NativeImMessageMap,
} from '@/im/model/messageBudget';
import { isLegacyMessage } from '@/im/model/messageRules';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import type { LegacyImHistoryPage } from '@/im/storage/legacy/createPageReader';
import { changeNativeImMessages } from '../conversationMessages';

type Messages = readonly NativeImMessage[];

/** How much of the older history a chat begins with, beside `reserved` messages of the service. */
export function legacyOpeningLimit(messages: Messages, reserved: number): number {
  const settled = messages.filter((message) => !isNativeImPendingMessage(message)).length;
  const room = NATIVE_IM_INITIAL_HISTORY_LIMIT - settled - reserved;
  return Math.min(NATIVE_IM_HISTORY_PAGE_SIZE, Math.max(0, room));
}

/** Nothing of the older history shows that was sent up to `boundary`. */
export function mergeLegacyPage(
  held: NativeImMessageMap,
  key: string,
  page: LegacyImHistoryPage,
  boundary: number,
  isEarlier: boolean,
): NativeImMessageMap {
  const isShown = (message: NativeImMessage) =>
    !isLegacyMessage(message) || message.sentTime > boundary;
  const messages = page.mediaCacheRebuilt ? dropGeneratedMedia(held) : held;
  return changeNativeImMessages(messages, key, (list) => {
    const kept = list.every(isShown) ? list : list.filter(isShown);
    return mergeNativeImMessages(
      kept,
      page.messages.filter(isShown),
      isEarlier ? 'earlier' : 'latest',
    );
  });
}

/** The older history's reader has thrown away the files that it had saved. */
function dropGeneratedMedia(held: NativeImMessageMap): NativeImMessageMap {
  return new Map(
    Array.from(held, ([key, messages]) => [key, messages.map(invalidateGeneratedLegacyMedia)]),
  );
}
