/*
 * Checks how contact remarks come together from three sources: records stored on the phone, the
 * listing of the service, and the user's own writes. `signIn` gives each test a new owner, so
 * nothing stored or loaded earlier is found under that name. On the service side they all act as
 * the same person, which is why the notes on Ann and Bob are set again before each test. Faults
 * then delay, replace, refuse or lose answers, and the log of requests shows what was really
 * asked.
 */
import '@/tools/standin/startStandinForApp';
import { httpRequests } from '@/platform/http/http.node';
import { keyValue } from '@/platform/key-value/keyValue';
import type { Person } from '@/tools/standin/messaging/people/People';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import {
  getImContactRemarks,
  type ImContactRemarksScope,
  loadImContactRemarks,
  setImContactMetadata,
  setImContactRemark,
} from './remarks';
import { readStoredRemarks } from './storedRemarks';

const LIST = '*/social/contacts/metadata';

let world: Awaited<ReturnType<typeof startEngineWorld>>;
let ann: Person;
let bob: Person;
let owners = 0;
beforeAll(async () => {
  world = await startEngineWorld();
  ann = world.messaging.people.add('Ann');
  bob = world.messaging.people.add('Bob');
});
afterAll(() => world.end());

/** A user of whom the app knows nothing yet, and their session. */
function signIn() {
  owners += 1;
  const owner = `owner ${owners}`;
  let isCurrent = true;
  const scope: ImContactRemarksScope = {
    key: `1:${owner}`,
    // Stands in for the check that the session still lasts; after `endSession` it throws, and
    // tests recognise the refusal by the word 'gone'.
    requireCurrent: () => {
      if (!isCurrent) throw new Error('gone');
    },
  };
  const endSession = () => {
    isCurrent = false;
  };
  return { owner, scope, endSession };
}

/**
 * The question mark matters: it picks out the listing, which has a query, so that a write in
 * between is not counted.
 */
const listings = () => httpRequests.filter(({ url }) => url.includes('/contacts/metadata?')).length;
const namesOf = (owner: string) => Object.fromEntries(getImContactRemarks(owner).remarks);

beforeEach(() => {
  world.faults.clear();
  httpRequests.splice(0);
  world.messaging.contactNotes.note(world.person, ann, 'Annie', ['work']);
  // An empty remark: the service knows Bob but has no name for him, which is not the same as
  // saying nothing of him.
  world.messaging.contactNotes.note(world.person, bob, '');
});

test('remarks of the oldest versions show at once and stay, where the service knows no better', async () => {
  const { owner, scope } = signIn();
  const key = `zant.im.contact-remarks.v1:${encodeURIComponent(owner)}`;
  // The oldest form is a flat object from user id to name. The 5 under `x` is no text and is left
  // out when the record is read.
  const oldest = JSON.stringify({ [ann.userId]: 'A.', [bob.userId]: 'B.', __proto: 'P.', x: 5 });
  keyValue.set(key, oldest);
  expect(getImContactRemarks(owner).loaded).toBe(false);
  expect(namesOf(owner)).toEqual({ [ann.userId]: 'A.', [bob.userId]: 'B.', __proto: 'P.' });
  await loadImContactRemarks(owner, scope);
  // The answer of the service wins for those it knows: 'A.' becomes 'Annie', and 'B.' goes because
  // Bob's remark is empty there. It says nothing of `__proto`, so 'P.' stays.
  expect(namesOf(owner)).toEqual({ [ann.userId]: 'Annie', __proto: 'P.' });
  expect(getImContactRemarks(owner)).toMatchObject({ loaded: true });
  expect(readStoredRemarks(owner).tags).toEqual(new Map([[ann.userId, ['work']]]));
  // The old record is only read, never rewritten or removed.
  expect(keyValue.get(key)).toBe(oldest);
});

test.each([
  ['no JSON', '{'],
  ['another form', '{"remarks":{"x":"Old"}}'],
])('a stored record with %s is written anew by the next answer', async (_name, text) => {
  const { owner, scope } = signIn();
  keyValue.set(`zant.im.contact-remarks.v2:${encodeURIComponent(owner)}`, text);
  expect(namesOf(owner)).toEqual({});
  // The remark is trimmed before it is stored, and nothing of the unreadable record is carried
  // over.
  await setImContactRemark(owner, bob.userId, ' Bobby ', scope);
  expect(readStoredRemarks(owner).remarks).toEqual(new Map([[bob.userId, 'Bobby']]));
});

test('the service is asked once for many screens, and again after a change', async () => {
  const { owner, scope } = signIn();
  // Three loads begin before any answer is there and share one request; the fourth, after the
  // answer, needs none.
  await Promise.all([1, 2, 3].map(() => loadImContactRemarks(owner, scope)));
  await loadImContactRemarks(owner, scope);
  expect(listings()).toBe(1);
  await setImContactMetadata(owner, ann.userId, { remark: '', tags: [' a '] }, scope);
  expect(getImContactRemarks(owner).tags.get(ann.userId)).toEqual(['a']);
  await loadImContactRemarks(owner, scope);
  expect(listings()).toBe(2);
  // What was loaded counts for one session key only: the same owner under another key asks again,
  // which makes 3.
  await loadImContactRemarks(owner, { ...scope, key: 'another session' });
  expect(listings()).toBe(3);
});

