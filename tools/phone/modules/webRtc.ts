/*
 * Plays the native side of WebRTC: it hands out capture tracks, keeps peer connections by id and
 * reports when one has connected, while no media flows. Tracks are noted in device.captures, where
 * adding a transceiver later finds their kind. Offers, answers and descriptions all go through one
 * helper, which compares the connection before and after the step and tells the app once
 * negotiation is complete. A connection must be initialised before other calls use its id, and it
 * stays known until it is disposed of.
 */
import { randomUUID } from 'node:crypto';
import type { Service } from '../NativeSide';
import { PeerConnection } from '../PeerConnection';

const ignore = () => undefined;

/** Calls and live rooms up to the point where sound and pictures would flow. */
export const webRtc: Service = ({ device, tell, timers }) => {
  // Keyed by the id that the app passes to peerConnectionInit. A second init with the same id
  // replaces the earlier connection.
  const connections = new Map<number, PeerConnection>();
  // An unknown id throws. In the async methods below this becomes a rejected promise, in the
  // others it reaches the caller directly.
  const connectionOf = (id: number) => {
    const connection = connections.get(id);
    if (!connection) throw new Error('PeerConnection not found');
    return connection;
  };
  const describe = async (id: number, work: (connection: PeerConnection) => object) => {
    const connection = connectionOf(id);
    // Read before the work runs, because the work may change it. Only the step that turns it from
    // false to true announces "connected", so a later offer on the same connection brings no
    // second event.
    const wasNegotiated = connection.isNegotiated;
    const answer = work(connection);
    if (connection.isNegotiated && !wasNegotiated) {
      const told = { pcId: id, connectionState: 'connected' };
      // The event goes through the timers, so it isn't told from within the call that completed
      // the negotiation.
      timers.start(() => tell('peerConnectionStateChanged', told));
    }
    return answer;
  };
  // The entry in device.captures lasts until mediaStreamTrackRelease, so it shows which microphone
  // or camera tracks are still held.
  const capture = (kind: 'audio' | 'video') => {
    const id = randomUUID();
    device.captures.set(id, kind);
    return { id, kind, enabled: true, readyState: 'live', remote: false, settings: {} };
  };
  const noStatistics = async () => '[]';

  return {
    turbo: {
      WebRTCModule: {
        getUserMedia: (
          { audio, video }: { audio?: unknown; video?: unknown },
          succeed: (streamId: string, tracks: object[]) => void,
        ) => {
          // Tracks count as captured from here on, before the app hears of them. Asking for audio
          // alone gives one track, and asking for neither gives an empty list.
          const tracks = [
            ...(audio ? [capture('audio')] : []),
            ...(video ? [capture('video')] : []),
          ];
          timers.start(() => succeed(randomUUID(), tracks));
        },
        mediaStreamTrackRelease: (id: string) => {
          device.captures.delete(id);
        },
        mediaStreamTrackSetEnabled: ignore,
        mediaStreamCreate: ignore,
        mediaStreamAddTrack: ignore,
        mediaStreamRemoveTrack: ignore,
        mediaStreamRelease: ignore,

        peerConnectionInit: (_: object, id: number) => {
          connections.set(id, new PeerConnection(id));
          return true;
        },
        // The app either names the kind or passes a track, whose kind is then looked up among the
        // captures. That lookup needs a track that hasn't been released yet.
        peerConnectionAddTransceiver: (
          id: number,
          {
            type,
            trackId = '',
            init,
          }: { type?: 'audio' | 'video'; trackId?: string; init?: object },
        ) =>
          connectionOf(id).addTransceiver({
            type: type ?? device.captures.get(trackId),
            trackId,
            init,
          }),
        peerConnectionCreateOffer: (id: number) => describe(id, (each) => each.createOffer()),
        peerConnectionCreateAnswer: (id: number) => describe(id, (each) => each.createAnswer()),
        peerConnectionSetLocalDescription: (id: number, text: { type: string; sdp: string }) =>
          describe(id, (each) => each.setLocal(text)),
        peerConnectionSetRemoteDescription: (id: number, text: { type: string; sdp: string }) =>
          describe(id, (each) => each.setRemote(text)),
        peerConnectionRemoveTrack: (id: number, senderId: string) => {
          // The transceiver keeps its place in the connection and only stops taking part.
          connectionOf(id).find(senderId).direction = 'inactive';
          return true;
        },
        peerConnectionSetConfiguration: ignore,
        // Only tells the app. The connection remains in the map, so calls with this id still find
        // it until peerConnectionDispose.
        peerConnectionClose: (id: number) =>
          tell('peerConnectionSignalingStateChanged', { pcId: id, signalingState: 'closed' }),
        peerConnectionDispose: (id: number) => {
          connections.delete(id);
        },
        transceiverSetDirection: async (id: number, senderId: string, direction: string) => {
          connectionOf(id).find(senderId).direction = direction;
        },
        transceiverStop: async (id: number, senderId: string) => {
          connectionOf(id).find(senderId).isStopped = true;
        },
        senderReplaceTrack: async () => undefined,
        peerConnectionGetStats: noStatistics,
        senderGetStats: noStatistics,
        receiverGetStats: noStatistics,
      },
    },
  };
};
