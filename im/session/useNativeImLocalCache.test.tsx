/*
 * Runs the local cache hook over the record store, with useStore holding the five collections in
 * React state in place of the messaging store. start() returns after hydration has ended, so a
 * test begins with what was stored. A restart is an unmount followed by a new render with an equal
 * scope: React state is lost then, and what comes back must have come from the records.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useState } from 'react';
import { receivedMessage, unsentMessage } from '@/im/model/testing/messageFixtures';
import { setLegacyImHistory } from '@/platform/native-modules/legacyImHistory.node';
import { recordStore } from '@/platform/record-store/recordStore';
import { resetRecordStore } from '@/platform/record-store/recordStore.node';
import type { NativeImMessageMap } from '../model/messageBudget';
import type { ImAccountScope, NativeImCacheSnapshot } from '../storage/snapshot/types';
import { useNativeImLocalCache } from './useNativeImLocalCache';

beforeEach(resetRecordStore);
// The older history and the spies are set for the whole module, so one left in place would change
// the next test.
afterEach(() => {
  setLegacyImHistory();
  jest.restoreAllMocks();
});

const EMPTY: NativeImMessageMap = new Map();
const draft = unsentMessage({
  id: 'draft',
  pendingTransport: { clientMessageId: 'c', objectName: 'RC:TxtMsg', content: {} },
});
const chats: NativeImMessageMap = new Map([['private:you', [receivedMessage(), draft]]]);

function useStore({ scope, owner }: { scope?: ImAccountScope; owner?: string }) {
  const [conversations, setConversations] = useState<NativeImCacheSnapshot['conversations']>([]);
  const [messages, setMessages] = useState(EMPTY);
  const [groups, setGroups] = useState<NativeImCacheSnapshot['groups']>([]);
  const [privateConversations, setPrivateConversations] = useState<
    NativeImCacheSnapshot['privateConversations']
  >([]);
  const [profiles, setProfiles] = useState<NativeImCacheSnapshot['profiles']>(new Map());
  const cache = useNativeImLocalCache({
    accountScope: scope,
    legacyOwnerUserId: owner,
    conversations,
    messages,
    groups,
    privateConversations,
    profiles,
    setConversations,
    setMessages,
    setGroups,
    setPrivateConversations,
    setProfiles,
  });
  return { ...cache, messages, setMessages, profiles, setProfiles };
}

async function start(scope: ImAccountScope, owner?: string) {
  const view = await renderHook(useStore, { initialProps: { scope, owner } });
  // The effect has put the real hydration into the ref by now; awaiting it inside act also lets
  // the state that it sets be rendered.
  await act(() => view.result.current.hydrationPromiseRef.current);
  return view;
}
const ids = (messages: NativeImMessageMap) =>
  [...messages.values()].flat().map((message) => message.id);

test('an unsent message is there after a restart, and another account has its own', async () => {
  const first = await start({ address: '0x1' });
  expect(first.result.current.cacheHydrated).toBe(true);
  await act(() => first.result.current.setMessages(chats));
  await first.unmount();

  // The other address must find nothing, although the records of the first are still in the same
  // store.
  expect(ids((await start({ address: '0x2' })).result.current.messages)).toEqual([]);
  const again = await start({ address: '0x1' });
  expect(ids(again.result.current.messages)).toEqual(['m1', 'draft']);
});

test('a store that was emptied is filled anew before anything is saved', async () => {
  const view = await start({ address: '0x1' });
  await act(() => view.result.current.setMessages(chats));
  // The new scope has the same address but is another object, so hydratedScope no longer matches
  // it and the save effect stays idle while the messages are empty. Emptying them under the old
  // scope would pass the empty map on to be saved, and the two messages would be lost.
  await act(async () => {
    view.result.current.setMessages(EMPTY);
    view.rerender({ scope: { address: '0x1' } });
  });
  await act(() => view.result.current.hydrationPromiseRef.current);
  expect(ids(view.result.current.messages)).toEqual(['m1', 'draft']);
});

test('a store that cannot be read fails the start and is not written over', async () => {
  jest.spyOn(recordStore, 'get').mockRejectedValue(new Error('DISK_UNREADABLE'));
  const set = jest.spyOn(recordStore, 'set');
  const view = await renderHook(useStore, { initialProps: { scope: { address: '0x1' } } });
  // The hook catches this rejection for itself, but the promise in the ref is the original one and
  // still fails for whoever awaits it.
  await expect(view.result.current.hydrationPromiseRef.current).rejects.toThrow('DISK_UNREADABLE');
  // After a good start this change would be handed on for saving. Here cacheHydrated is still
  // false, so the record store sees no write.
  await act(() => view.result.current.setMessages(chats));
  expect(view.result.current.cacheHydrated).toBe(false);
  expect(set).not.toHaveBeenCalled();
});

test('the older history adds profiles that the store lacks, for its own owner only', async () => {
  const conversations = ['you', 'old'].map((targetId) => ({
    conversationType: 1,
    targetId,
    title: `Old ${targetId}`,
  }));
  setLegacyImHistory({
    listConversations: async () => ({ status: 'available', conversations }),
    readMessages: jest.fn(),
  });
  // One object for all the renders here: a new one would count as an emptied store and start
  // another hydration.
  const scope = { accountId: 'a', address: '0x1' };
  const view = await renderHook(useStore, { initialProps: { scope, owner: undefined } });
  // 'you' has a name before the owner is known. When the older history arrives it may add 'old'
  // but must leave 'New' as it is, which gives two profiles and no 'Old you'.
  await act(() => view.result.current.setProfiles(new Map([['you', { name: 'New' }]])));
  await act(async () => view.rerender({ scope, owner: 'me' }));
  // One more turn, so that the promises of the older history can settle before the result is read.
  await act(async () => undefined);
  const { profiles, legacyHistory } = view.result.current;
  expect(legacyHistory?.conversations).toHaveLength(2);
  expect(Array.from(profiles.values(), (profile) => profile.name).sort()).toEqual([
    'New',
    'Old old',
  ]);
  await act(async () => view.rerender({ scope, owner: 'another' }));
  expect(view.result.current.legacyHistory?.owner.imUserId).not.toBe('me');
});
