import '@/tools/standin/startStandinForApp';
import { inspect } from 'node:util';
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { imRequest } from '@/im/requests/imRequest';
import { setImRequestIdentity } from '@/im/requests/requestIdentity';
import { advanceClock } from '@/platform/clock/clock.node';
import { delay } from '@/platform/clock/delay';
import { fileContents } from '@/platform/files/files.node';
import { httpFetch } from '@/platform/http/http';
import { httpRequests } from '@/platform/http/http.node';
import { recordStore } from '@/platform/record-store/recordStore';
import { resetRecordStore } from '@/platform/record-store/recordStore.node';
import type { Standin } from '@/tools/standin/startStandin';
import { startStandinForApp } from '@/tools/standin/startStandinForApp';
import { type ChatMedia, getChatMediaVariants } from './media/chatMedia';
import { uploadChatMedia } from './mediaUpload';
import { prepareTransportAttachment } from './prepareAttachment';

// The upload waits 2000 ms before each poll, so the test with 120 polls would take four minutes.
// Here the waits end at once and can still be counted.
jest.mock('@/platform/clock/delay', () => ({ delay: jest.fn(async () => undefined) }));

const STORAGE = '/im-uploads/*';
const URI = 'file:///cache/photo.jpg';
const photo = { uri: URI, kind: 'image', name: 'photo.jpg', mimeType: 'image/jpeg' } as const;

let standin: Standin;
let userId = '';
const become = (uid: string) => setImRequestIdentity(uid, getWalletCoreSessionScope());
/** The numbers of the parts that left since the last question. */
const takeSentParts = () => {
  const puts = httpRequests.filter(({ init }) => init.method === 'PUT');
  httpRequests.length = 0;
  // The number is the last piece of the path before the query: "/2?" gives 2. Sorting keeps the
  // tests free of the order in which the parts left.
  return puts.map(({ url }) => Number(/\/(\d+)\?/.exec(url)?.[1])).sort();
};
const storedStates = () => recordStore.keys('im-media-upload:v1:');
const storedBytes = async ({ variants }: ChatMedia) =>
  new Uint8Array(await (await httpFetch(variants.original.url)).arrayBuffer());
const settle = () => new Promise((resolve) => setTimeout(resolve, 5));

beforeAll(async () => {
  standin = await startStandinForApp();
  await imRequest('wallet-app/v1/im/bootstrap');
  userId = standin.messaging.people.latest?.socialUid ?? '';
});
afterAll(() => standin.close());

beforeEach(() => {
  standin.faults.clear();
  // The photo's 10 bytes make three parts of 4, 4 and 2 bytes.
  standin.messaging.uploads.chunkBytes = 4;
  standin.messaging.uploads.pollsBeforeReady = 0;
  resetRecordStore();
  fileContents.clear();
  fileContents.set(URI, new Uint8Array([1, 2, 3, 4, 5, 6, 7, 8, 9, 10]));
  become(userId);
  httpRequests.length = 0;
  jest.mocked(delay).mockClear();
});

test('a photo goes in parts, and the message gets what opens it', async () => {
  // The file is still in the works for two polls, so the waiting loop has to run too.
  standin.messaging.uploads.pollsBeforeReady = 2;
  const fields = await prepareTransportAttachment({ kind: 'image', uri: URI });
  expect(fields).toMatchObject({ messageType: 4, name: 'image.jpg', local: URI, size: 10 });
  const puts = httpRequests.filter(({ init }) => init.method === 'PUT');
  // The storage gets two headers about the bytes and nothing of the app's session: no cookies go
  // along, and a redirect counts as an error instead of being followed.
  for (const { init } of puts) {
    expect(Object.keys(Object.fromEntries(new Headers(init.headers)))).toEqual([
      'content-length',
      'content-type',
    ]);
    expect(init).toMatchObject({ credentials: 'omit', redirect: 'error' });
  }
  expect(takeSentParts()).toEqual([1, 2, 3]);
  // A finished upload leaves no state behind; with one left, the next call for this photo would
  // find the old upload instead of beginning its own.
  expect(await storedStates()).toEqual([]);

  const { media } = await getChatMediaVariants(fields.file ?? '');
  expect(media.mediaId).toBe(fields.mediaId);
  expect(await storedBytes(media)).toEqual(fileContents.get(URI));
});

test('a part whose answer got lost is sent again; one that the storage has is not', async () => {
  // One part is sent but its answer is lost, so it goes a second time within the same call: 3
  // parts and 1 repeat make 4 requests.
  standin.faults.add({ path: STORAGE, loseAnswer: true, times: 1 });
  await uploadChatMedia(photo);
  expect(takeSentParts()).toHaveLength(4);

  // Other bytes than before, so that the comparison at the end can't be met by the file of the
  // first upload.
  fileContents.set(URI, new Uint8Array(10).fill(7));
  // Without a number of times every answer for part 2 is lost, and the call has to give up.
  standin.faults.add({ path: '/im-uploads/*/2', loseAnswer: true });
  const failure: unknown = await uploadChatMedia(photo).catch((error: unknown) => error);
  expect(failure).toMatchObject({ message: 'social.mediaUploadInterrupted' });
  // Looks through the whole error, causes and hidden fields included: the address of the storage
  // and its signature must not get into logs by way of an error.
  expect(inspect(failure, { depth: 9, showHidden: true })).not.toMatch(/signature|im-uploads/);
  standin.faults.clear();
  takeSentParts();
  const media = await uploadChatMedia(photo);
  // The storage did get part 2, though its answers never came back. The next call learns that from
  // the service and sends only what is lacking.
  expect(takeSentParts()).not.toContain(2);
  expect(await storedBytes(media)).toEqual(fileContents.get(URI));
});

