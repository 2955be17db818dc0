/*
 * Offers small key-value stores, each of them a Map that is asked of the device by its id. Storage
 * is a thin layer over that Map and answers synchronously; set and remove report to countWrite
 * before they change it.
 */
import type { Device } from '../Device';
import type { Service } from '../NativeSide';

type Value = string | number | boolean | ArrayBuffer;

/** The values that the app stores under this name. */
export function openKeyValues(device: Device, id: string): Map<string, Value> {
  // The prefix keeps these names apart from other things kept on the device, such as the
  // notification channels.
  return device.keep(`key-value ${id}`, () => new Map());
}

class Storage {
  readonly id: string;
  readonly isReadOnly = false;
  readonly isEncrypted = false;

  constructor(
    private readonly items: Map<string, Value>,
    private readonly countWrite: () => void,
    id: string,
  ) {
    this.id = id;
  }

  get length(): number {
    return this.items.size;
  }
  set(key: string, value: Value): void {
    // Counted before the change, so if countWrite throws, the item keeps its old value.
    this.countWrite();
    this.items.set(key, value);
  }
  getString(key: string): string | undefined {
    const value = this.items.get(key);
    // A value of another type reads as undefined: after storing the number 5, contains is true but
    // getString finds nothing.
    return typeof value === 'string' ? value : undefined;
  }
  contains(key: string): boolean {
    return this.items.has(key);
  }
  remove(key: string): boolean {
    // Removing a missing key counts as a write too, though the result is then false.
    this.countWrite();
    return this.items.delete(key);
  }
  getAllKeys(): string[] {
    return [...this.items.keys()];
  }
  trim(): void {}
  checkContentChanged(): void {}
}

/** Small values that are there at once. */
export const keyValue: Service = ({ device, makeHybrid, countWrite }) => ({
  nitro: {
    MMKVPlatformContext: () => ({ getBaseDirectory: () => '/data/files/mmkv' }),
    MMKVFactory: () => ({
      defaultMMKVInstanceId: 'mmkv.default',
      initializeMMKV: () => undefined,
      createMMKV: ({ id }: { id: string }) => {
        if (device.isKeyValueBroken) throw new Error('Failed to create MMKV instance!');
        return makeHybrid('MMKV', new Storage(openKeyValues(device, id), countWrite, id));
      },
    }),
  },
});
