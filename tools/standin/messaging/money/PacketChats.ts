/*
 * Places red packets in conversations and tells who may see them there. Private chats and groups
 * go through Chats and Messenger, channels and threads through a Talk found by its id. Access is
 * judged by whether the conversation can be opened for the person, except that a private packet is
 * readable by its two ends.
 */
import type { RedPacketKind } from '@/im/model/money/redPacketRecords';
import { SOCIAL_WALLET_ASSETS } from '@/im/model/money/socialWalletPolicy';
import type { Chats } from '../chats/Chats';
import type { Messenger } from '../chats/Messenger';
import type { Person } from '../people/People';
import type { Talk } from '../topics/Talk';
import type { RedPacket } from './RedPacket';

type Place = { conversationType: RedPacketKind; targetId: string };

/** The conversations that packets lie in. */
export class PacketChats {
  constructor(
    private readonly chats: Chats,
    private readonly messenger: Messenger,
    /** Of a topic, or of a discussion in a community. */
    private readonly talkOf: (id: string) => Talk | undefined,
  ) {}

  canRead(person: Person, { sender, terms }: RedPacket): boolean {
    const { conversationType, targetId } = terms;
    // A private targetId names the receiver as seen by the sender, so the two ids are compared
    // directly; looked up for the receiver, it would point back at that same person.
    if (conversationType === 'private') return [sender.userId, targetId].includes(person.userId);
    return this.isIn(person, { conversationType, targetId });
  }

  isIn(person: Person, place: Place): boolean {
    // No access shows in two ways, a throw or undefined for an unknown talk, and both become
    // false.
    try {
      return this.sideOf(person, place) !== undefined;
    } catch {
      return false;
    }
  }

  /** Puts the packet's card there. */
  show({ id, sender, terms }: RedPacket): void {
    const { conversationType, targetId, asset, blessing, mode, password } = terms;
    const draft = { clientMessageId: `packet-${id}`, objectName: 'ZANT:RedPacket' };
    if (conversationType === 'channel' || conversationType === 'thread') {
      // A talk gets just the version and the packet's id; if there is no such talk, nothing is
      // written and nothing fails.
      this.talkOf(targetId)?.write(sender, { version: 2, packetId: id }, draft.objectName);
      return;
    }
    // The card tells that a password is needed but does not carry it.
    const content = {
      version: 1,
      packetId: id,
      asset,
      unit: SOCIAL_WALLET_ASSETS[asset].unit,
      blessing,
      mode,
      claimPolicy: password ? 'password' : 'open',
      senderUserId: sender.userId,
      conversationType,
      targetId,
    };
    const type = conversationType === 'private' ? 'PERSON' : 'GROUP';
    this.messenger.send(this.chats.side(sender, type, targetId), { ...draft, content });
  }

  private sideOf(person: Person, { conversationType, targetId }: Place) {
    if (conversationType === 'private') return this.chats.side(person, 'PERSON', targetId);
    if (conversationType === 'group') return this.chats.side(person, 'GROUP', targetId);
    return this.talkOf(targetId)?.requireReader(person);
  }
}
