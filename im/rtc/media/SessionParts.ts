/*
 * Builds the parts of one session and connects them through a shared scope and room. Messages run
 * from the signalling to the server events and on to room, captures and remote media, while the
 * scope tells every part whether the session still counts. The parts live across connections:
 * stopping the media empties them, and they can be used again.
 */
import { CameraControl } from './CameraControl';
import { LocalCaptures } from './LocalCaptures';
import { MediaTransports } from './MediaTransports';
import type { MediaSessionPorts } from './mediaSession';
import { Publisher } from './Publisher';
import { RemoteMedia } from './RemoteMedia';
import { RoomState } from './RoomState';
import { ServerEvents } from './ServerEvents';
import { SessionScope } from './SessionScope';
import { SessionSound } from './SessionSound';
import { Signalling } from './signalling';

/** What one session consists of, put together. */
export class SessionParts {
  readonly room = new RoomState();
  readonly scope: SessionScope;
  readonly signalling: Signalling;
  readonly transports: MediaTransports;
  readonly sound: SessionSound;
  readonly captures: LocalCaptures;
  readonly publisher: Publisher;
  readonly camera: CameraControl;
  readonly remote: RemoteMedia;

  constructor(
    userId: string,
    isWanted: () => boolean,
    ports: MediaSessionPorts,
    owner: { onClose(code: number | undefined): void; onRoomEnd(): void },
  ) {
    // Made by the field initializer, which runs before this body.
    const { room } = this;
    const scope = new SessionScope(userId, isWanted);
    const signalling = new Signalling(ports.openSocket, {
      requireCurrent: () => scope.requireCurrent(),
      isActive: () => scope.isOwned,
      // The handler is created further down, since it needs the signalling itself. The arrow looks
      // it up only when an event arrives, so no event may come before the constructor has reached
      // that line.
      onEvent: (name, data) => events.handle(name, data),
      onClose: owner.onClose,
    });
    const sound = new SessionSound(scope, ports.sound);
    const captures = new LocalCaptures(scope, room, ports.rtc);
    // Passed as a function, so that the transports get the present answer each time they ask and
    // not the one from construction.
    const transports = new MediaTransports(scope, signalling, () => captures.isSending);
    const remote = new RemoteMedia(scope, signalling, transports, room, sound);
    const events = new ServerEvents(scope, signalling, room, captures, remote, owner.onRoomEnd);
    this.scope = scope;
    this.signalling = signalling;
    this.sound = sound;
    this.captures = captures;
    this.transports = transports;
    this.remote = remote;
    this.publisher = new Publisher(scope, signalling, transports, captures, sound);
    this.camera = new CameraControl(scope, signalling, captures, sound);
  }

  /** What the user wants to send, and to hear, stays. */
  stopMedia(): void {
    // Captures and transports end before the received media and the room are emptied, and
    // listeners are told last, so they see the finished state and none in between.
    this.captures.stop();
    this.transports.close();
    this.remote.stop();
    this.room.clear();
    this.scope.notify();
  }
}
