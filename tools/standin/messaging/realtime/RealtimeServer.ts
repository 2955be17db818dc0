import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { WebSocketServer } from 'ws';
import type { Conditions } from '../../conditions';
import { Connection, type ConnectionHost } from './Connection';
import { type Delivery, Reason } from './frames';
import { Leases } from './Leases';

const PATH = '/connect';

/** A message on its way to one person. */
export type Push = Pick<Delivery, 'senderId' | 'channelId' | 'channelType' | 'clientNumber'> & {
  sequence: number;
  sentAt: number;
  payload: object;
};

/** The socket by which people hear of messages at once, one connection for each person. */
export class RealtimeServer implements ConnectionHost {
  readonly leases: Leases;
  isSilent = false;
  private readonly sockets = new WebSocketServer({ noServer: true });
  private readonly connections = new Map<string, Connection>();
  private readonly refusals: number[] = [];
  private timesRepeated = 0;
  private timesGarbled = 0;
  private lastMessageId = 0n;

  constructor(conditions: Conditions) {
    this.leases = new Leases(conditions);
  }

  /** Takes over a request that wants to become a socket. */
  readonly accept = (request: IncomingMessage, socket: Duplex, head: Buffer): void => {
    const url = new URL(request.url ?? '', 'http://standin');
    const lease = this.leases.find(url.searchParams.get('lease') ?? '');
    if (url.pathname !== PATH || !lease) {
      socket.end(`HTTP/1.1 ${lease ? '404 Not Found' : '401 Unauthorized'}\r\n\r\n`);
      return;
    }
    this.sockets.handleUpgrade(request, socket, head, (opened) => {
      new Connection(opened, lease, this.leases, this);
    });
  };

  isConnected(userId: string): boolean {
    return this.connections.has(userId);
  }

  /** How many messages a person's phone has yet to confirm. */
  unconfirmed(userId: string): number {
    return this.connections.get(userId)?.unconfirmedCount ?? 0;
  }

  push(userId: string, push: Push): void {
    const connection = this.connections.get(userId);
    if (!connection) return;
    const { sentAt, payload, ...rest } = push;
    this.lastMessageId += 1n;
    const delivery = {
      ...rest,
      messageId: this.lastMessageId,
      time: Math.floor(sentAt / 1000),
      payload: JSON.stringify(payload),
    };
    const isGarbled = this.timesGarbled > 0;
    if (isGarbled) this.timesGarbled -= 1;
    connection.deliver(delivery, isGarbled);
    if (this.timesRepeated === 0) return;
    this.timesRepeated -= 1;
    connection.deliver(delivery, isGarbled);
  }

  admit(connection: Connection): void {
    this.connections.get(connection.userId)?.end(Reason.KICKED, 'Another login');
    this.connections.set(connection.userId, connection);
  }

  forget(connection: Connection): void {
    if (this.connections.get(connection.userId) === connection) {
      this.connections.delete(connection.userId);
    }
  }

  takeRefusal(): number | null {
    return this.refusals.shift() ?? null;
  }

  // What tests do to the connections

  /** Sockets stay open, but nothing comes through them any more, until `speak`. */
  fallSilent(): void {
    this.isSilent = true;
  }

  speak(): void {
    this.isSilent = false;
  }

  /** Breaks all connections, as a lost network does. */
  close(): void {
    for (const socket of this.sockets.clients) socket.terminate();
  }

  /** The next logins get this reason. */
  refuse(reason: number = Reason.SERVER_ERROR, times = 1): void {
    for (let time = 0; time < times; time += 1) this.refusals.push(reason);
  }

  /** As if everybody had signed in elsewhere. */
  kick(): void {
    for (const connection of this.connections.values()) {
      connection.end(Reason.KICKED, 'Another login');
    }
  }

  /** The next messages arrive twice. */
  repeat(times = 1): void {
    this.timesRepeated = times;
  }

  /** The next messages arrive damaged. */
  garble(times = 1): void {
    this.timesGarbled = times;
  }

  endLeases(): void {
    this.leases.end();
  }
}
