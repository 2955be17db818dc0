/*
 * Translates requests about microphones, presenters and admins into calls on a room's stage, and
 * turns the results into plain replies. Most handlers find the room by the roomId sent; the two
 * decisions find it through the id of the microphone request instead. The stage keeps the state
 * and enforces the limits, while the refusals for people who are not managers lie here, so a new
 * handler has to use a managing wrapper or check by itself. Persons are reduced to their userId in
 * the replies.
 */
import type { StandinRequest } from '../../http';
import { ApiCode, ApiRefusal, invalidRequest } from '../../wallet-core/envelope';
import { choiceIn, type Fields, fieldsOf, flagIn, queryOf, textIn } from '../fields';
import type { People, Person } from '../people/People';
import type { Routes } from '../routes/route';
import type { LiveRoom } from './LiveRoom';
import type { LiveRooms } from './LiveRooms';
import type { MicRequest } from './LiveStage';

/** Who speaks in the rooms, and who helps to run them. */
export function createStageRoutes(rooms: LiveRooms, people: People, now: () => number): Routes {
  const readRoute =
    (read: (room: LiveRoom, person: Person) => unknown) =>
    (person: Person, request: StandinRequest) =>
      read(rooms.getFor(person, textIn(queryOf(request), 'roomId')), person);
  /** For managers only; most changes concern somebody else. */
  const manageRoute =
    (act: (room: LiveRoom, fields: Fields, other: () => Person) => unknown) =>
    (person: Person, request: StandinRequest) => {
      const fields = fieldsOf(request);
      const room = rooms.getFor(person, textIn(fields, 'roomId'));
      requireManager(room, person);
      // The other person is looked up only when the handler asks, so clearing the requests needs
      // no userId.
      return act(room, fields, () => people.get(textIn(fields, 'userId'))) ?? {};
    };
  const manageRead = (read: (room: LiveRoom) => unknown) =>
    readRoute((room, person) => {
      requireManager(room, person);
      return read(room);
    });

  return {
    'POST /live-rooms/mic-requests': (person, request) => {
      const room = rooms.getFor(person, textIn(fieldsOf(request), 'roomId'));
      return describeRequest(room, room.stage.ask(person, now()));
    },
    'GET /live-rooms/mic-request': readRoute((room, person) => {
      const request = room.stage.requestOf(person);
      // Without an open request the value is undefined, and the reply arrives as an empty object.
      return { request: request && describeRequest(room, request) };
    }),
    'GET /live-rooms/mic-requests': manageRead((room) => ({
      requests: room.stage.openRequests.map((request) => describeRequest(room, request)),
    })),
    'POST /live-rooms/mic-requests/decision': (person, request) => {
      const fields = fieldsOf(request);
      const action = choiceIn(fields, 'action', ['approve', 'reject', 'cancel']);
      const { room, request: asked } = rooms.findRequest(textIn(fields, 'requestId'));
      // Approving and rejecting are for managers, cancelling is for the person whose request it
      // is; not even the host may cancel for another.
      if (action !== 'cancel') requireManager(room, person);
      else if (asked.person !== person) throw forbidden();
      const results = { approve: 'approved', reject: 'rejected', cancel: 'cancelled' } as const;
      room.stage.decide(asked, results[action]);
      return describeRequest(room, asked);
    },
    'POST /live-rooms/mic-requests/clear': manageRoute(({ stage }) => {
      // The getter gives a new array, so statuses can change during the loop. Speakers and invited
      // people are in it too, hence the check for pending.
      for (const request of stage.openRequests) {
        if (request.status === 'pending') stage.decide(request, 'rejected');
      }
    }),
    'POST /live-rooms/mic-invitations': manageRoute((room, _fields, other) => {
      // Presence is checked first because invite can seat somebody right away: a pending request
      // is approved by it.
      if (!rooms.air.isThere(room, other())) throw refused('They have left the room');
      return describeRequest(room, room.stage.invite(other(), now()));
    }),
    'POST /live-rooms/mic-invitations/decision': (person, request) => {
      const fields = fieldsOf(request);
      const accepts = choiceIn(fields, 'action', ['accept', 'reject']) === 'accept';
      const { room, request: invitation } = rooms.findRequest(textIn(fields, 'requestId'));
      if (invitation.person !== person) throw forbidden();
      room.stage.decide(invitation, accepts ? 'approved' : 'rejected');
      return describeRequest(room, invitation);
    },
    'GET /live-rooms/hosts': readRoute((room, person) => ({ hosts: describeSeats(room, person) })),
    'PUT /live-rooms/hosts': manageRoute(({ stage }, fields, other) => {
      // Only the way down is open here: active as true is refused, and false cancels the person's
      // open request, which also clears their mute.
      if (flagIn(fields, 'active')) throw invalidRequest('People come up by a request');
      stage.remove(other());
    }),
    'PUT /live-rooms/hosts/microphone': manageRoute(({ host, stage }, fields, other) => {
      if (other() === host) throw forbidden();
      stage.mute(other(), flagIn(fields, 'muted'));
    }),
    'GET /live-rooms/presenters': readRoute(({ host, stage }) => ({
      presenters: [host, ...stage.presenters].map(({ userId }) => ({ userId })),
      limit: stage.presenterLimit,
    })),
    'PUT /live-rooms/presenters': manageRoute(({ stage }, fields, other) =>
      stage.present(other(), flagIn(fields, 'active')),
    ),
    'GET /live-rooms/admins': manageRead(({ stage, groupIds }) => ({
      admins: [...stage.admins].map(({ userId }) => ({ userId, groupId: groupIds[0] })),
    })),
    'PUT /live-rooms/admins': manageRoute(({ stage }, fields, other) => {
      // Being an admin plays no part in rightsOf, so the set is changed directly and onChange is
      // not called.
      if (flagIn(fields, 'active')) stage.admins.add(other());
      else stage.admins.delete(other());
    }),
  };
}

function describeRequest({ id: roomId, stage }: LiveRoom, request: MicRequest) {
  const { id, person, status, createdAt } = request;
  // The mute belongs to the person and is read from the stage at this moment, so the reply can
  // show one that was set long after the request was made.
  return {
    id,
    roomId,
    userId: person.userId,
    status,
    createdAt: new Date(createdAt).toISOString(),
    microphoneMuted: stage.isMuted(person),
  };
}

function describeSeats({ host, stage }: LiveRoom, viewer: Person) {
  // The two flags for changing and disconnecting depend on the viewer, not on the speaker: a guest
  // gets false in each speaker's row, an admin true.
  const isManager = stage.isManager(viewer);
  const speakers = stage.speakers.map((person) => ({
    userId: person.userId,
    role: 'cohost',
    isPresenter: stage.presenters.has(person),
    microphoneMuted: stage.isMuted(person),
    canChangeMicrophone: isManager,
    canDisconnect: isManager,
  }));
  return [{ userId: host.userId, role: 'host', isPresenter: true }, ...speakers];
}

function requireManager({ stage }: LiveRoom, person: Person): void {
  if (!stage.isManager(person)) throw forbidden();
}

const forbidden = () => new ApiRefusal(403, ApiCode.permission, 'You may not do that');
const refused = (message: string) => new ApiRefusal(409, ApiCode.refused, message);
