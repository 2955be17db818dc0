/*
 * Checks that a form's write stays on the phone under one id until its outcome is sure, and when
 * the user may give it up. `open` builds an intent for one fixed owner and scope, so a second
 * `open` in a test finds in the record store what the first left there, as after a restart. Its
 * `submit` fails with the error it is handed, and that error decides whether the record is kept or
 * cleared.
 */
import { AppBusinessError } from '@/api/http/errors';
import { isArticleDraft } from '@/im/model/topics/communityDrafts';
import { recordStore, resetRecordStore } from '@/platform/record-store/recordStore.node';
import { CommunityUnsubmittedIntentError, createCommunityIntent } from './communityIntent';

const draft = { title: 'Hi', body: 'All' };
const conflict = new AppBusinessError(40005, 'Conflict', { requestName: '', method: '', url: '' });
const lost = new Error('Network request failed');

/** A form that was just opened, perhaps after the app had ended. */
async function open(isCurrent = () => true) {
  const intent = createCommunityIntent({
    owner: 'me',
    scope: 'article:1',
    isPayload: isArticleDraft,
    isCurrent,
  });
  await intent.load();
  const ids: string[] = [];
  const submit = (failure?: Error) =>
    intent.execute(draft, async (id) => {
      // Noted before the failure is thrown, so a lost try leaves its id here too.
      ids.push(id);
      if (failure) throw failure;
      return 'done';
    });
  return { ...intent, ids, submit };
}

beforeEach(resetRecordStore);

test('after a lost answer the same write goes out again under its id, also after a restart', async () => {
  const first = await open();
  await expect(first.submit(lost)).rejects.toBe(lost);
  expect(first.getState()).toMatchObject({ pending: { payload: draft }, hasRepeatFailed: false });
  const second = await open();
  expect(second.getState()).toMatchObject({ ready: true, pending: { payload: draft } });
  expect(await second.submit()).toBe('done');
  // The repeat draws a new id of its own, but the reservation hands back the kept intent, and the
  // first id goes out.
  expect(second.ids).toEqual(first.ids);
  expect(second.getState().pending).toBeNull();
  expect(await recordStore.keys('')).toEqual([]);
});

test.each([
  ['a refusal', conflict],
  ['what never left the phone', new CommunityUnsubmittedIntentError(lost)],
  ['what the phone itself refuses', new Error('IM_GROUP_TOPIC_ACCESS_INVALID')],
])('after %s nothing of a new write is kept', async (_name, failure) => {
  const { submit, getState } = await open();
  await expect(submit(failure)).rejects.toBe(failure);
  expect(getState().pending).toBeNull();
  expect(await recordStore.keys('')).toEqual([]);
});

test('a repeat that is refused keeps the write, which the user may then give up', async () => {
  const { submit, getState, discard } = await open();
  await expect(submit(lost)).rejects.toBe(lost);
  await expect(submit(lost)).rejects.toBe(lost);
  expect(getState()).toMatchObject({ hasRepeatFailed: true, canDiscard: false });
  // The refusal speaks for this repeat alone. The first try may have been carried out, so the
  // write stays and may now be discarded.
  await expect(submit(conflict)).rejects.toBe(conflict);
  expect(getState()).toMatchObject({ pending: { payload: draft }, canDiscard: true });
  await discard();
  expect(getState()).toMatchObject({ ready: true, pending: null, canDiscard: false });
  expect(await submit()).toBe('done');
});

test('what another form has left there can only be given up', async () => {
  await (await open()).submit(lost).catch(() => undefined);
  const [key = ''] = await recordStore.keys('');
  const text = (await recordStore.get(key)) ?? '';
  // Without `title` the payload fails `isArticleDraft`, so `load` ends in an error that allows a
  // discard.
  await recordStore.set(key, text.replace('"title"', '"name"'));
  const { getState, submit, discard } = await open();
  expect(getState()).toMatchObject({ ready: false, error: 'community.recoveryUnavailable' });
  await expect(submit()).rejects.toThrow('COMMUNITY_PENDING_NOT_READY');
  // `discard` sets `ready` itself, so the next submit needs no second `load`.
  await discard();
  expect(await submit()).toBe('done');
});

test('a form that is left before its write begins sends nothing', async () => {
  let isCurrent = true;
  const { submit, ids } = await open(() => isCurrent);
  const writing = submit();
  // By now `execute` has passed its first check and waits for the reservation; the check after
  // that wait is the one that throws.
  isCurrent = false;
  await expect(writing).rejects.toThrow('COMMUNITY_PENDING_OWNER_CHANGED');
  expect(ids).toEqual([]);
});
