import '@/tools/standin/startStandinForApp';
import { setImageCodes } from '@/platform/camera/scanQrFromImage.node';
import { setPickedImage } from '@/platform/media/media.node';
import { QrScanner } from './QrScanner';

const ME = 'zant-wallet-dev://im/social/qr-user?uid=P12345678';
const GROUP = 'zant-wallet://im/groups/join?groupId=g1';
const isActive = () => true;

const opened = jest.fn();
const open = () => new QrScanner(opened);
/**
 * Prepares the next picked picture and the codes found in it. `null` stands for a user who picks
 * nothing, whereas an empty list is a picture without codes.
 */
const choose = (codes: readonly string[] | null) => {
  const uri = `file:///${String(codes)}.png`;
  setImageCodes(uri, [...(codes ?? [])]);
  setPickedImage(codes && { uri, width: 1, height: 1, sizes: [] });
};
// `opened` is shared by all tests, so its calls must be cleared before the counts mean anything.
beforeEach(() => opened.mockClear());

test('a code before the camera opens once, a foreign one never', () => {
  // The foreign link leaves an error, which blocks the valid `ME` right after it until `restart`.
  // Then the `ean13` reading is ignored for its type, and three equal frames yield one call.
  const scanner = open();
  scanner.scan({ type: 'qr', data: 'https://example.com' }, isActive);
  scanner.scan({ type: 'qr', data: ME }, isActive);
  expect(scanner.getState()).toEqual({ busy: false, error: 'social.qrInvalid' });
  scanner.restart();
  scanner.scan({ type: 'ean13', data: ME }, isActive);
  for (let frame = 0; frame < 3; frame += 1) scanner.scan({ type: 'qr', data: ME }, isActive);
  expect(opened.mock.calls).toEqual([[{ kind: 'user', uid: 'P12345678' }]]);
});

test.each([
  ['twice the same code', [ME, ` ${ME}`], null],
  ['two codes', [ME, GROUP], 'social.qrMultiple'],
  ['none', [], 'social.qrImageEmpty'],
])('a picture with %s', async (_content, codes, error) => {
  // In the first case the codes differ by a leading space and still count as one, so it opens; the
  // other two end in an error with no call.
  const scanner = open();
  choose(codes);
  await scanner.pickImage(isActive);
  expect(scanner.getState().error).toBe(error);
  expect(opened).toHaveBeenCalledTimes(error ? 0 : 1);
});

test('who chooses no picture goes on with the camera; a picture that comes too late opens nothing', async () => {
  const scanner = open();
  choose(null);
  await scanner.pickImage(isActive);
  expect(scanner.getState()).toEqual({ busy: false, error: null });
  choose([ME]);
  // Not awaited yet, so `restart` comes while the picture is still being read and makes its result
  // stale.
  const late = scanner.pickImage(isActive);
  scanner.restart();
  await late;
  expect(opened).not.toHaveBeenCalled();
});
