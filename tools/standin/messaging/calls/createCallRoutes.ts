/*
 * Translates the HTTP requests of phones into operations on Calls and describes the resulting call
 * in the answer. Routes that change an existing call share one wrapper, which reads the fields,
 * finds the call for the person asking, applies the change and describes it afterwards. The
 * session route is the way into a media room: for a live room it passes the person on to the live
 * rooms, for a private call it grants access only once the call is answered.
 */
import type { StandinRequest } from '../../http';
import type { MediaServer } from '../../media/MediaServer';
import { ApiCode, ApiRefusal, invalidRequest } from '../../wallet-core/envelope';
import { choiceIn, type Fields, fieldsOf, queryOf, textIn, textsIn } from '../fields';
import type { LiveRooms } from '../live/LiveRooms';
import type { People, Person } from '../people/People';
import type { RepeatedRequests } from '../RepeatedRequests';
import type { Routes } from '../routes/route';
import { type Call, describeCall, isAnswered, roomOf, TALKER } from './Call';
import type { Calls } from './Calls';

type CallParts = {
  people: People;
  repeated: RepeatedRequests;
  calls: Calls;
  live: LiveRooms;
  media: MediaServer;
};

/** People ring each other, and get into the rooms where they talk. */
export function createCallRoutes({ people, repeated, calls, live, media }: CallParts): Routes {
  const changeRoute =
    (act: (call: Call, person: Person, fields: Fields, request: StandinRequest) => void) =>
    (person: Person, request: StandinRequest) => {
      const fields = fieldsOf(request);
      // The lookup refuses people who aren't part of the call and ends it if its time has run out,
      // so act works on the current status.
      const call = calls.get(person, textIn(fields, 'reservationId'));
      act(call, person, fields, request);
      return describeCall(call);
    };

  return {
    'POST /private-calls/prepare': (person, request) => {
      const fields = fieldsOf(request);
      const callee = people.get(textIn(fields, 'targetUserId'));
      const mediaType = choiceIn(fields, 'mediaType', ['audio', 'video']);
      // The same request id from the same person gives the first call again, described with its
      // present status. When start throws, nothing is remembered, and a further try really starts
      // a call.
      const call = repeated.once(person, textIn(fields, 'requestId'), () =>
        calls.start(person, callee, mediaType),
      );
      return describeCall(call);
    },
    'GET /private-calls/incoming': (person) => ({
      calls: calls.ringingFor(person).map(describeCall),
    }),
    'GET /private-calls/state': (person, request) =>
      describeCall(calls.get(person, textIn(queryOf(request), 'reservationId'))),
    'POST /private-calls/accept': changeRoute((call, person, _fields, { headers }) => {
      // Once calls are closed nobody can accept, yet heartbeats and ends of open calls still go
      // through.
      calls.requireOffered();
      if (person !== call.callee) throw invalidRequest('Nobody answers their own call');
      // The login is remembered with the call, so the same phone may repeat its accept while
      // another login is refused.
      calls.answer(call, headers['x-zant-device-session']);
    }),
    'POST /private-calls/heartbeat': changeRoute((call, _person, fields) => {
      if (textIn(fields, 'callId') !== call.id) throw invalidRequest('Of another call');
      const status = choiceIn(fields, 'status', ['ringing', 'accepted', 'connected']);
      // Every valid status prolongs the lease; only "connected" can also move an accepted call on.
      calls.keepAlive(call, status === 'connected');
    }),
    'POST /private-calls/video-upgrade': changeRoute((call, person, fields) => {
      const action = choiceIn(fields, 'action', ['request', 'accept', 'reject', 'cancel']);
      calls.changeVideo(call, person, action);
    }),
    'POST /private-calls/end': changeRoute((call, _person, fields) => {
      calls.end(call, textIn(fields, 'reason'));
    }),
    'POST /rtc/session': (person, request) => {
      const fields = fieldsOf(request);
      if (!textsIn(fields, 'supportedProviders', 8).includes('mediasoup')) {
        throw invalidRequest('No provider that both know');
      }
      // A request that names a room is for a live room, even if it carries a reservation id as
      // well.
      if ('roomId' in fields) return live.admit(person, textIn(fields, 'roomId'));
      const call = calls.get(person, textIn(fields, 'reservationId'));
      if (!isAnswered(call)) throw new ApiRefusal(409, ApiCode.refused, 'Nobody talks there');
      return media.grant(roomOf(call), person.userId, TALKER);
    },
  };
}
