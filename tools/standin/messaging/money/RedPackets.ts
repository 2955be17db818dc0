/*
 * Keeps packets of money from their making to a claim, a cancellation or their expiry, and books
 * each step in the social wallets. Making one moves the sender's units from available to locked, a
 * claim takes a share out of the locked part and credits the claimer, and an end unlocks what is
 * left. Claims and cancellations first return whatever is overdue, so they don't work on a packet
 * whose time has passed. The packet works out its shares, while the chats decide who may give or
 * read.
 */
import { randomUUID } from 'node:crypto';
import type { Conditions } from '../../conditions';
import { invalidRequest } from '../../wallet-core/envelope';
import type { Person } from '../people/People';
import type { PacketChats } from './PacketChats';
import { type PacketTerms, RedPacket } from './RedPacket';
import { refuseMoney } from './refuseMoney';
import { assetOf, type SocialWallets, unitsOf } from './SocialWallets';

const LOCK_TIME = 15 * 60_000;

type Guesses = { wrong: number; lockedUntil: number };

/** Packets that people give each other, from their social wallets. */
export class RedPackets {
  /** Whether new ones can be made. */
  isOpen = true;
  maxCount = 100;
  /** So many wrong passwords lock somebody out. */
  guesses = 5;
  /** The newest first. */
  readonly list: RedPacket[] = [];
  /**
   * Counted for a person and not for a packet, so wrong guesses at different packets add up to one
   * lock.
   */
  private readonly guessesOf = new Map<Person, Guesses>();

  constructor(
    private readonly conditions: Conditions,
    private readonly wallets: SocialWallets,
    private readonly chats: PacketChats,
  ) {}

  /** As another phone does: 5 USDT for one person or a group, unless the terms say something else. */
  give(
    sender: Person,
    targetId: string,
    { amount = '5.00', asset = 'USDT' as const, ...terms }: GivenTerms = {},
  ) {
    // The gift is as large as the packet, so the balance check in create passes and the sender's
    // earlier money stays as it was.
    this.wallets.give(sender, asset, amount);
    return this.create(sender, {
      requestId: randomUUID(),
      conversationType: targetId.startsWith('g') ? 'group' : 'private',
      targetId,
      mode: 'equal',
      count: 1,
      blessing: '',
      password: '',
      ...terms,
      asset: assetOf(asset),
      units: unitsOf(amount, asset),
    });
  }

  /**
   * Request ids are looked up within one sender's packets, so two people may use the same one.
   */
  findRequest(sender: Person, requestId: string): RedPacket | undefined {
    return this.list.find(
      (packet) => packet.sender === sender && packet.terms.requestId === requestId,
    );
  }

  create(sender: Person, terms: PacketTerms): RedPacket {
    const { asset, units, count, conversationType, mode } = terms;
    // Each share needs at least one unit, and equal shares must come out without a remainder: 900
    // units make 3 shares of 300, but 1000 units in 3 are refused. A private packet has a single
    // share.
    const isPossible =
      units >= BigInt(count) &&
      count <= this.maxCount &&
      (conversationType !== 'private' || count === 1) &&
      (mode === 'random' || units % BigInt(count) === 0n);
    if (!isPossible) throw invalidRequest('No such packet');
    if (!this.isOpen) refuseMoney('RED_PACKET_CLOSED');
    if (!this.chats.isIn(sender, terms)) refuseMoney('RED_PACKET_FORBIDDEN', 403);
    if (this.wallets.of(sender).available(asset) < units) refuseMoney('RED_PACKET_BALANCE');
    const packet = new RedPacket(
      String(this.list.length + 1),
      sender,
      terms,
      this.conditions.now(),
    );
    // Fails for whoever may not write there.
    this.chats.show(packet);
    // Listing and booking come after the packet was shown; when showing throws, no entry and no
    // locked money stay behind.
    this.list.unshift(packet);
    this.wallets.book(sender, { kind: 'Red packet', asset, available: -units, locked: units });
    return packet;
  }

  /** Whoever asks twice has one share. */
  claim(person: Person, packet: RedPacket, password = ''): void {
    this.expire();
    // Comes before the other checks, so a repeated claim is quiet even if the packet has ended or
    // the password is missing.
    if (packet.claimOf(person)) return;
    if (!packet.describe(person, this.chats.canRead(person, packet)).canClaim) {
      refuseMoney('RED_PACKET_UNAVAILABLE');
    }
    this.checkPassword(person, packet, password);
    const units = packet.claim(person, this.conditions.now());
    const { asset } = packet.terms;
    const kind = 'Red packet opened';
    // The sender's available part already shrank when the packet was made, so now just the locked
    // part does. With 900 locked and a share of 250, the sender keeps 650 locked and the claimer
    // gains 250.
    this.wallets.book(packet.sender, { kind, asset, available: 0n, locked: -units });
    this.wallets.book(person, { kind, asset, available: units });
  }

  cancel(person: Person, packet: RedPacket): void {
    this.expire();
    if (packet.sender !== person) refuseMoney('RED_PACKET_FORBIDDEN', 403);
    // Cancelling twice is no error and returns no money a second time.
    if (packet.status === 'cancelled') return;
    if (packet.status !== 'active') refuseMoney('RED_PACKET_UNAVAILABLE');
    this.refund(packet, 'cancelled');
  }

  /** What nobody took comes back after a day; to be called before an answer tells of money. */
  expire(): void {
    const now = this.conditions.now();
    for (const packet of this.list) {
      if (packet.status === 'active' && packet.expiresAt <= now) this.refund(packet, 'expired');
    }
  }

  /** A stranger to the conversation sees nothing, unless the packet is theirs. */
  describe(person: Person, packet: RedPacket) {
    const canRead = this.chats.canRead(person, packet);
    const hasPart = packet.sender === person || packet.claimOf(person);
    if (!canRead && !hasPart) refuseMoney('RED_PACKET_FORBIDDEN', 403);
    return packet.describe(person, canRead);
  }

  private refund(packet: RedPacket, end: 'cancelled' | 'expired'): void {
    const units = packet.close(end);
    const movement = { asset: packet.terms.asset, available: units, locked: -units };
    this.wallets.book(packet.sender, { kind: 'Red packet returned', ...movement });
  }

  private checkPassword(person: Person, { terms }: RedPacket, password: string): void {
    if (!terms.password) return;
    const now = this.conditions.now();
    const guesses = this.guessesOf.get(person) ?? { wrong: 0, lockedUntil: 0 };
    // While the lock lasts even the right password is refused, and such a try neither counts nor
    // prolongs the lock.
    if (guesses.lockedUntil > now) refuseMoney('RED_PACKET_PASSWORD_LOCKED', 400);
    if (password === terms.password) {
      this.guessesOf.delete(person);
      return;
    }
    const wrong = guesses.wrong + 1;
    const isLocked = wrong >= this.guesses;
    // With guesses at 5, the fourth wrong one stores wrong as 4 and the fifth locks for 15
    // minutes. The count goes back to 0 along with the lock, so once it is over there are five new
    // guesses.
    this.guessesOf.set(
      person,
      isLocked ? { wrong: 0, lockedUntil: now + LOCK_TIME } : { ...guesses, wrong },
    );
    refuseMoney(isLocked ? 'RED_PACKET_PASSWORD_LOCKED' : 'RED_PACKET_PASSWORD', 400);
  }
}

type GivenTerms = Partial<Omit<PacketTerms, 'units'>> & { amount?: string };
