import { randomBytes } from 'node:crypto';
import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { WebSocketServer } from 'ws';
import type { RtcSessionGrant } from '@/im/rtc/media/rtcGrant';
import type { Conditions } from '../conditions';
import type { Air } from './Air';
import { MediaConnection, type Ticket } from './MediaConnection';
import { type MediaRights, MediaRoom } from './MediaRoom';

const PATH = '/media';
const SERVER = `wss://media.zanthorel.example${PATH}`;
const TURN_SERVER = 'turns:turn.zanthorel.example:443?transport=tcp';

/**
 * Carries sound and pictures between the phones in a room, with what tests do to it. Whoever looks after
 * the rooms says who may come in, by `grant`, and who may send, by `room(id).permit`.
 */
export class MediaServer {
  /** Of new grants, in milliseconds. */
  life = 600_000;
  iceLife = 600_000;
  /** Which of its machines new grants name. */
  nodeId = 'media1';
  private readonly air: Air = { isSilent: false, loss: 0 };
  private readonly sockets = new WebSocketServer({ noServer: true });
  private readonly rooms = new Map<string, MediaRoom>();
  private readonly tickets = new Map<string, Ticket>();

  constructor(private readonly conditions: Conditions) {}

  /** Takes over a request that wants to become a socket, if it is for this server. */
  readonly accept = (request: IncomingMessage, socket: Duplex, head: Buffer): boolean => {
    if (request.url !== PATH) return false;
    if (this.air.isSilent) socket.destroy();
    else {
      this.sockets.handleUpgrade(request, socket, head, (opened) => {
        new MediaConnection(opened, (token) => this.findTicket(token), this.air);
      });
    }
    return true;
  };

  room(roomId: string): MediaRoom {
    const room = this.rooms.get(roomId) ?? new MediaRoom();
    this.rooms.set(roomId, room);
    return room;
  }

  grant(roomId: string, userId: string, rights: MediaRights): RtcSessionGrant {
    const room = this.room(roomId);
    room.permit(userId, rights);
    const token = randomBytes(24).toString('base64url');
    const now = this.conditions.now();
    const expiresAt = now + this.life;
    this.tickets.set(token, { userId, room, expiresAt });
    const iceExpiresAt = Math.floor((now + this.iceLife) / 1000);
    const login = {
      username: `${iceExpiresAt}:${userId}`,
      credential: randomBytes(16).toString('base64'),
    };
    return {
      provider: 'mediasoup',
      userId,
      roomId,
      ...rights,
      token,
      serverUrl: SERVER,
      nodeId: this.nodeId,
      expiresAt: new Date(expiresAt).toISOString(),
      iceExpiresAt,
      iceServers: [{ urls: [TURN_SERVER], ...login }],
    };
  }

  close(): void {
    for (const socket of this.sockets.clients) socket.terminate();
  }

  // What tests do to the connections

  /** 4003 ends a phone's session, with any other code it comes back. */
  disconnect(code: number): void {
    for (const socket of this.sockets.clients) socket.close(code);
  }

  /** Nothing comes through any more, neither words nor media, until `speak`. */
  fallSilent(): void {
    this.air.isSilent = true;
  }

  speak(): void {
    this.air.isSilent = false;
  }

  /** Phones take their network for a weak one from a tenth of lost packets on. */
  lose(share: number): void {
    this.air.loss = share;
  }

  private findTicket(token: string): Ticket {
    const ticket = this.tickets.get(token);
    if (ticket && ticket.expiresAt > this.conditions.now()) return ticket;
    throw new Error('The token is unknown or too old');
  }
}
