/*
 * Applies the messages that the server sends unasked. Each goes by its name to the room's state,
 * the received media, the local captures or the connection, and then the session's listeners are
 * told once, after the change is complete. Data that isn't a record is dropped. Messages with an
 * unknown name or unfit fields change nothing, though most of them still lead to a notification.
 */
import { isRecord } from '@/api/isRecord';
import type { LocalCaptures } from './LocalCaptures';
import type { RemoteMedia } from './RemoteMedia';
import { parseParticipant, parseProducer, type RoomState } from './RoomState';
import { isRtcRole } from './rtcGrant';
import type { SessionScope } from './SessionScope';
import { type Signalling, SocketClose } from './signalling';

type Data = Readonly<Record<string, unknown>>;

/** What the media server tells by itself. */
export class ServerEvents {
  constructor(
    private readonly scope: SessionScope,
    private readonly signalling: Signalling,
    private readonly room: RoomState,
    private readonly captures: LocalCaptures,
    private readonly remote: RemoteMedia,
    private readonly endSession: () => void,
  ) {}

  handle(name: unknown, data: unknown): void {
    if (isRecord(data) && this.apply(name, data)) this.scope.notify();
  }

  /** False when nobody needs to hear of it. */
  private apply(name: unknown, data: Data): boolean {
    const { room } = this;
    // Speakers change often, so listeners hear of it only when the set really differs.
    if (name === 'speakers') return isTextList(data.userIds) && room.setSpeakers(data.userIds);
    if (name === 'permissions') return this.applyPermissions(data);
    if (name === 'participantJoined') {
      const person = parseParticipant(data);
      if (person) room.enter(person);
    } else if (name === 'participantLeft' && typeof data.identity === 'string') {
      room.leave(data.identity);
    } else if (name === 'producerAdded') {
      this.addProducer(data);
    } else if (name === 'producerRemoved' && typeof data.id === 'string') {
      // The timer goes first, or it would subscribe to the vanished producer again. A subscription
      // still under way finds the producer missing from the room and gives up its consumer.
      this.remote.clearRetry(data.id);
      this.remote.remove(data.id);
      room.removeProducer(data.id);
    } else if (name === 'producerPaused' && typeof data.id === 'string' && 'paused' in data) {
      room.setPaused(data.id, data.paused === true);
    } else if (name === 'mirror' && typeof data.userId === 'string' && 'mirrored' in data) {
      room.mirrors.set(data.userId, data.mirrored === true);
    } else if (name === 'nodeFailed') {
      // Only closes the connection; what follows is up to whoever handles the close with this
      // code.
      this.signalling.close(SocketClose.RECONNECT);
    } else if (name === 'roomState' && data.state === 'ended') {
      this.endSession();
    }
    return true;
  }

  private addProducer(data: Data): void {
    const producer = parseProducer(data);
    if (!producer) return;
    // Must be in the room before subscribing, which looks it up there after each wait and would
    // otherwise drop the new consumer. A repeated message replaces the descriptor, while the
    // consumer already held stays.
    this.room.producers.set(producer.id, producer);
    void this.remote.subscribe(producer);
  }

  private applyPermissions(data: Data): boolean {
    const { scope, captures } = this;
    // Takes the message as a whole or not at all; a partial one would mix new rights with old
    // ones.
    const isWhole = ['role', 'canPublish', 'canPublishVideo', 'microphoneMuted'].every(
      (field) => field in data,
    );
    if (!scope.grant || !isWhole) return true;
    const { role } = data;
    if (!isRtcRole(role)) return false;
    const canPublish = data.canPublish === true;
    const canPublishVideo = data.canPublishVideo === true;
    // In doubt the stricter reading holds: publishing needs a plain true, and the microphone
    // counts as muted unless this is a plain false.
    const microphoneMuted = data.microphoneMuted !== false;
    // Spreading keeps the grant's other fields, such as the expiry of its ICE servers.
    scope.grant = { ...scope.grant, role, canPublish, canPublishVideo, microphoneMuted };
    if (!canPublish || microphoneMuted) captures.forbid('microphone');
    // The camera needs both rights. With canPublish true, canPublishVideo false and the microphone
    // unmuted, just the camera is forbidden.
    if (!canPublish || !canPublishVideo) captures.forbid('camera');
    return true;
  }
}

const isTextList = (value: unknown): value is string[] =>
  Array.isArray(value) && value.every((entry) => typeof entry === 'string');
