/*
 * Builds the table of handlers by which a room is described, put on air, subscribed to and given
 * robot comments. Three wrappers carry the common path: readRoute takes the room id from the
 * query, changeRoute takes it from the request's fields, and hostRoute adds a check for the host.
 * The room is fetched through rooms.getFor before a handler runs, so the handlers hold only what
 * differs. Going on air and ending are left to rooms, and the lease to air.
 */
import { randomUUID } from 'node:crypto';
import type { StandinRequest } from '../../http';
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import type { Chats } from '../chats/Chats';
import type { Messenger } from '../chats/Messenger';
import { choiceIn, type Fields, fieldsOf, flagIn, noteIn, queryOf, textIn } from '../fields';
import type { Person } from '../people/People';
import type { Routes } from '../routes/route';
import { type LiveRoom, subscriptionOf } from './LiveRoom';
import type { LiveRooms } from './LiveRooms';

const LOCALES = ['zh-CN', 'en-US'] as const;
const ROBOT = JSON.stringify({ source: 'live-robot' });
const LONGEST_COMMENT = 500;

/** One room: as its host runs it, and as others come into it. */
export function createRoomRoutes(rooms: LiveRooms, chats: Chats, messenger: Messenger): Routes {
  const { air } = rooms;
  const readRoute =
    (read: (room: LiveRoom, person: Person) => unknown) =>
    (person: Person, request: StandinRequest) =>
      read(rooms.getFor(person, textIn(queryOf(request), 'roomId')), person);
  const changeRoute =
    (act: (room: LiveRoom, fields: Fields, person: Person) => unknown) =>
    (person: Person, request: StandinRequest) => {
      const fields = fieldsOf(request);
      // A handler that returns nothing answers with an empty object, so a block body without a
      // return is enough for plain success.
      return act(rooms.getFor(person, textIn(fields, 'roomId')), fields, person) ?? {};
    };
  // Being an admin of the stage is not enough here. The check comes before act, so the handler
  // does not run for anybody but the host.
  const hostRoute = (act: (room: LiveRoom, fields: Fields) => unknown) =>
    changeRoute((room, fields, person) => {
      requireHost(room, person);
      return act(room, fields);
    });
  const describe = (room: LiveRoom) => ({ room: rooms.describe(room, room.host) });
  const describeRobot = ({ robot }: LiveRoom) => ({ configured: true, enabled: robot.isOn });

  return {
    'GET /live-rooms/access': readRoute((room, person) => ({
      room: rooms.describe(room, person),
    })),
    'PUT /live-rooms': hostRoute((room, fields) => {
      room.name = textIn(fields, 'name', 80);
      // Leaving out coverUri keeps the present cover; the key has to be sent for it to change.
      if ('coverUri' in fields) room.coverUri = noteIn(fields, 'coverUri');
      return describe(room);
    }),
    'PUT /live-rooms/visibility': hostRoute((room, fields) => {
      room.visibility = choiceIn(fields, 'visibility', ['public', 'group', 'friends']);
      return describe(room);
    }),

    'POST /live-rooms/prepare': hostRoute((room) => {
      if (room.status === 'ended') throw new ApiRefusal(404, ApiCode.missing, 'The room is closed');
    }),
    'POST /live-rooms/state': hostRoute((room, fields) => {
      // Both values are only checked and then dropped.
      choiceIn(fields, 'state', ['live']);
      choiceIn(fields, 'broadcastMode', ['audio', 'video']);
      air.renewLease(room);
      // Sending the state again while on air renews the lease without starting the room a second
      // time.
      if (room.status === 'waiting') rooms.goOnAir(room);
    }),
    'POST /live-rooms/heartbeat': hostRoute((room) => air.keepAlive(room)),
    'POST /live-rooms/close': hostRoute((room) => rooms.end(room)),

    'GET /live-rooms/presence': readRoute((room) => rooms.describePresence(room)),
    // Who is there shows in the media room.
    'POST /live-rooms/presence': changeRoute((_room, fields) => {
      choiceIn(fields, 'state', ['active']);
    }),
    'GET /live-rooms/subscription': readRoute(subscriptionOf),
    'PUT /live-rooms/subscription': changeRoute((room, fields, person) => {
      // Both flags are read before the entry is replaced, so a request that fails on the second
      // leaves the old pair whole.
      const memberNotify = flagIn(fields, 'memberNotify');
      const followerNotify = flagIn(fields, 'followerNotify');
      room.subscriptions.set(person, { memberNotify, followerNotify });
      return subscriptionOf(room, person);
    }),
    'GET /live-rooms/share-targets': readRoute(({ groupIds }) => ({ groupIds })),

    'GET /live-rooms/robot-config': readRoute(describeRobot),
    'PUT /live-rooms/robot-config': hostRoute((room, fields) => {
      room.robot.isOn = flagIn(fields, 'enabled');
      return describeRobot(room);
    }),
    'GET /live-rooms/robot-comments': readRoute(({ robot }) => ({ comments: robot.comments })),
    'POST /live-rooms/robot-comments': hostRoute(({ robot }, fields) => {
      const locale = choiceIn(fields, 'locale', LOCALES);
      const content = textIn(fields, 'content', LONGEST_COMMENT);
      robot.comments.push({ id: randomUUID(), locale, content });
    }),
    'DELETE /live-rooms/robot-comments': hostRoute(({ robot }, fields) => {
      const commentId = textIn(fields, 'commentId');
      // An unknown id filters nothing out and still succeeds.
      robot.comments = robot.comments.filter(({ id }) => id !== commentId);
    }),
    'POST /live-rooms/robot-comments/trigger': hostRoute(({ id, host, robot }, fields) => {
      const locale = choiceIn(fields, 'locale', LOCALES);
      // New comments go to the end of the list, so the oldest one in the locale is posted; a later
      // one in the same locale has its turn once the first is deleted.
      const comment = robot.comments.find((one) => one.locale === locale);
      if (!comment) throw new ApiRefusal(409, ApiCode.refused, 'The robot has nothing to say');
      // The message is posted from the host's side of the chat; its extra field marks it as the
      // robot's.
      messenger.post(chats.side(host, 'CHATROOM', id), {
        clientMessageId: randomUUID(),
        objectName: 'RC:TxtMsg',
        content: { content: comment.content, extra: ROBOT },
      });
    }),
  };
}

function requireHost({ host }: LiveRoom, person: Person): void {
  if (host !== person) throw new ApiRefusal(403, ApiCode.permission, 'Not your room');
}