// The empty path is the request that begins an upload, the other one the request that completes
// it.
test.each(['', '/*/complete'])(
  'the lost answer to POST uploads%s makes no second file',
  async (path) => {
    const { uploads } = standin.messaging;
    const before = uploads.list().length;
    const lost = `/wallet-app/v2/im/transport/media/uploads${path}`;
    standin.faults.add({ path: lost, method: 'POST', loseAnswer: true, times: 1 });
    await expect(uploadChatMedia(photo)).rejects.toThrow('Network request failed');
    takeSentParts();
    await uploadChatMedia(photo);
    // One more file for two calls: the second call repeats the stored request id or finds the
    // stored upload.
    expect(uploads.list()).toHaveLength(before + 1);
    // When the first answer was lost, no part had left yet and all 3 go now. When the last one was
    // lost, the service had every part and none goes.
    expect(takeSentParts()).toHaveLength(path ? 0 : 3);
  },
);

describe('an upload that was called off after its first part', () => {
  beforeEach(() => {
    // Runs after the outer beforeEach and overrides its 4: the 10 bytes now make two parts of 5.
    standin.messaging.uploads.chunkBytes = 5;
  });
  /** Nothing of it is left in memory, so that this is also how an app ends. */
  const callOff = async (stop: (caller: AbortController) => void) => {
    const caller = new AbortController();
    standin.requests.length = 0;
    // Part 2 hangs for 50 ms, which leaves time to stop the call while that part is under way.
    standin.faults.add({ path: '/im-uploads/*/2', delay: 50, status: 0 });
    const call = uploadChatMedia(photo, caller.signal);
    const hasArrived = () => standin.requests.some(({ path }) => path.endsWith('/2'));
    const isStored = () => standin.messaging.uploads.list().at(-1)?.parts.has(1);
    // Waits for both: part 1 must be stored and part 2 must have arrived, or the tests below
    // couldn't tell which parts are still lacking.
    while (!hasArrived() || !isStored()) await settle();
    stop(caller);
    await expect(call).rejects.toThrow('MEDIA_UPLOAD_CANCELLED');
    standin.faults.clear();
    takeSentParts();
  };
  const abort = (caller: AbortController) => caller.abort();

  test('goes on where it ended', async () => {
    await callOff(abort);
    await uploadChatMedia(photo);
    expect(takeSentParts()).toEqual([2]);
  });

  test('starts anew once the service has closed it', async () => {
    await callOff(abort);
    // The stored state still names the upload, but it can't go on, so both parts go to a new one.
    standin.messaging.uploads.expire();
    await uploadChatMedia(photo);
    expect(takeSentParts()).toEqual([1, 2]);
  });

  test('starts anew when the file has changed', async () => {
    await callOff(abort);
    // The new contents are as long as the old ones, so it takes a later modification time to tell
    // the two versions apart.
    advanceClock(1);
    fileContents.set(URI, new Uint8Array(10).fill(9));
    const media = await uploadChatMedia(photo);
    expect(takeSentParts()).toEqual([1, 2]);
    expect(await storedBytes(media)).toEqual(fileContents.get(URI));
  });

  test('ends with its user, who alone can go on', async () => {
    await callOff(() => become('another'));
    await expect(uploadChatMedia(photo)).rejects.toThrow();
    // One state for each user: the second one was stored before the request that failed, and it
    // didn't replace the first.
    expect(await storedStates()).toHaveLength(2);
    expect(takeSentParts()).toEqual([]);
    become(userId);
    await uploadChatMedia(photo);
    expect(takeSentParts()).toEqual([2]);
  });
});

test('parts of two versions of a file never become one', async () => {
  // Part 1 is held up for 50 ms and then refused once, so the file can change while the call is
  // still running.
  standin.faults.add({ path: '/im-uploads/*/1', delay: 50, status: 503, times: 1 });
  const call = uploadChatMedia(photo);
  await settle();
  while (takeSentParts().length === 0) await settle();
  advanceClock(1);
  fileContents.set(URI, new Uint8Array(10).fill(9));
  await expect(call).rejects.toThrow('MEDIA_UPLOAD_FILE_CHANGED');
});

test('an address that has expired is replaced by the next try', async () => {
  standin.faults.add({ path: STORAGE, status: 403, times: 2 });
  // The message is one for the user; the status that the storage gave is kept in the cause.
  await expect(uploadChatMedia(photo)).rejects.toMatchObject({
    message: 'social.mediaUploadFailed',
    cause: { message: 'MEDIA_UPLOAD_HTTP_403' },
  });
  await uploadChatMedia(photo);
});

test('of two uploads of one file at once, whichever fails succeeds when tried again', async () => {
  const calls = [uploadChatMedia(photo), uploadChatMedia(photo)];
  // Both calls work with the same stored state and may get in each other's way. The test asks for
  // one success at least, and for a further call to work.
  const results = await Promise.allSettled(calls);
  expect(results.map(({ status }) => status)).toContain('fulfilled');
  expect(await storedBytes(await uploadChatMedia(photo))).toEqual(fileContents.get(URI));
});

test('a file that stays in the works for long is there at the next try', async () => {
  // One more than the 120 polls that a call makes, so the first call gives up just before the file
  // is ready.
  standin.messaging.uploads.pollsBeforeReady = 121;
  await expect(uploadChatMedia(photo)).rejects.toThrow('social.mediaProcessing');
  expect(delay).toHaveBeenCalledTimes(120);
  takeSentParts();
  await uploadChatMedia(photo);
  // The second call finds the stored upload in processing and only polls on; no byte is sent
  // again.
  expect(takeSentParts()).toEqual([]);
});
