/*
 * Lists the live rooms through one shared read, made once for the module from the path, the time
 * an answer counts as fresh, and the request itself.
 */
import { type ImRecord, recordsIn } from './answers';
import { imRequest } from './imRequest';
import { createImDirectoryProjectionRead } from './projectionRead';
import { IM_ROOT } from './requestPath';

export const IM_LIVE_ROOM_LIST_FRESH_MS = 15_000;
const PATH = `${IM_ROOT}/live-rooms`;

const readRooms = createImDirectoryProjectionRead(PATH, IM_LIVE_ROOM_LIST_FRESH_MS, async () =>
  recordsIn(await imRequest(PATH), 'rooms'),
);

export function listImLiveRooms(
  options: { readonly reuseRecent?: boolean } = {},
): Promise<readonly ImRecord[]> {
  // Leaving the option out counts as false.
  return readRooms(options.reuseRecent === true);
}
