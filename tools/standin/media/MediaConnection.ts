/*
 * Serves one phone's WebSocket in a media room. Each message names an operation and carries an id;
 * the operation's result or its error goes back under that id, while events from the room go out
 * without one. Joining with a token comes first, since the other operations need the ticket it
 * yields. After that the phone opens transports, publishes its own sound and pictures on them and
 * subscribes to publications of the room. When the socket closes, the transports are closed and
 * the room is left.
 */
import type { WebSocket } from 'ws';
import { isRecord, parseJson } from '../http';
import { choiceIn, type Fields, flagIn, textIn } from '../messaging/fields';
import type { Air } from './Air';
import type { Guest, MediaRoom } from './MediaRoom';
import type { MediaTransport } from './MediaTransport';
import { Publication } from './Publication';
import { ROUTER_CAPABILITIES, readSending } from './routerCapabilities';

/** Lets a person into a room, as long as it holds. */
export type Ticket = {
  readonly userId: string;
  readonly room: MediaRoom;
  readonly expiresAt: number;
};

type Operation = (data: Fields) => unknown;

/**
 * Codes from 4000 to 4999 are free for applications to define.
 */
const ENDED = 4003;

/** One phone in one room: answers what it asks for, and tells it what happens. */
export class MediaConnection implements Guest {
  private ticket: Ticket | null = null;
  private readonly transports = new Map<string, MediaTransport>();
  private readonly publications = new Map<string, Publication>();
  /** On which transport each of them comes, and under which number. */
  private readonly subscriptions = new Map<string, { transport: MediaTransport; ssrc: number }>();

  /**
   * The keys are the operation names as the phone sends them. What an operation throws becomes the
   * error text of its answer.
   */
  private readonly operations: Record<string, Operation> = {
    join: (data) => {
      if (this.ticket) throw new Error('Joined already');
      // Set before the room gets to know this guest, because userId throws as long as there is no
      // ticket.
      this.ticket = this.findTicket(textIn(data, 'token'));
      this.ticket.room.enter(this);
      return { ...this.ticket.room.describe(), rtpCapabilities: ROUTER_CAPABILITIES };
    },
    renew: (data) => {
      // A new token must be for the same person and the same room; renewing can't move a phone
      // elsewhere.
      const { userId, room } = this.findTicket(textIn(data, 'token'));
      if (userId !== this.userId || room !== this.room) throw new Error('Of another room');
    },
    'transport.create': async (data) => {
      choiceIn(data, 'direction', ['send', 'recv']);
      // Loaded when the first transport is wanted; the import at the top brings in the type alone.
      const { MediaTransport } = await import('./MediaTransport');
      const transport = await MediaTransport.open(this.air);
      this.transports.set(transport.id, transport);
      // The socket may have closed while the transport was opening. The cleanup has run by then
      // and missed this one, so it is closed here.
      if (this.socket.readyState !== this.socket.OPEN) transport.close();
      return transport.describe();
    },
    'transport.connect': (data) => this.transportIn(data, 'id').connect(data.dtlsParameters),
    'transport.restartIce': (data) => this.transportIn(data, 'transportId').renewPassword(),
    produce: (data) => {
      const source = choiceIn(data, 'source', ['microphone', 'camera']);
      const transport = this.transportIn(data, 'transportId');
      const { ssrc, levelId } = readSending(data.rtpParameters);
      // The callback uses the publication that is still being built, which works because it runs
      // later; the written type is needed for that self-reference.
      const publication: Publication = new Publication(this.userId, source, () =>
        transport.askForKeyFrame(publication),
      );
      this.room.publish(publication);
      transport.publish(publication, ssrc, levelId);
      this.publications.set(publication.id, publication);
      return publication.id;
    },
    'producer.pause': (data) => this.room.pause(this.publicationIn(data), flagIn(data, 'paused')),
    'producer.close': (data) => this.room.unpublish(this.publicationIn(data)),
    consume: (data) => {
      // Looked up in the room, so it may be anybody's, whereas pausing and closing find only what
      // this phone has published.
      const publication = this.room.publications.get(textIn(data, 'producerId'));
      if (!publication) throw new Error('No such publication');
      const transport = this.transportIn(data, 'transportId');
      const { ssrc, rtpParameters } = transport.subscribe(publication);
      // The number as a text is the id by which the phone later resumes or closes the
      // subscription.
      this.subscriptions.set(String(ssrc), { transport, ssrc });
      return {
        id: String(ssrc),
        producerId: publication.id,
        kind: publication.kind,
        rtpParameters,
      };
    },
    'consumer.resume': (data) => {
      const { transport, ssrc } = this.subscriptionIn(data);
      transport.resume(ssrc);
    },
    'consumer.close': (data) => {
      const { transport, ssrc } = this.subscriptionIn(data);
      transport.unsubscribe(ssrc);
    },
  };

  constructor(
    private readonly socket: WebSocket,
    private readonly findTicket: (token: string) => Ticket,
    private readonly air: Air,
  ) {
    // Nobody waits for the answer, so a slow operation doesn't hold up the next message. Answers
    // may overtake each other; the id tells them apart.
    socket.on('message', (bytes) => this.answer(parseJson(String(bytes))));
    // Without a listener, an "error" event would be thrown and could end the process.
    socket.on('error', () => {});
    socket.on('close', () => this.end());
  }

  get userId(): string {
    return this.requireTicket().userId;
  }

  tell(event: string, data: object): void {
    this.say({ event, data });
  }

  leave(): void {
    // Closing the socket brings its "close" event, which runs the cleanup again. The transports
    // are gone by then, but the room is told twice that this guest leaves.
    this.end();
    this.socket.close(ENDED);
  }

  private get room(): MediaRoom {
    return this.requireTicket().room;
  }

  private requireTicket(): Ticket {
    if (!this.ticket) throw new Error('Join first');
    return this.ticket;
  }

  private async answer(request: unknown): Promise<void> {
    // While the air is silent a request is dropped before it does anything, and the phone gets no
    // error either.
    if (this.air.isSilent || !isRecord(request)) return;
    const { id, op, data } = request;
    try {
      const operation = this.operations[String(op)];
      if (!operation || !isRecord(data)) throw new Error('No such operation');
      if (op !== 'join') this.requireTicket();
      // An operation without a result gives undefined, which JSON leaves out, so the answer then
      // holds the id alone.
      this.say({ id, data: await operation(data) });
    } catch (error) {
      this.say({ id, error: error instanceof Error ? error.message : 'Failed' });
    }
  }

  private say(message: object): void {
    // Checked again on the way out: if silence falls while an operation runs, it takes effect but
    // its answer is lost.
    if (!this.air.isSilent) this.socket.send(JSON.stringify(message));
  }

  private end(): void {
    for (const transport of this.transports.values()) transport.close();
    this.transports.clear();
    // A phone may go before it has joined; then there is no room to leave.
    this.ticket?.room.leave(this);
  }

  private transportIn(data: Fields, name: string): MediaTransport {
    return found(this.transports.get(textIn(data, name)));
  }

  private publicationIn(data: Fields): Publication {
    return found(this.publications.get(textIn(data, 'id')));
  }

  private subscriptionIn(data: Fields) {
    return found(this.subscriptions.get(textIn(data, 'id')));
  }
}

/**
 * Turns a failed lookup into an error, which reaches the phone as the answer "Not found".
 */
function found<Item>(item: Item | undefined): Item {
  if (!item) throw new Error('Not found');
  return item;
}
