import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import { countIn, fieldsOf, queryOf, textIn, textsIn } from '../fields';
import type { LiveInbox } from '../live/LiveInbox';
import type { LiveRooms } from '../live/LiveRooms';
import type { Routes } from './route';

const MOST_NOTICES = 100;

/** Who is on air, and what people were told of it. */
export function createLiveRoutes(rooms: LiveRooms, inbox: LiveInbox): Routes {
  const requireInbox = () => {
    if (!inbox.isOffered) throw new ApiRefusal(404, ApiCode.missing, 'No such path');
  };
  return {
    'GET /live-rooms': (person) => ({ rooms: rooms.listFor(person) }),
    'GET /live-rooms/eligibility': (person, request) => ({
      group: rooms.describeGroup(person, textIn(queryOf(request), 'groupId')),
    }),
    'GET /live-rooms/inbox': (person, request) => {
      requireInbox();
      const limit = countIn(queryOf(request), 'limit', 20, MOST_NOTICES);
      return inbox.page(person, request.query.get('cursor') ?? undefined, limit);
    },
    'POST /live-rooms/inbox/read': (person, request) => {
      requireInbox();
      inbox.read(person, textsIn(fieldsOf(request), 'ids', MOST_NOTICES));
      return { unreadCount: inbox.unreadOf(person) };
    },
  };
}
