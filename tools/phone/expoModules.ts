/*
 * Builds the object through which the app reaches Expo's native modules, shaped by the specs and
 * worked by the halves, plain objects or classes that hold the behaviour. A module comes into
 * being when the app first reads it. Each function the app calls checks its arguments against the
 * spec, then finds its namesake in the half and runs it there. What the spec has and the half
 * lacks throws when it's used, not while the module is built.
 */
import { watchAbsences } from './absences';
import { describeMisfit, fitsExpo, notWritten } from './callRules';
import { EventEmitter, NativeModule, SharedObject, SharedRef } from './expoClasses';
import { type AppRun, isFunction, type Members } from './NativeSide';
import type { Callback } from './Realm';
import type { ExpoDefinition, ExpoFunction, ExpoModuleSpec } from './specs/types';

export type ExpoCore = { modules: Record<string, EventEmitter | undefined> };

/** What Expo's native core puts into the app's world: its classes, and its modules by name. */
export function createExpo(run: AppRun, halves: Record<string, Members>): ExpoCore {
  const { realm, specs } = run;
  const made: ExpoCore['modules'] = {};
  const names = Object.keys(specs.expo);
  // The target holds just the modules made so far, while the traps answer for all in the specs.
  const modules: ExpoCore['modules'] = new Proxy(made, {
    get: (_, name) => {
      const spec = typeof name === 'string' ? specs.expo[name] : undefined;
      if (typeof name !== 'string' || !spec) return undefined;
      // Kept after the first read, so that the app gets the same module, with its listeners, each
      // time.
      made[name] ??= createModule(run, name, spec, halves[name] ?? {});
      return made[name];
    },
    ownKeys: () => names,
    // Object.keys asks for each name's descriptor and drops those without one. It has to be
    // configurable, as a proxy may not report a fixed property that its target lacks.
    getOwnPropertyDescriptor: () => ({ enumerable: true, configurable: true }),
  });
  const core = realm.make('Object') as ExpoCore;
  const Core = specs.expo.Core;
  const half = halves.Core ?? {};
  if (Core) addMembers(run, core, 'expo', Core, () => half);
  return Object.assign(core, { EventEmitter, NativeModule, SharedObject, SharedRef, modules });
}

function createModule(
  run: AppRun,
  name: string,
  spec: ExpoModuleSpec,
  half: Members,
): EventEmitter {
  // Its own name is how the app connects a module to its events.
  const module = Object.assign(new NativeModule(), { __expo_module_name__: name });
  // The constructor has already given the module its own listeners. The watcher now stands between
  // it and NativeModule.prototype: inherited methods are still found, and a name found nowhere is
  // noted.
  Object.setPrototypeOf(module, watchAbsences(run, name, NativeModule.prototype));
  addMembers(run, module, name, spec, () => half);
  for (const [title, definition] of Object.entries(spec.classes)) {
    const value = createClass(run, `${name}.${title}`, definition, half[title]);
    // The app sees the class under the name in its definition, if there is one, while the half is
    // looked up by the key in the spec.
    Object.defineProperty(module, definition.name ?? title, { value, enumerable: true });
  }
  return Object.assign(module, { ViewPrototypes: createViewPrototypes(run, name, spec, half) });
}

/** Functions of the module's views, which the app finds on their references. */
function createViewPrototypes(
  run: AppRun,
  module: string,
  { views }: ExpoModuleSpec,
  half: Members,
): object {
  const prototypes = run.realm.make('Object');
  for (const [at, [view, spec]] of Object.entries(views).entries()) {
    const prototype = run.realm.make('Object');
    // Properties are left out, so only the views' functions land here. All views of a module share
    // its one half.
    addMembers(run, prototype, `${module}.${view}`, { ...spec, properties: [] }, () => half);
    // The first view is also listed under the module's name alone: views A and B of module M give
    // M_A, M and M_B.
    Object.assign(prototypes, {
      [`${module}_${view}`]: prototype,
      ...(at === 0 && { [module]: prototype }),
    });
  }
  return prototypes;
}

function createClass(run: AppRun, title: string, spec: ExpoDefinition, Half: unknown): object {
  class Shared extends SharedObject {
    constructor(...args: unknown[]) {
      super();
      if (!fitsExpo(spec.constructorParams, args)) {
        throw run.fault(describeMisfit(`new ${title}`, spec.constructorParams, args));
      }
      // A class without a half can be read and passed around; only creating an object of it fails.
      if (!isFunction(Half)) throw run.fault(notWritten(title));
      const target = Reflect.construct(
        Half,
        args.map((value) => run.realm.take(value)),
      );
      // Ties the new object to the half's instance, which instance members need to find their
      // work.
      run.realm.bind(this, target);
    }
  }
  Object.setPrototypeOf(Shared.prototype, watchAbsences(run, title, SharedObject.prototype));
  addMembers(run, Shared.prototype, title, spec, (self) => Object(self));
  // Static functions are looked up on the half's class itself. Object() turns a missing one into
  // an empty object, so that the call ends in the message of notWritten.
  addMembers(run, Shared, title, spec, () => Object(Half), true);
  return Shared;
}

/** Functions and properties; `halfOf` finds who does their work, by the object that was asked. */
function addMembers(
  run: AppRun,
  target: object,
  title: string,
  { functions, properties }: ExpoDefinition,
  halfOf: (self: unknown) => Members,
  isStatic = false,
): void {
  for (const [name, spec] of Object.entries(functions)) {
    if (spec.isStatic !== isStatic) continue;
    const value = run.realm.give(createFunction(run, `${title}.${name}`, name, spec, halfOf));
    Object.defineProperty(target, name, {
      value,
      configurable: true,
      enumerable: true,
      writable: true,
    });
  }
  for (const name of isStatic ? [] : properties) {
    const get = run.realm.give(function (this: unknown) {
      const half = halfOf(this);
      // Asks for the name and not the value, so a half may hold undefined on purpose.
      if (!(name in half)) throw run.fault(notWritten(`${title}.${name}`));
      return half[name];
    }) as () => unknown;
    const set = run.realm.give(function (this: unknown, value: unknown) {
      halfOf(this)[name] = value;
    }) as (value: unknown) => void;
    Object.defineProperty(target, name, { get, set, configurable: true, enumerable: true });
  }
}

function createFunction(
  run: AppRun,
  title: string,
  name: string,
  spec: ExpoFunction,
  halfOf: (self: unknown) => Members,
): Callback {
  const work = (self: unknown, args: unknown[]) => {
    if (!fitsExpo(spec.params, args)) throw run.fault(describeMisfit(title, spec.params, args));
    const half = halfOf(self);
    // Looked up at each call, and run with the half as its this, so its methods can use their own
    // state.
    const member = half[name];
    if (!isFunction(member)) throw run.fault(notWritten(title));
    return member.apply(half, args);
  };
  if (!spec.isAsync) {
    return function (this: unknown, ...args) {
      return work(this, args);
    };
  }
  // Being async, it turns a misfit or a missing half into a rejected promise instead of an error
  // thrown at the call. A half may therefore return a plain value.
  return async function (this: unknown, ...args) {
    return work(this, args);
  };
}
