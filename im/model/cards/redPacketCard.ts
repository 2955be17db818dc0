/*
 * Turns a transport message into a red packet card, or into undefined when its content is
 * malformed or belongs to another chat. The message parser picks the body, the card parser checks
 * it by version, and the result is then compared with the conversation and the sender around it.
 * Cards are rebuilt from checked fields, so unknown input fields don't reach the caller.
 */
import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import { conversationKind, type ImConversationKind } from '../conversationKey';
import { hasLength, isOneOf } from '../fieldChecks';
import type { ImTransportMessage } from '../transportMessage';
import { isCardId } from './cardFields';

export const NATIVE_IM_RED_PACKET_IDENTIFIER = 'ZANT:RedPacket';
const UNITS = { USDT: '0.01', USDC: '0.01', BNB: '0.000001' } as const;
/**
 * An asset added here needs an entry in UNITS, too, because `parseFullCard` looks its unit up
 * there once this list has accepted it.
 */
const ASSETS = ['USDT', 'USDC', 'BNB'] as const;
const MODES = ['equal', 'random'] as const;
const CLAIM_POLICIES = ['open', 'password'] as const;
const KINDS = ['private', 'group'] as const;
/**
 * Counted in UTF-16 units, not bytes; a text of exactly 4096 is still parsed.
 */
const MAX_RAW_DATA = 4096;

/** The whole packet, as it was when sent. */
export interface FullRedPacketCard {
  readonly version: 1;
  readonly packetId: string;
  readonly asset: (typeof ASSETS)[number];
  /** The smallest share of the asset. */
  readonly unit: (typeof UNITS)[keyof typeof UNITS];
  readonly blessing: string;
  readonly mode: (typeof MODES)[number];
  readonly claimPolicy: (typeof CLAIM_POLICIES)[number];
  readonly senderUserId: string;
  readonly conversationType: ImConversationKind;
  /** The group, or the one who gets a private packet. */
  readonly targetId: string;
}

/** Only names the packet; the service tells the rest. */
export interface RedPacketReference {
  readonly version: 2;
  readonly packetId: string;
}

export type RedPacketCard = FullRedPacketCard | RedPacketReference;

export interface RedPacketSurroundings {
  readonly conversationKind: ImConversationKind;
  readonly targetId: string;
  readonly senderUserId: string;
  readonly outgoing: boolean;
}

export function parseRedPacketCard(value: unknown): RedPacketCard | undefined {
  if (!isRecord(value) || !isCardId(value.packetId)) return undefined;
  if (value.version === 1) return parseFullCard(value, value.packetId);
  // Both fields are known to be there by now, so a count of two means that nothing else is.
  const isReference = value.version === 2 && Object.keys(value).length === 2;
  return isReference ? { version: 2, packetId: value.packetId } : undefined;
}

function parseFullCard(
  card: Record<string, unknown>,
  packetId: string,
): FullRedPacketCard | undefined {
  const { asset, blessing, mode, claimPolicy, senderUserId, conversationType, targetId } = card;
  // The asset check has to come first: it keeps names such as 'toString' from being looked up in
  // UNITS. Units are compared as text, so '0.010' wouldn't pass for '0.01'.
  if (!isOneOf(asset, ASSETS) || card.unit !== UNITS[asset] || !isBlessing(blessing)) {
    return undefined;
  }
  if (!isOneOf(mode, MODES) || !isOneOf(claimPolicy, CLAIM_POLICIES)) return undefined;
  if (!isOneOf(conversationType, KINDS) || !isCardId(senderUserId) || !isCardId(targetId)) {
    return undefined;
  }
  return {
    version: 1,
    packetId,
    asset,
    unit: UNITS[asset],
    blessing,
    mode,
    claimPolicy,
    senderUserId,
    conversationType,
    targetId,
  };
}

/**
 * An empty blessing is fine. Control characters, line breaks among them, refuse the whole card
 * instead of being stripped.
 */
function isBlessing(value: unknown): value is string {
  return (
    typeof value === 'string' &&
    hasLength(value, 0, 80) &&
    !Array.from(value).some((character) => character < ' ' || character === '\u007f')
  );
}

/** Whether a packet belongs where it arrived: a card copied into another chat isn't shown. */
export function redPacketMatchesConversation(
  card: RedPacketCard,
  message: RedPacketSurroundings,
  currentUserId?: string,
): boolean {
  const { targetId, senderUserId, conversationKind: kind, outgoing } = message;
  // A reference carries no sender or target to compare, so just the form of the message's own ids
  // is checked.
  if (card.version === 2) return isCardId(targetId) && isCardId(senderUserId);
  if (card.senderUserId !== senderUserId || card.conversationType !== kind) return false;
  // For groups and for the user's own packets, card and message name the same target.
  if (kind === 'group' || outgoing) return card.targetId === targetId;
  // In a private message from 'you' to 'me', the message has 'you' as both target and sender,
  // while the card has 'me' as target. Without a current user that last comparison is skipped.
  return targetId === senderUserId && (!currentUserId || card.targetId === currentUserId);
}

export function parseNativeImRedPacketMessage(
  message: ImTransportMessage,
  currentUserId: string,
): RedPacketCard | undefined {
  const name = message.messageIdentifier || message.objectName;
  const kind = conversationKind(message.conversationType);
  if (name !== NATIVE_IM_RED_PACKET_IDENTIFIER || !kind || !currentUserId) return undefined;
  const { rawData = '', targetId = '', senderUserId = '' } = message;
  // The text is a fallback for absent `fields` only, not for invalid ones. Its length is tested
  // before parsing, so an oversized text costs no parse.
  const body = message.fields ?? (rawData.length > MAX_RAW_DATA ? undefined : parseJson(rawData));
  const card = parseRedPacketCard(body);
  const outgoing = senderUserId === currentUserId;
  const surroundings = { conversationKind: kind, targetId, senderUserId, outgoing };
  return card && redPacketMatchesConversation(card, surroundings, currentUserId) ? card : undefined;
}
