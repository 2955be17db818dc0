/*
 * Renders the hook with a faked older history and real profile state, to see what it loads once
 * the owner is known and what it withholds after the owner changes.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useState } from 'react';
import { setLegacyImHistory } from '@/platform/native-modules/legacyImHistory.node';
import { resetRecordStore } from '@/platform/record-store/recordStore.node';
import type { NativeImCacheSnapshot } from '../storage/snapshot/types';
import { useLegacyImHistory } from './useLegacyImHistory';

beforeEach(resetRecordStore);
afterEach(() => setLegacyImHistory());

/**
 * Made once outside the drawing, because the hook's effect runs again for a new scope object.
 */
const scope = { accountId: 'a', address: '0x1' };
const known: NativeImCacheSnapshot['profiles'] = new Map([['you', { userId: 'you', name: 'New' }]]);

test('the older history adds profiles that the store lacks, for its own owner only', async () => {
  // One profile is already known under a newer name and one is new.
  const conversations = ['you', 'old'].map((targetId) => ({
    conversationType: 1,
    targetId,
    title: `Old ${targetId}`,
  }));
  setLegacyImHistory({
    listConversations: async () => ({ status: 'available', conversations }),
    readMessages: jest.fn(),
  });
  const { result, rerender } = await renderHook(
    ({ owner }: { owner?: string }) => {
      const [profiles, setProfiles] = useState(known);
      return { profiles, history: useLegacyImHistory(scope, owner, setProfiles) };
    },
    { initialProps: {} },
  );
  // The first drawing had no owner, so loading starts here.
  await act(async () => rerender({ owner: 'me' }));
  await act(async () => undefined);
  const { profiles, history } = result.current;
  expect(history?.conversations).toHaveLength(2);
  // The held name wins for "you", and just the missing "old" is added.
  expect(Array.from(profiles.values(), (profile) => profile.name).sort()).toEqual([
    'New',
    'Old old',
  ]);
  // The history of "me" must not be given to the next owner.
  await act(async () => rerender({ owner: 'another' }));
  expect(result.current.history?.owner.imUserId).not.toBe('me');
});
