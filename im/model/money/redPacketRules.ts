/*
 * Judges what the user wants to send and turns it into a draft that can be stored and restored.
 * The validator returns the name of a fault, while the draft functions throw. Storing and
 * restoring both pass through `parseRedPacketDraft`, so a draft meets the same rules on the way in
 * and on the way out; those cover its form, not the configured limits.
 */
import { isRecord } from '@/api/isRecord';
import { isOneOf } from '../fieldChecks';
import { hasShape, isBetween, isText, type RecordShape } from '../recordShape';
import {
  isRedPacketConversationType,
  RED_PACKET_MODES,
  RED_PACKET_POLICIES,
  type RedPacketConfig,
  type RedPacketDraft,
  type RedPacketDraftInput,
} from './redPacketRecords';
import { isSocialWalletAsset } from './socialWalletPolicy';
import { parseSocialWalletUnits } from './socialWalletUnits';

type RedPacketFault =
  'invalidAmount' | 'invalidCount' | 'unequalAmount' | 'invalidBlessing' | 'invalidPassword';

const MAX_BLESSING = 80;
/**
 * Counted in UTF-8 and on top of the character limit: 80 characters of three bytes just fit, 61 of
 * four bytes do not.
 */
const MAX_BLESSING_BYTES = 240;
const MAX_PASSWORD_BYTES = 72;

/**
 * The amount is only checked as text here, since reading it takes the asset as well; the parser
 * does that afterwards.
 */
const INPUT: RecordShape<RedPacketDraft['input']> = {
  requestId: (value) => isText(value) && value.length >= 16 && value.length <= 80,
  asset: isSocialWalletAsset,
  conversationType: isRedPacketConversationType,
  targetId: (value) => isText(value) && value !== '',
  mode: (value) => isOneOf(value, RED_PACKET_MODES),
  claimPolicy: (value) => isOneOf(value, RED_PACKET_POLICIES),
  amount: isText,
  count: isBetween(1),
  blessing: isText,
};

/** The first thing that is wrong with what the user wants to send. */
export function validateRedPacketDraft(
  input: RedPacketDraftInput,
  { assets, maxCount }: Pick<RedPacketConfig, 'assets' | 'maxCount'>,
): RedPacketFault | null {
  const { amount, asset, count, mode, blessing } = input;
  const units = parseSocialWalletUnits(amount, asset);
  const limit = assets.find((known) => known.asset === asset)?.maxAmount;
  const maxUnits = limit === undefined ? undefined : parseSocialWalletUnits(limit, asset);
  // `!units` catches both an unreadable amount and zero. An asset that the configuration does not
  // list has no limit and ends here too.
  if (!units || maxUnits === undefined || units > maxUnits) return 'invalidAmount';

  const maxShares = input.conversationType === 'private' ? 1 : maxCount;
  // Nobody gets less than the smallest amount there is.
  if (!isBetween(1, maxShares)(count) || units < BigInt(count)) return 'invalidCount';
  // For example, 100 units among 3 leave 1 over. Random shares need no even split.
  if (mode === 'equal' && units % BigInt(count) !== 0n) return 'unequalAmount';
  if (!isBlessing(blessing)) return 'invalidBlessing';
  return input.claimPolicy === 'open' || isPassword(input.password) ? null : 'invalidPassword';
}

/** As it is stored: a record that holds a password is refused. */
export function parseRedPacketDraft(value: unknown): RedPacketDraft {
  const input = isRecord(value) ? value.input : undefined;
  // The key alone is enough to be refused, even if its value is undefined.
  if (!hasShape(input, INPUT) || Object.hasOwn(input, 'password')) throw draftInvalid();
  if (parseSocialWalletUnits(input.amount, input.asset) === undefined) throw draftInvalid();
  const { requestId, asset, conversationType, targetId, mode, claimPolicy } = input;
  const { amount, count, blessing } = input;
  // Copied by name, so other fields of a stored record do not reach the draft.
  const terms = { requestId, asset, conversationType, targetId, mode, claimPolicy };
  return { input: { ...terms, amount, count, blessing } };
}

/**
 * The password has to come off first, because the parser refuses an input that has the key.
 */
export function toRedPacketDraft({ password: _, ...input }: RedPacketDraftInput): RedPacketDraft {
  return parseRedPacketDraft({ input });
}

/** The very request as it was sent; its password must be typed anew. */
export function restoreDraftInput(draft: RedPacketDraft, password?: string): RedPacketDraftInput {
  const { input } = parseRedPacketDraft(draft);
  // An open packet needs no password, so one that is passed in is ignored.
  if (input.claimPolicy === 'open') return input;
  if (!password) throw new Error('RED_PACKET_PASSWORD_REQUIRED');
  return { ...input, password };
}

/** As far as it may be typed: an emoji counts as one character. */
export function limitBlessing(text: string): string {
  // Cutting by code points cannot split a surrogate pair, as slicing the string itself could.
  return Array.from(text).slice(0, MAX_BLESSING).join('');
}

function isBlessing(text: string): boolean {
  const characters = Array.from(text);
  // Characters below the space, line breaks among them, and the delete character are refused.
  return (
    characters.length <= MAX_BLESSING &&
    byteLength(text) <= MAX_BLESSING_BYTES &&
    characters.every((character) => character >= ' ' && character !== '\u007f')
  );
}

function isPassword(password = ''): boolean {
  // Trimming only serves to find a blank password; the bytes are counted as typed, spaces
  // included.
  return password.trim() !== '' && byteLength(password) <= MAX_PASSWORD_BYTES;
}

function byteLength(text: string): number {
  return new TextEncoder().encode(text).length;
}

function draftInvalid(): Error {
  return new Error('RED_PACKET_DRAFT_INVALID');
}
