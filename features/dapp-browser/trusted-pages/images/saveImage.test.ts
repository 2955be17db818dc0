/*
 * Covers both ways a picture reaches the user's library: the invitation code that a page hands
 * over as a data URL, and an image fetched from the web. Files, HTTP and the media library are the
 * Node versions, whose shared state is reset before each test. After each test, whether the save
 * worked or not, no temporary file may remain.
 */
import { base64 } from '@scure/base';
import { fileContents } from '@/platform/files/files.node';
import { setHttpHandler } from '@/platform/http/http.node';
import { failMedia, savedImages, savePermission } from '@/platform/media/media.node';
import { saveImageToLibrary } from '../../saveImageToLibrary';
import { readMarudoQrImage } from './readMarudoQrImage';
import { saveMarudoQrImage } from './saveMarudoQrImage';

const wanted = () => true;

/**
 * Builds only what the reader inspects: the signature, the chunk start, and width, height and
 * depth at bytes 16, 20 and 24. The 66 bytes make 22 groups of three, so 88 base64 characters
 * without padding.
 */
function drawPng(width: number, height = width, depth = 8) {
  const png = new Uint8Array(66);
  png.set([137, 80, 78, 71, 13, 10, 26, 10, 0, 0, 0, 13, 73, 72, 68, 82]);
  const view = new DataView(png.buffer);
  view.setUint32(16, width);
  view.setUint32(20, height);
  view.setUint8(24, depth);
  return { dataUrl: `data:image/png;base64,${base64.encode(png)}` };
}

// The array is emptied in place because the media module holds the same one.
beforeEach(() => {
  savedImages.length = 0;
  failMedia(null);
  savePermission.set({ status: 'undetermined', canAskAgain: true });
});
afterEach(() => expect([...fileContents.keys()]).toEqual([]));

describe('the invitation code', () => {
  // Rows start from a valid picture where they can and break one rule. Cutting a character leaves
  // 87, no multiple of four; swapping the last four keeps the length, so only the alphabet check
  // can refuse it; 88 times "A" decodes well but lacks the signature.
  test.each([
    ['a text', {}],
    ['another kind of picture', { dataUrl: 'data:image/jpeg;base64,AAAA' }],
    ['a cut payload', { dataUrl: drawPng(8).dataUrl.slice(0, -1) }],
    ['other letters', { dataUrl: drawPng(8).dataUrl.replace(/....$/, '<a>"') }],
    ['no PNG', { dataUrl: `data:image/png;base64,${'A'.repeat(88)}` }],
    ['an empty picture', drawPng(0)],
    ['a large one', drawPng(1025)],
    ['one that is not square', drawPng(512, 256)],
    ['another depth', drawPng(64, 64, 16)],
  ])('is refused as %s', async (_, params) => {
    // Matches a part of the message, so the error about dimensions passes as well.
    await expect(saveMarudoQrImage(params, wanted)).rejects.toThrow('Invalid MARUDO QR image');
  });

  test('of the largest size is saved, and its temporary files are gone', async () => {
    // 1024 is the limit itself and still allowed; 1025 is refused above.
    expect(readMarudoQrImage(drawPng(1024))).toHaveLength(88);
    await expect(saveMarudoQrImage(drawPng(1024), wanted)).resolves.toEqual({ saved: true });
    expect(savedImages).toEqual([expect.stringMatching(/\/im-image-[^/]+\/image\.png$/)]);
  });

  test('stays out of the library without permission, or once the page is gone', async () => {
    let isOpen = true;
    const request = savePermission.request;
    // The page goes away while the permission is being asked for, so whether the picture is still
    // wanted must be checked after that wait.
    jest.spyOn(savePermission, 'request').mockImplementationOnce(() => {
      isOpen = false;
      return request();
    });
    const stale = { saved: false, reason: 'stale' };
    await expect(saveMarudoQrImage(drawPng(64), () => isOpen)).resolves.toEqual(stale);

    savePermission.set({ status: 'undetermined' }, 'denied');
    const refused = { saved: false, reason: 'permission' };
    await expect(saveMarudoQrImage(drawPng(64), wanted)).resolves.toEqual(refused);
    expect(savedImages).toEqual([]);
  });
});

describe('a picture from the web', () => {
  const serve = (type: string, status = 200) =>
    setHttpHandler(() => new Response('picture', { status, headers: { 'content-type': type } }));

  // A known image type wins over the address, and its parameters are ignored. A general type
  // leaves the choice to the address, without its query and in lower case. If neither helps, "jpg"
  // is used.
  test.each([
    ['https://a.example/cat.PNG?size=2', 'image/webp; q=1', 'webp'],
    ['https://a.example/cat.PNG?size=2', 'application/octet-stream', 'png'],
    ['https://a.example/cat', 'image/x-unknown', 'jpg'],
  ])('%s served as %s is saved as %s', async (address, type, extension) => {
    serve(type);
    await expect(saveImageToLibrary(address)).resolves.toBe(true);
    expect(savedImages[0]).toMatch(new RegExp(`/image\\.${extension}$`));
  });

  // An address ending in ".png" doesn't make up for a wrong type, nor a right type for a failed
  // status.
  test('is not saved when it is no picture, missing, or of another scheme', async () => {
    serve('text/html');
    await expect(saveImageToLibrary('https://a.example/cat.png')).rejects.toThrow('not an image');
    serve('image/png', 404);
    await expect(saveImageToLibrary('https://a.example/cat.png')).rejects.toThrow('failed (404)');
    await expect(saveImageToLibrary('data:image/png;base64,')).rejects.toThrow('Unsupported');
    expect(savedImages).toEqual([]);
  });

  // The check after each test proves the claim: it finds any file left over.
  test('leaves no files behind when the library fails', async () => {
    serve('image/png');
    failMedia(new Error('full'));
    await expect(saveImageToLibrary('https://a.example/cat.png')).rejects.toThrow('full');
  });
});
