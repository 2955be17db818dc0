/*
 * Lists and opens live rooms, changes their covers and serves the inbox of notices about them.
 * Opening a room first looks for a matching one of the same host and gives that back, so asking
 * twice does not make two. The inbox and the categories are optional, and their paths answer as
 * unknown while the service lacks them.
 */
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import { choiceIn, countIn, fieldsOf, queryOf, textIn, textsIn } from '../fields';
import type { LiveInbox } from '../live/LiveInbox';
import { typeOf } from '../live/LiveRoom';
import type { LiveRooms } from '../live/LiveRooms';
import type { MediaStore } from '../media/MediaStore';
import { readFormText } from '../media/readFormFile';
import { keepFormFile } from './mediaRoutes';
import type { Routes } from './route';

const MOST_NOTICES = 100;
const MOST_GROUPS = 20;

/** Who is on air, and what people were told of it. */
export function createLiveRoutes(rooms: LiveRooms, inbox: LiveInbox, store: MediaStore): Routes {
  // Both inbox routes call this before they read the request, so without an inbox even a malformed
  // request gets the 404.
  const requireInbox = () => {
    if (!inbox.isOffered) throw new ApiRefusal(404, ApiCode.missing, 'No such path');
  };
  return {
    'GET /live-rooms': (person) => ({ rooms: rooms.listFor(person) }),
    'POST /live-rooms': (person, request) => {
      const fields = fieldsOf(request);
      const type = choiceIn(fields, 'type', ['group', 'personal']);
      // The presence of the key decides, not its value: a body with sourceGroupIds is read as a
      // list even if sourceGroupId is there too. A personal room ignores both.
      const several = 'sourceGroupIds' in fields;
      const groupIds =
        type === 'personal'
          ? []
          : several
            ? textsIn(fields, 'sourceGroupIds', MOST_GROUPS)
            : [textIn(fields, 'sourceGroupId')];
      // One room for oneself, and one for each choice of groups.
      const standing = rooms
        .hostedBy(person)
        .find((room) => typeOf(room) === type && String(room.groupIds) === String(groupIds));
      // When a room stands already, the name, visibility and other details in the request are
      // neither read nor applied, and reused is true.
      const room =
        standing ??
        rooms.create(person, {
          name: textIn(fields, 'name', 80),
          groupIds,
          visibility: choiceIn(fields, 'visibility', ['public', 'group', 'friends']),
          broadcastMode: choiceIn(fields, 'broadcastMode', ['audio', 'video']),
          ...('categoryId' in fields && { categoryId: textIn(fields, 'categoryId') }),
        });
      return { reused: standing !== undefined, room: rooms.describe(room, person) };
    },
    'POST /live-rooms/media': (person, request) => {
      const room = rooms.get(readFormText(request, 'roomId'));
      // The host check precedes keepFormFile, so nobody else's image reaches the store.
      if (room.host !== person) throw new ApiRefusal(403, ApiCode.permission, 'Not your room');
      const file = keepFormFile(store, person, request, 'image');
      room.coverUri = store.addressOf(file.id, 'preview');
      // A title that was changed with the cover comes along.
      room.name = readFormText(request, 'name') || room.name;
      return { room: rooms.describe(room, person) };
    },
    'GET /live-rooms/metadata-config': () => {
      const { categories } = rooms;
      // No categories at all means that the path is unknown, whereas an empty list is an answer
      // with enabled false.
      if (!categories) throw new ApiRefusal(404, ApiCode.missing, 'No such path');
      return { enabled: categories.length > 0, categories };
    },
    'GET /live-rooms/eligibility': (person, request) =>
      rooms.describeEligibility(person, request.query.get('groupId')),
    'GET /live-rooms/inbox': (person, request) => {
      requireInbox();
      const limit = countIn(queryOf(request), 'limit', 20, MOST_NOTICES);
      return inbox.page(person, request.query.get('cursor') ?? undefined, limit);
    },
    'POST /live-rooms/inbox/read': (person, request) => {
      requireInbox();
      inbox.read(person, textsIn(fieldsOf(request), 'ids', MOST_NOTICES));
      // Counted after the notices are marked, so the number already leaves them out.
      return { unreadCount: inbox.unreadOf(person) };
    },
  };
}
