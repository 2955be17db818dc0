import { randomBytes } from 'node:crypto';
import { type Standin, startStandin } from '../../startStandin';
import { type Phone, signInPhone } from '../testing/signInPhone';

let standin: Standin;
let phone: Phone;
beforeAll(async () => {
  standin = await startStandin(0);
  phone = await signInPhone(standin.origin);
});
afterAll(() => standin.close());

const toLocal = (url: string) => standin.origin + new URL(url).pathname + new URL(url).search;

test('a file comes in parts, and opens for those who got it', async () => {
  const { uploads, friend } = standin.messaging;
  // With four bytes to a part, the ten bytes make parts of 4, 4 and 2.
  uploads.chunkBytes = 4;
  uploads.pollsBeforeReady = 1;
  const bytes = randomBytes(10);
  const file = { kind: 'image', name: 'Photo.JPG', mimeType: 'image/jpeg', sizeBytes: 10 };
  const create = () => phone.ask('POST /transport/media/uploads', { requestId: 'one', ...file });
  const { uploadId } = await create();
  const path = `/transport/media/uploads/${uploadId}`;
  const put = async (partNumber: number, part: Buffer) => {
    const { uploadUrl } = await phone.ask(`POST ${path}/parts`, { partNumber });
    const body = new Uint8Array(part);
    return fetch(toLocal(uploadUrl), { method: 'PUT', body });
  };
  // Part 3 must hold the two bytes that are left, so four are refused.
  expect((await put(3, bytes.subarray(0, 4))).status).toBe(400);
  const parts = [];
  for (const partNumber of [1, 2, 3]) {
    const answer = await put(partNumber, bytes.subarray(partNumber * 4 - 4, partNumber * 4));
    parts.push({ partNumber, etag: answer.headers.get('etag') });
  }
  // The same requestId gives the same upload back, with the parts it already has.
  expect(await create()).toMatchObject({ uploadId, uploadedParts: parts });
  expect(await phone.ask(`POST ${path}/complete`, { parts: parts.slice(1) })).toEqual({
    status: 400,
    code: 400,
  });
  expect(await phone.ask(`POST ${path}/complete`, { parts })).toMatchObject({
    status: 'processing',
  });
  const { media } = await phone.ask(`GET ${path}`);
  const original = await fetch(toLocal(media.variants.original.url));
  expect(Buffer.from(await original.arrayBuffer())).toEqual(bytes);

  const other = await signInPhone(standin.origin);
  const variants = `GET /transport/media/${media.file}/variants`;
  expect(await other.ask(variants)).toMatchObject({ status: 403 });
  // A message that carries the file is what lets its receiver ask for it.
  friend.send('RC:ImgMsg', { file: media.file }, { in: other.userId });
  expect(await other.ask(variants)).toEqual({ media });
});

test('a picture in a form arrives byte by byte', async () => {
  const bytes = randomBytes(300);
  const file = new File([bytes], 'me.png', { type: 'image/png' });
  const { portraitUri } = await phone.upload('/profile/avatar', file);
  const picture = await fetch(toLocal(portraitUri));
  expect(picture.headers.get('content-type')).toBe('image/png');
  expect(Buffer.from(await picture.arrayBuffer())).toEqual(bytes);
});
