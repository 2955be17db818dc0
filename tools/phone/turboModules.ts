/*
 * Gives the app a proxy whose properties are native modules, built on first access. The specs
 * decide which methods a module has, and the halves from the services only supply the work behind
 * them. A call is checked against the declared parameters before the work starts, and both a
 * misfit and missing work are thrown as faults of the run.
 */
import { watchAbsences } from './absences';
import { describeMisfit, fitsTurbo, notWritten } from './callRules';
import { type AppRun, isFunction, type Members } from './NativeSide';
import type { TurboMethod, TurboModuleSpec } from './specs/types';

/** Every module that tells events has them; they only count listeners. */
const FOR_EVENTS: Members = { addListener: () => undefined, removeListeners: () => undefined };

/** React Native's modules, made when the app first asks for them; null for what Android lacks. */
export function createTurboModules(run: AppRun, halves: Record<string, Members>): object {
  const made = new Map<string, object | null>();
  const find = (name: string): object | null => {
    const spec = run.specs.turbo[name];
    if (!spec?.isOnAndroid) return null;
    const module = run.realm.give(createModule(run, name, spec, halves[name] ?? {})) as object;
    // Slips the watcher in as the module's prototype, so it is reached only for names that the
    // module itself lacks.
    return Object.setPrototypeOf(module, watchAbsences(run, name, Object.getPrototypeOf(module)));
  };
  return new Proxy(
    {},
    {
      get: (_, name) => {
        if (typeof name !== 'string' || name === '__esModule') return undefined;
        // Asks has rather than get, so that null is remembered too and a module is looked for
        // once.
        if (!made.has(name)) made.set(name, find(name));
        return made.get(name);
      },
    },
  );
}

function createModule(
  run: AppRun,
  name: string,
  { methods }: TurboModuleSpec,
  half: Members,
): Members {
  const create = (method: string, spec: TurboMethod) => {
    const title = `${name}.${method}`;
    // A half's own listener methods come before the common ones.
    const work = half[method] ?? FOR_EVENTS[method];
    return (...args: unknown[]) => {
      if (!fitsTurbo(spec, args)) throw run.fault(describeMisfit(title, spec.params, args));
      // Checked at the call, so a module with unwritten methods can still be made and used in
      // part.
      if (!isFunction(work)) throw run.fault(notWritten(title));
      return work(...args);
    };
  };
  return Object.fromEntries(
    Object.entries(methods).map(([method, spec]) => [method, create(method, spec)]),
  );
}