test('what is written during a sync outlasts it, and a remark taken back stays away', async () => {
  const { owner, scope } = signIn();
  world.faults.add({ path: LIST, delay: 30, times: 1 });
  const synced = loadImContactRemarks(owner, scope);
  // Written while the listing is held up, so the late answer must not take 'Bobby' away again.
  await setImContactRemark(owner, bob.userId, 'Bobby', scope);
  await synced;
  expect(namesOf(owner)).toEqual({ [ann.userId]: 'Annie', [bob.userId]: 'Bobby' });
  // Blanks are trimmed to nothing, which takes the remark back. The next listing must not bring
  // 'Annie' back either.
  await setImContactRemark(owner, ann.userId, '  ', scope);
  await loadImContactRemarks(owner, scope);
  expect(namesOf(owner)).toEqual({ [bob.userId]: 'Bobby' });
});

test('a remark whose answer was lost is saved, and one that was refused is not', async () => {
  const { owner, scope } = signIn();
  // Without `times` the fault stays until it is cleared. The write still has to resolve, so its
  // success can't depend on the answer to the PUT.
  world.faults.add({ path: '*/metadata', method: 'PUT', loseAnswer: true });
  await setImContactMetadata(owner, bob.userId, { remark: 'Bobby', tags: ['a', 'b'] }, scope);
  expect(namesOf(owner)).toMatchObject({ [bob.userId]: 'Bobby' });
  world.faults.clear();
  world.faults.add({ path: '*/metadata', method: 'PUT', status: 500 });
  await expect(setImContactRemark(owner, bob.userId, 'Robert', scope)).rejects.toThrow();
  expect(namesOf(owner)).toMatchObject({ [bob.userId]: 'Bobby' });
});

test('nothing that comes after a change of accounts is kept', async () => {
  const { owner, scope, endSession } = signIn();
  world.faults.add({ path: LIST, delay: 20, times: 1 });
  const synced = loadImContactRemarks(owner, scope);
  // The session ends while the listing is still held up, so the check has to come after the
  // answer, too, and not just before the request.
  setTimeout(endSession, 5);
  await expect(synced).rejects.toThrow('gone');
  expect(getImContactRemarks(owner)).toMatchObject({ loaded: false, remarks: new Map() });
  await expect(setImContactRemark(owner, ann.userId, 'X', scope)).rejects.toThrow('gone');
});

const CONTACT = { userId: 'u', remark: 'R', tags: [], updatedAt: 'now' };
// Each row breaks one rule: `hasMore` is missing, a further page has no cursor, a cursor repeats,
// a contact comes twice, or a remark has 51 characters. The third row needs two requests, as the
// same body answers both and only the second 'same' is a repetition.
test.each([
  ['Invalid contact metadata page', { contacts: [] }],
  ['Invalid contact metadata cursor', { contacts: [], hasMore: true }],
  ['Invalid contact metadata cursor', { contacts: [], hasMore: true, nextCursor: 'same' }],
  ['Duplicate contact metadata', { contacts: [CONTACT, CONTACT], hasMore: false }],
  [
    'Invalid contact metadata response',
    { contacts: [{ ...CONTACT, remark: 'R'.repeat(51) }], hasMore: false },
  ],
])('%s: the names stay as they were', async (message, data) => {
  const { owner, scope } = signIn();
  await loadImContactRemarks(owner, scope);
  world.faults.add({ path: LIST, status: 200, body: { success: true, data } });
  // The list has just been loaded, so without the `true` no request would go out and the broken
  // answer would never be met.
  await expect(loadImContactRemarks(owner, scope, true)).rejects.toThrow(message);
  expect(namesOf(owner)).toEqual({ [ann.userId]: 'Annie' });
});

test('a remark or tag that is too long never leaves the phone', async () => {
  const { owner, scope } = signIn();
  const write = (remark: string, tags: string[]) =>
    setImContactMetadata(owner, ann.userId, { remark, tags }, scope);
  // Each of these lies just past a limit: 51 characters where 50 are allowed, 11 tags for 10, 21
  // characters in a tag for 20, and a tag that is empty once trimmed.
  await expect(setImContactRemark(owner, ann.userId, 'R'.repeat(51), scope)).rejects.toThrow();
  await expect(write('R'.repeat(51), [])).rejects.toThrow('Invalid contact remark');
  await expect(write('', Array(11).fill('t'))).rejects.toThrow('Invalid contact tags');
  await expect(write('', ['t'.repeat(21)])).rejects.toThrow('Invalid contact tags');
  await expect(write('', [' '])).rejects.toThrow('Invalid contact tags');
  expect(httpRequests).toHaveLength(0);
  // 52 characters with the blanks, 50 without: the length is measured after trimming, and the
  // limits themselves are still allowed.
  await write(` ${'R'.repeat(50)} `, Array(10).fill('t'));
  expect(namesOf(owner)[ann.userId]).toHaveLength(50);
});
