/*
 * Tests the persisted store with a small draft state of two kept fields and one that is not kept.
 * Creating a second store on the same key plays the part of the next process, since the key-value
 * store is all they share.
 */
import { keyValue } from '@/platform/key-value/keyValue';
import { resetKeyValue } from '@/platform/key-value/keyValue.node';
import { createPersistedStore } from './createPersistedStore';

interface Draft {
  size: number;
  title?: string;
  open: boolean;
}

const createDraftStore = () =>
  createPersistedStore<Draft>(
    {
      key: 'draft',
      version: 2,
      kept: ['size', 'title'],
      // A size of version 1 is multiplied by ten, so 3 becomes 30; a value of the wrong type turns
      // undefined and gives way to the initial one.
      restore: ({ size, title }, version) => ({
        size: typeof size === 'number' ? size * (version < 2 ? 10 : 1) : undefined,
        title: typeof title === 'string' ? title : undefined,
      }),
    },
    () => ({ size: 1, open: false }),
  );

const stored = () => JSON.parse(keyValue.get('draft') ?? 'null');

beforeEach(resetKeyValue);
afterEach(() => jest.restoreAllMocks());

test('kept fields come back in the next process, the others start anew', () => {
  createDraftStore().setState({ size: 5, title: 'T', open: true });
  expect(stored()).toEqual({ state: { size: 5, title: 'T' }, version: 2 });
  expect(createDraftStore().getState()).toEqual({ size: 5, title: 'T', open: false });
});

test('an older record is brought to the current form and written back at once', () => {
  keyValue.set('draft', '{"state":{"size":3,"title":7},"version":1}');
  expect(createDraftStore().getState().size).toBe(30);
  // The title of 7 was refused, and JSON leaves undefined fields out.
  expect(stored()).toEqual({ state: { size: 30 }, version: 2 });
});

// The first text does not parse, the second has no state and the third is no object.
test.each(['{"state":{"si', '{"version":2}', '7'])(
  'a record of %s starts from the initial values',
  (text) => {
    keyValue.set('draft', text);
    expect(createDraftStore().getState()).toEqual({ size: 1, open: false });
  },
);

test('while the record cannot be read, changes leave it alone and a retry brings it back', () => {
  keyValue.set('draft', '{"state":{"size":3},"version":2}');
  // Only the read during creation fails; later reads, those of stored() included, work again.
  jest.spyOn(keyValue, 'get').mockImplementationOnce(() => {
    throw new Error('LOCKED');
  });
  const store = createDraftStore();
  store.setState({ size: 8 });
  expect(stored().state).toEqual({ size: 3 });

  // The retry replaces the unsaved 8 with the stored 3, and from then on changes are written.
  expect(store.load()).toBe(true);
  expect(store.getState().size).toBe(3);
  store.setState({ size: 9 });
  expect(stored().state).toEqual({ size: 9 });
});
