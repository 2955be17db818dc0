/*
 * Checks that `secureStore` reports a write which a full disk has dropped, and that it then
 * answers with what the disk holds. Two maps play the app's memory and the disk; the mocked
 * `setItemAsync` changes memory and stays silent about the disk.
 */
import type { SecureStore } from './types';

const mockDisk = new Map<string, string>();
const mockMemory = new Map<string, string>();
let isFull = false;

/** As Android does it: each write takes all changes along, and only a deletion tells whether it could. */
const mockWrite = () => {
  // With 'second' in memory and 'first' on disk this is false; once memory is back to what the
  // disk has, it is true.
  if (isFull) return [...mockMemory].join() === [...mockDisk].join();
  mockDisk.clear();
  for (const [name, value] of mockMemory) mockDisk.set(name, value);
  return true;
};

jest.mock('expo-secure-store', () => ({
  getItemAsync: async (name: string) => mockMemory.get(name) ?? null,
  setItemAsync: async (name: string, value: string) => {
    mockMemory.set(name, value);
    mockWrite();
  },
  deleteItemAsync: async (name: string) => {
    mockMemory.delete(name);
    if (!mockWrite()) throw new Error('Could not delete the item from SecureStore');
  },
}));

/**
 * The full file name picks this very file, whatever platform variant the resolver would prefer.
 */
const { secureStore }: { secureStore: SecureStore } = require('./secureStore.ts');

test('what a full disk does not take fails, and is not found again before the app ends either', async () => {
  await secureStore.set('nonces', 'first');
  isFull = true;
  await expect(secureStore.set('nonces', 'second')).rejects.toThrow('Could not');
  await expect(secureStore.set('payment', 'signed')).rejects.toThrow('Could not');
  // Memory had already taken 'second', so the former value has to be put back.
  expect(await secureStore.get('nonces')).toBe('first');
  expect(await secureStore.get('payment')).toBeNull();
  // Resolves although the disk is full: this value need only last in memory.
  await secureStore.setWhileRunning('token', 'of an hour');
  expect(await secureStore.get('token')).toBe('of an hour');
  isFull = false;
  await secureStore.set('payment', 'signed');
  // A write takes all of memory along, so 'token' reaches the disk with 'payment', and ahead of it
  // as the older entry.
  expect([...mockDisk.keys()]).toEqual(['nonces', 'token', 'payment']);
});
