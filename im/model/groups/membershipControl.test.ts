/*
 * Runs isGroupMembershipControl over bodies that come as text, as text within text and as fields,
 * and over messages whose type or operation rules them out.
 */
import { isGroupMembershipControl } from './membershipControl';

const CONTROL = { operation: 'GroupMemberChanged' };
const TEXT = JSON.stringify(CONTROL);

// Padding to 16,385 characters puts the text one over the limit of 16,384, so only the fields can
// still answer.
test.each([
  ['its text', { rawData: TEXT }, true],
  [
    'text in text',
    { objectName: '', messageIdentifier: 'RC:GrpNtf', rawData: JSON.stringify(TEXT) },
    true,
  ],
  ['its data, if the text is long', { rawData: TEXT.padEnd(16_385), fields: CONTROL }, true],
  ['long text alone', { rawData: TEXT.padEnd(16_385) }, false],
  ['another operation', { fields: { operation: 'GroupAnnouncement' } }, false],
  ['another type', { objectName: 'RC:TxtMsg', fields: CONTROL }, false],
])('knows a control by %s', (_case, message, isControl) => {
  // A case's own objectName is spread last and so replaces this default.
  expect(isGroupMembershipControl({ objectName: 'RC:GrpNtf', ...message })).toBe(isControl);
});
