/*
 * Wraps purchase data in a group notice and checks which announcements are read and which are
 * refused.
 */
import { ImConversationType } from '../imEnums';
import { parseNativeImMarudoPurchaseAnnouncement } from './purchaseAnnouncement';

const PURCHASE = {
  buyerUserId: 'u1',
  tradeOrderId: '0a0a0a0a-0a0a-0a0a-0a0a-0a0a0a0a0a0a',
  actualOut: '12.5',
};
const DATA = { ...PURCHASE, groupId: 'g1', senderMembershipId: '7' };
/**
 * The additional field `other` is harmless on the notice itself, but the same field inside the
 * data refuses it.
 */
const NOTICE = { operation: 'MARUDOPurchase', operatorUserId: 'service', other: 1 };

const parse = (data: unknown, notice: object = {}) =>
  parseNativeImMarudoPurchaseAnnouncement({
    conversationType: ImConversationType.GROUP,
    objectName: 'RC:GrpNtf',
    targetId: 'g1',
    senderUserId: 'service',
    rawData: JSON.stringify({ ...NOTICE, data, ...notice }),
  });

test('reads a purchase, also when its data is wrapped in text', () => {
  expect(parse(DATA)).toEqual(PURCHASE);
  // Encoded twice, the data is text within text, and must still unwrap to the same purchase.
  expect(parse(JSON.stringify(JSON.stringify(DATA)))).toEqual(PURCHASE);
});

// 19 decimals are one too many, and 0.000 is well formed but not above zero.
test.each([
  { actualOut: '0.000' },
  { actualOut: `1.${'1'.repeat(19)}` },
  { actualOut: '01' },
  { actualOut: 12 },
  { tradeOrderId: DATA.tradeOrderId.toUpperCase() },
  { groupId: 'g2' },
  { senderMembershipId: '07' },
  { other: 1 },
])('refuses data with %j', (change) => {
  expect(parse({ ...DATA, ...change })).toBeUndefined();
});

test('refuses an announcement for somebody else', () => {
  expect(parse(DATA, { operatorUserId: 'u1' })).toBeUndefined();
  expect(parse(DATA, { operation: 'Add' })).toBeUndefined();
});
