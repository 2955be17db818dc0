/*
 * Builds Nitro objects for the app from their specs and from halves that do the work. The proxy
 * finds the maker for a name, and the object made from its half checks each call against the spec
 * before passing it on. Whatever the app may not do, or nobody has written, ends in a fault of the
 * run. The app can reach the proxy only after install has defined it as a global.
 */
import { watchAbsences } from './absences';
import { describeMisfit, fitsNitro, notWritten } from './callRules';
import { type AppRun, isFunction, type Members, type NativeHalf } from './NativeSide';

/** Gives the app an object of Nitro's whose work the half does. */
export function createHybrid(run: AppRun, name: string, half: Members): object {
  const spec = run.specs.nitro[name];
  if (!spec) throw run.fault(`Nitro knows no ${name}`);
  const hybrid = run.realm.make('Object');
  // The watcher sits on the prototype, so a lookup gets there only for names that the object
  // doesn't have itself.
  Object.setPrototypeOf(hybrid, watchAbsences(run, name, Object.getPrototypeOf(hybrid)));
  for (const [method, params] of Object.entries(spec.methods)) {
    const title = `${name}.${method}`;
    const value = run.realm.give((...args: unknown[]) => {
      // Looked up at each call, so a half may leave methods out: the fault comes when the app
      // calls one, not when the object is made. Misfitting arguments are reported first.
      const work = half[method];
      if (!fitsNitro(params, args)) throw run.fault(describeMisfit(title, params, args));
      if (!isFunction(work)) throw run.fault(notWritten(title));
      return work.apply(half, args);
    });
    Object.defineProperty(hybrid, method, { value });
  }
  for (const getter of spec.getters) {
    // Nothing is cached: reads and writes go straight to the half, so both sides see the same
    // value.
    const get = () => run.realm.give(half[getter]);
    const set = (value: unknown) => {
      half[getter] = value;
    };
    Object.defineProperty(hybrid, getter, { get, set });
  }
  return run.realm.bind(hybrid, half);
}

/** By this module the app asks for Nitro's objects. */
export function createNitro(run: AppRun, makers: NonNullable<NativeHalf['nitro']>): Members {
  const { realm, specs } = run;
  const isHybrid = (value: unknown) => realm.isHeld(value);
  const proxy = {
    createHybridObject: (name: string) => {
      // A name needs a maker here and a spec in createHybrid. Missing either one raises a fault.
      const make = makers[name];
      if (!make) throw run.fault(notWritten(name));
      return createHybrid(run, name, make() as Members);
    },
    hasHybridObject: (name: string) => name in specs.nitro,
    getAllHybridObjectNames: () => Object.keys(specs.nitro),
    isHybridObject: isHybrid,
    hasNativeState: isHybrid,
    box: (object: unknown) => ({ unbox: () => object }),
    updateMemorySize: () => undefined,
    createNativeArrayBuffer: (size: number) => new ArrayBuffer(size),
    buildType: 'release',
    version: 'trial',
  };
  return {
    install: () => {
      realm.define({ NitroModulesProxy: proxy });
    },
  };
}
