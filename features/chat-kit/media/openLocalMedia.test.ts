import { fileContents } from '@/platform/files/files.node';
import { refuseIntents, startedIntents } from '@/platform/intents/startIntent.node';
import { setFileShareAvailable, sharedFiles } from '@/platform/share/fileShare.node';
import { openLocalMedia } from './openLocalMedia';

const PACKAGE = 'application/vnd.android.package-archive';
const isCurrent = () => true;

/**
 * Taking the records out with splice leaves both lists empty, so a case sees what its own call
 * started or shared and nothing from the case before.
 */
async function open(name: string, type = '') {
  const uri = `file:///cache/${name}`;
  fileContents.set(uri, new Uint8Array(1));
  await openLocalMedia(uri, type, isCurrent);
  return { opened: startedIntents.splice(0)[0]?.type, shared: sharedFiles.splice(0)[0]?.mimeType };
}

beforeEach(() => {
  refuseIntents([]);
  setFileShareAvailable(true);
});

test.each([
  ['media-report.pdf', '', 'application/pdf'],
  ['A.JPG', 'application/octet-stream', 'image/jpeg'],
  ['notes.pdf', 'text/plain', 'text/plain'],
  ['thing.xyz', '', 'application/octet-stream'],
  ['report.pdf', 'application/*', 'application/pdf'],
])('%s of type "%s" opens as %s', async (name, type, expected) => {
  expect(await open(name, type)).toEqual({ opened: expected, shared: undefined });
});

// Either sign is enough: the extension outweighs a harmless told type, and a told package type
// outweighs ".jpg", whatever its case.
test.each([
  ['game.apk', 'text/plain'],
  ['photo.jpg', PACKAGE],
  ['photo.jpg', PACKAGE.toUpperCase()],
])('a package never reaches the installer: %s of type %s', async (name, type) => {
  expect(await open(name, type)).toEqual({ opened: undefined, shared: PACKAGE });
});

test('what no app opens can be shared; without that it fails', async () => {
  refuseIntents(['android.intent.action.VIEW']);
  expect(await open('a.docx')).toMatchObject({ shared: expect.stringContaining('wordprocessing') });
  // The refusal of the view intent still holds here, so with sharing gone as well no way is left.
  setFileShareAvailable(false);
  await expect(open('a.docx')).rejects.toThrow('No file viewer is available');
});
