/*
 * Checks which answers the parsers of private permissions, privacy and message requests refuse,
 * and what they keep of the good ones. The cases start from one valid `governance` record and
 * spoil a single part of it, so the expected message shows which check has caught the fault.
 */
import {
  parsePrivateGovernance,
  parsePrivatePrivacy,
  parsePrivateRequestPage,
} from './privateGovernanceRecords';

const TIME = '2026-03-02T10:00:00.000Z';
const governance = {
  allowedByMe: true,
  allowedByPeer: false,
  canReceiveDirectly: true,
  incomingRequest: false,
  canSendAttachments: false,
  canCall: false,
  readReceipts: true,
  typingIndicators: true,
  onlineVisible: true,
  permissionVersion: 0,
  requestStatus: 'request',
  serverNow: TIME,
};

// The fault is spread last and so replaces the valid value. The null row matters because an expiry
// may be absent, but not null.
test.each([
  [{ permissionVersion: 1.5 }, 'Invalid private permission response'],
  [{ requestStatus: 'blocked' }, 'Invalid private permission response'],
  [{ canCall: undefined }, 'Invalid private permission response'],
  [{ requestExpiresAt: null }, 'Invalid private request expiry'],
  [{ historyClearedAt: 'yesterday' }, 'Invalid private history cutoff'],
])('permissions with %j are refused', (fault, message) => {
  expect(() => parsePrivateGovernance({ ...governance, ...fault })).toThrow(message);
});

test('permissions keep what is known of them and nothing else', () => {
  const expiring = { ...governance, requestExpiresAt: TIME };
  // `note` must disappear while the optional `requestExpiresAt` stays.
  expect(parsePrivateGovernance({ ...expiring, note: 'internal' })).toEqual(expiring);
  expect(() => parsePrivatePrivacy({ readReceipts: true })).toThrow(
    'Invalid private privacy response',
  );
});

describe('a page of requests', () => {
  const preview = [{ messageId: 'm1', text: 'Hi', sentAt: TIME }];
  // Has no `name` on purpose, so that the first test can see `s1` put in its place.
  const request = { ...governance, userId: 'u1', socialUid: 's1', preview };

  test('names people by their id who have no name', () => {
    const page = { requests: [request], hasMore: false, nextCursor: '7' };
    expect(parsePrivateRequestPage(page)).toEqual({
      requests: [{ ...request, name: 's1' }],
      hasMore: false,
      nextCursor: '7',
    });
  });

  // The last two rows concern paging: more pages are promised without a cursor to reach them, or
  // the cursor is not made of digits. The rows before them fail earlier, at the list itself, at an
  // entry and at a message within an entry.
  test.each([
    [{ requests: null }, 'Invalid private requests response'],
    [{ requests: [{ ...request, preview: undefined }] }, 'Invalid private request identity'],
    [{ requests: [{ ...request, preview: [{}] }] }, 'Invalid private request message'],
    [{ hasMore: true }, 'Invalid private request pagination'],
    [{ nextCursor: 'x1' }, 'Invalid private request pagination'],
  ])('is refused with %j', (fault, message) => {
    const page = { requests: [request], hasMore: false, ...fault };
    expect(() => parsePrivateRequestPage(page)).toThrow(message);
  });
});
