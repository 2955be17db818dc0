/*
 * Builds the object of functions through which one runtime copies values, schedules work and
 * shares state with the other. The copiers made for home are wrapped so that they answer with
 * references; the other members turn references back into recipes with copyOf and run these in the
 * realm concerned. Scheduling members do that lookup before their timer starts, so a bad reference
 * throws at the caller. The finished proxy carries just the names listed in the run's specs.
 */
import type { AppRun } from '../NativeSide';
import type { Callback, Realm } from '../Realm';
import { type Copy, copyOf, createCopiers, isReference, referTo, unpack } from './copies';
import type { Runtimes } from './Runtimes';

type Members = Record<string, Callback>;

/** The native functions by which the worklets' library works, as one of the runtimes gets them. */
export function createWorkletsProxy(run: AppRun, runtimes: Runtimes, home: Realm): Members {
  const { app, ui } = runtimes;
  // A copier gives a bare recipe; the wrapper hides it behind a reference made in home, which is
  // what the library passes on.
  const copiers = Object.entries(createCopiers(home)).map(([kind, create]) => [
    kind,
    (...args: unknown[]) => referTo((create as (...values: unknown[]) => Copy)(...args), home),
  ]);
  const make: Members = Object.fromEntries(copiers);
  const refer = (kind: string, value: unknown) => make[kind]?.(value);
  // Keyed by recipe and not by reference, because a Synchronizable gets a new reference whenever
  // it crosses while its recipe stays the same.
  const states = new WeakMap<Copy, { value: Copy }>();
  const stateOf = (reference: unknown) => {
    const state = states.get(copyOf(reference));
    if (!state) throw new Error('[Worklets] This is no Synchronizable');
    return state;
  };
  const readState = (reference: unknown) => stateOf(reference).value(home);
  const ignore = () => undefined;

  const members: Members = {
    loadUnpackers: (...codes) => {
      // The codes come in groups of three, of which the first is evaluated: with six arguments
      // those at 0 and 3. The line break before the bracket keeps a closing line comment in the
      // code from swallowing it.
      for (let at = 0; at < codes.length; at += 3) {
        const load = ui.evaluate(`(${codes[at]}\n)`, 'worklet-unpackers') as Callback;
        runtimes.guard(ui, load);
      }
    },
    createSerializableUndefined: () => refer('Scalar', undefined),
    createSerializableNull: () => refer('Scalar', null),
    createCustomSerializable: (data, type) => {
      const copy = copyOf(data);
      return referTo(
        (realm) => unpack(realm, '__customSerializableUnpacker', copy(realm), type),
        home,
      );
    },
    registerCustomSerializable: (determine, pack, unpackValue, type) => {
      const registry = ui.global.__customSerializationRegistry as Record<number, object>;
      // All three functions are built in the UI realm, since the registry that holds them lives
      // there.
      registry[type as number] = {
        determine: copyOf(determine)(ui),
        pack: copyOf(pack)(ui),
        unpack: copyOf(unpackValue)(ui),
      };
    },
    createShareable: (hostId, initial, atOnce, decorateHost, decorateGuest) => {
      const owner = runtimes.find(hostId as number);
      const [first, asHost, asGuest] = [initial, decorateHost, decorateGuest].map(copyOf);
      let value: unknown;
      const copy: Copy = (realm) => {
        // A realm that does not own the value gets a guest, made anew on each crossing, with a
        // reference that leads back to this same recipe.
        if (realm !== owner) {
          const reference = referTo(copy, realm);
          return unpack(realm, '__shareableGuestUnpacker', hostId, reference, asGuest?.(realm));
        }
        // The host is built on first need and then kept, so the owner goes on seeing one object.
        // An answer of null or undefined would not be kept, and the next call would build again.
        value ??= unpack(owner, '__shareableHostUnpacker', first?.(owner), asHost?.(owner));
        return value;
      };
      // Without atOnce the host waits until the owner first unpacks the reference.
      if (atOnce) copy(owner);
      return referTo(copy, home);
    },
    createSynchronizable: (initial) => {
      // The recipe refers to itself, so wrappers in both realms lead to one entry in states.
      const copy: Copy = (realm) => unpack(realm, '__synchronizableUnpacker', referTo(copy, realm));
      states.set(copy, { value: copyOf(initial) });
      return referTo(copy, home);
    },
    synchronizableGetDirty: readState,
    synchronizableGetBlocking: readState,
    synchronizableSetBlocking: (reference, value) => {
      // Replaces the recipe and not a built value; the next read builds the new value in the
      // reader's realm.
      stateOf(reference).value = copyOf(value);
    },
    synchronizableLock: ignore,
    synchronizableUnlock: ignore,
    scheduleOnUI: (worklets) => {
      const copy = copyOf(worklets);
      // Two steps: this timer brings the list over, then later gives each worklet a timer of its
      // own, so one that throws does not keep the rest from running.
      run.timers.start(() => {
        for (const work of copy(ui) as Callback[]) runtimes.later(ui, work);
      });
    },
    runOnUISync: (worklet) => runtimes.runNow(ui, worklet, home),
    runOnRuntimeSyncWithId: (id, worklet) =>
      runtimes.runNow(runtimes.find(id as number), worklet, home),
    scheduleOnRuntimeWithId: (id, worklet) =>
      runtimes.runLater(runtimes.find(id as number), copyOf(worklet)),
    scheduleOnRN: (callback, args) => {
      // Both lookups happen before the timer starts. Missing arguments become an empty list, as
      // the spread below needs one.
      const [work, values] = [copyOf(callback), args ? copyOf(args) : () => []];
      run.timers.start(() => (work(app) as Callback)(...(values(app) as unknown[])));
    },
    reportFatalErrorOnJS: (message, stack) => run.report.add({ message, stack }, 'In a worklet: '),
    getStaticFeatureFlag: () => false,
    setDynamicFeatureFlag: ignore,
    getUIRuntimeHolder: () => home.make('Object'),
    getUISchedulerHolder: () => home.make('Object'),
    createSerializableLEGACY: (value) => {
      // null is tested by itself because its typeof is 'object' as well.
      if (value === null || !['object', 'function'].includes(typeof value)) {
        return refer('Scalar', value);
      }
      // Comes before the kinds below, or a reference would be copied as an ordinary object with no
      // fields.
      if (isReference(value)) return value;
      const isWorklet = '__workletHash' in Object(value);
      if (typeof value === 'function' && !isWorklet) return refer('NonWorkletFunction', value);
      // The elements must be references by now; copyList throws on a plain one.
      if (Array.isArray(value)) return refer('Array', value);
      return refer(isWorklet ? 'Worklet' : 'Object', value);
    },
  };
  // These kinds cross as they are, so they share the copier of Scalar.
  for (const kind of ['BigInt', 'Boolean', 'Number', 'String']) make[kind] = make.Scalar ?? ignore;
  // Map, for example, becomes createSerializableMap. A member written out above under the same
  // name would win.
  for (const [kind, create] of Object.entries(make))
    members[`createSerializable${kind}`] ??= create;

  const proxy = home.make('Object') as Members;
  for (const name of run.specs.worklets) {
    proxy[name] =
      members[name] ??
      (() => {
        // Thrown when the function is called and not when the proxy is built, so an unwritten
        // member matters just to an app that uses it.
        throw run.fault(`${name} of the worklets isn’t written yet, see tools/phone/worklets`);
      });
  }
  return proxy;
}
