/*
 * Tests the rules for a packet before it is sent, the typing limit for blessings, and the way a
 * draft is stored and restored. The table patches one valid input and names the first fault that
 * the validator should report.
 */
import type { RedPacketDraftInput } from './redPacketRecords';
import {
  limitBlessing,
  restoreDraftInput,
  toRedPacketDraft,
  validateRedPacketDraft,
} from './redPacketRules';

const LIMITS = {
  assets: [{ asset: 'USDT', unit: '0.01', maxAmount: '100' }],
  maxCount: 10,
} as const;
const INPUT: RedPacketDraftInput = {
  requestId: 'r'.repeat(36),
  asset: 'USDT',
  conversationType: 'group',
  targetId: 'g1',
  mode: 'equal',
  claimPolicy: 'open',
  amount: '1.00',
  count: 2,
  blessing: '',
};
/**
 * One character to Array.from, but two UTF-16 units and four UTF-8 bytes.
 */
const EMOJI = '\u{1F9E7}';

// The long texts sit at the byte limits: 80 three-byte characters make exactly 240 bytes, 61 emoji
// make 244, and 37 two-byte letters make 74 where a password may have 72. An amount of 0.01 is one
// unit and cannot feed two shares; 1.00 is 100 units, which three cannot share equally.
test.each<[Partial<RedPacketDraftInput>, string | null]>([
  [{}, null],
  [{ amount: '100' }, null],
  [{ amount: '100.01' }, 'invalidAmount'],
  [{ amount: '0' }, 'invalidAmount'],
  [{ amount: '1.001' }, 'invalidAmount'],
  [{ asset: 'BNB' }, 'invalidAmount'],
  [{ amount: '0.01' }, 'invalidCount'],
  [{ count: 11 }, 'invalidCount'],
  [{ count: 1.5 }, 'invalidCount'],
  [{ conversationType: 'private' }, 'invalidCount'],
  [{ count: 3 }, 'unequalAmount'],
  [{ count: 3, mode: 'random' }, null],
  [{ blessing: '福'.repeat(80) }, null],
  [{ blessing: '福'.repeat(81) }, 'invalidBlessing'],
  [{ blessing: EMOJI.repeat(61) }, 'invalidBlessing'],
  [{ blessing: 'a\nb' }, 'invalidBlessing'],
  [{ claimPolicy: 'password' }, 'invalidPassword'],
  [{ claimPolicy: 'password', password: '  ' }, 'invalidPassword'],
  [{ claimPolicy: 'password', password: 'p'.repeat(72) }, null],
  [{ claimPolicy: 'password', password: 'é'.repeat(37) }, 'invalidPassword'],
])('a packet with %j: %s', (changes, fault) => {
  expect(validateRedPacketDraft({ ...INPUT, ...changes }, LIMITS)).toBe(fault);
});

// Only characters are counted here; the byte limit belongs to the validator.
test('80 emoji can be typed as a blessing, and no more', () => {
  expect(limitBlessing(EMOJI.repeat(81))).toBe(EMOJI.repeat(80));
});

test('a draft is kept without its password, and is the same request once that is typed again', () => {
  const input = { ...INPUT, claimPolicy: 'password', password: 'moon' } as const;
  const draft = toRedPacketDraft(input);
  expect(JSON.stringify(draft)).not.toContain('moon');
  expect(restoreDraftInput(draft, 'moon')).toEqual(input);
  expect(() => restoreDraftInput(draft, '')).toThrow('RED_PACKET_PASSWORD_REQUIRED');
});
