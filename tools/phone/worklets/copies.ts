/*
 * Turns values into recipes that can build them again in either runtime. A copier takes its value
 * apart when it is called and returns a function of the realm that puts it together there. Parts
 * inside lists and fields must be references already, because copyList and copyFields look them up
 * with copyOf. The module-wide weak map joins a reference to its recipe, so what counts about a
 * reference is its identity, not its contents.
 */
import type { Callback, Realm } from '../Realm';

/** Builds a value anew in the world where it is needed. */
export type Copy = (realm: Realm) => unknown;

/** The copies behind the references that worklets' libraries pass around. */
const copies = new WeakMap<object, Copy>();

export function referTo(copy: Copy, realm: Realm): object {
  const reference = realm.make('Object');
  copies.set(reference, copy);
  return reference;
}

export function copyOf(reference: unknown): Copy {
  // What a list leaves out.
  if (reference === undefined) return () => undefined;
  // Object() puts a primitive or null into a fresh wrapper, which cannot be in the map, so such a
  // value ends in the error below.
  const copy = copies.get(Object(reference));
  if (!copy) throw new Error(`[Worklets] a plain ${typeof reference} went between the runtimes`);
  return copy;
}

export const isReference = (value: unknown): value is object => copies.has(Object(value));

/** How a value of each kind crosses over; nothing of its own world comes along. */
export function createCopiers(home: Realm): Readonly<Record<string, (...args: never[]) => Copy>> {
  return {
    Scalar: (value: unknown) => () => value,
    Array: (values: unknown[]) => copyList(values),
    // A view goes as it is: it ties the other runtime to its native part.
    Object: (fields: object, _: unknown, source: unknown) =>
      home.take(source) === source ? copyFields(fields) : () => source,
    Worklet: (worklet: object) => {
      const copy = copyFields(worklet);
      return (realm) => unpack(realm, '__valueUnpacker', copy(realm), 'Worklet');
    },
    Initializer: (handle: object) => {
      const copy = copyFields(handle);
      // One built value per realm, so that repeated crossings meet the same object. The check is
      // by has and not by value, since the unpacker may answer undefined.
      const built = new Map<Realm, unknown>();
      return (realm) => {
        if (!built.has(realm)) {
          built.set(realm, unpack(realm, '__valueUnpacker', copy(realm), 'Handle'));
        }
        return built.get(realm);
      };
    },
    NonWorkletFunction: (callback: Callback) => {
      const copy: Copy = (realm) => {
        // At home the function itself comes out. Elsewhere a remote one is made and registered
        // under this same recipe, so sending it back home gives the original callback again.
        if (realm === home) return callback;
        const remote = unpack(realm, '__remoteFunctionUnpacker', callback.name) as object;
        copies.set(remote, copy);
        return remote;
      };
      return copy;
    },
    TurboModuleLike: (fields: object, prototype: object) => {
      const copy = copyFields(fields);
      // The prototype is shared between the realms as it is; the fields alone are copied.
      return (realm) => Object.setPrototypeOf(copy(realm), prototype);
    },
    HostObject: (object: object) => () => object,
    Map: (keys: unknown[], values: unknown[]) => {
      const [copyKeys, copyValues] = [copyList(keys), copyList(values)];
      return (realm) => {
        const items = copyValues(realm) as unknown[];
        const map = realm.make('Map') as Map<unknown, unknown>;
        // The size before an insertion serves as the index of the pair: with keys a and b it reads
        // items[0], then items[1]. That holds as long as no two keys come out equal.
        for (const key of copyKeys(realm) as unknown[]) map.set(key, items[map.size]);
        return map;
      };
    },
    Set: (values: unknown[]) => {
      const copy = copyList(values);
      return (realm) => realm.make('Set', copy(realm));
    },
    RegExp: (source: string, flags: string) => (realm) => realm.make('RegExp', source, flags),
    // Name and message cross, the class does not: a TypeError arrives as an Error whose name says
    // TypeError.
    Error: (name: string, message: string) => (realm) =>
      Object.assign(realm.make('Error', message), { name }),
    ArrayBuffer: (buffer: ArrayBuffer) => (realm) => copyBuffer(buffer, realm),
    // The whole buffer is copied, not just the part in view, so offset and length stay right. Two
    // views on one buffer get a buffer each.
    ArrayBufferView:
      (type: string, buffer: ArrayBuffer, offset: number, length: number) => (realm) =>
        realm.make(type, copyBuffer(buffer, realm), offset, length),
  };
}

export function unpack(realm: Realm, unpacker: string, ...args: unknown[]): unknown {
  return (realm.global[unpacker] as Callback)(...args);
}

function copyFields(object: object): Copy {
  // Looked up now, not when the copy is made: a field that is no reference throws here, and later
  // changes to the object do not show.
  const fields = Object.entries(object).map(([name, value]) => [name, copyOf(value)] as const);
  return (realm) => {
    const made = realm.make('Object') as Record<string, unknown>;
    for (const [name, copy] of fields) made[name] = copy(realm);
    return made;
  };
}

function copyList(values: readonly unknown[]): Copy {
  // Array.from also visits holes and passes undefined, which copyOf can answer; map would leave
  // the holes in place and the loop below would call undefined.
  const items = Array.from(values, copyOf);
  return (realm) => {
    const made = realm.make('Array') as unknown[];
    for (const copy of items) made.push(copy(realm));
    return made;
  };
}

function copyBuffer(buffer: ArrayBuffer, realm: Realm): ArrayBuffer {
  const bytes = realm.make('Uint8Array', buffer.byteLength) as Uint8Array<ArrayBuffer>;
  bytes.set(new Uint8Array(buffer));
  return bytes.buffer;
}
