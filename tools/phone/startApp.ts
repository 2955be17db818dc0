/*
 * Brings up a whole app in one call: it makes the realm and timers, joins the native halves of the
 * services, defines the globals, evaluates the bundle and runs the application. The run object is
 * the hub, through which services, view tree and module makers reach the device, the report and
 * the app's events. Variables in the closure hold what changes meanwhile. The globals must stand
 * before the bundle is evaluated, since its code looks them up. The caller gets a handle to send
 * events, let time pass and end the app.
 */
import { watchBrowserNames } from './absences';
import { describeAnnotatedViews } from './annotatedViews';
import type { AndroidBuild } from './buildAndroid';
import { notWritten } from './callRules';
import type { Device } from './Device';
import { SharedObject } from './expoClasses';
import { createExpo, type ExpoCore } from './expoModules';
import type { AppRun, AppStatus, Launch, Members, NativeHalf } from './NativeSide';
import { createHybrid, createNitro } from './nitroObjects';
import { putAside } from './putAside';
import { type Callback, Realm } from './Realm';
import type { Report } from './Report';
import { defineRuntimeGlobals } from './runtimeGlobals';
import { SERVICES } from './services';
import { setClock, Timers } from './Timers';
import { createTurboModules } from './turboModules';
import { ViewTree } from './ViewTree';

/** The app as it runs, and what the phone can tell it. */
export type RunningApp = {
  views: ViewTree;
  /** Whether the start picture still covers it. */
  isCovered(): boolean;
  /**
   * Goes through React Native's device emitter, whereas emit below addresses a single Expo module.
   */
  tell(event: string, value?: unknown): void;
  emit(module: string, event: string, value?: unknown): void;
  setStatus(status: AppStatus): void;
  /** Whether it has ended, by itself or not. */
  isOver(): boolean;
  /** Lets time pass at once. */
  pass(milliseconds: number): Promise<void>;
  /** Ends it at once, whatever it was doing. */
  end(): void;
};

/** Starts the bundle with a native side, as the system starts the app's process. */
export function startApp(
  build: AndroidBuild,
  device: Device,
  report: Report,
  launch: Launch,
): RunningApp {
  const realm = new Realm();
  const timers = new Timers(device, (error) => report.add(error));
  setClock(realm, device);
  // Holds functions that fetch a module, not the modules themselves, so each is asked for when an
  // event is told.
  const callable = new Map<string, Callback>();
  const waiting: (() => void)[] = [];
  const endings: (() => void)[] = [];
  let isCovered = true;
  let isOver = false;
  // Assigned only after run exists, because createExpo needs run; until then, emit does nothing.
  let expo: ExpoCore | undefined;

  const end = () => {
    if (isOver) return;
    // Set before the work below, so that an ending which calls end again returns at once and
    // nothing is ended twice.
    isOver = true;
    timers.stopAll();
    realm.end();
    for (const work of endings) work();
  };

  const run: AppRun = {
    device,
    specs: build.specs,
    realm,
    timers,
    report,
    launch,
    status: 'active',
    setStatus: (status) => {
      // Setting the same status again tells the app nothing.
      if (status === run.status) return;
      // Changed before the event goes out, so listeners that lead back to run already see the new
      // status.
      run.status = status;
      run.tell('appStateDidChange', { app_state: status });
      // splice empties the list before anyone goes on, so whoever starts to wait meanwhile stays
      // for the next return to the front.
      if (status === 'active') for (const goOn of waiting.splice(0)) goOn();
    },
    // Doesn't look at the present status: even while the app is active, the promise waits for the
    // next change to "active".
    untilInFront: () => new Promise((resolve) => waiting.push(resolve)),
    countWrite: () => {
      // With writesLeft at 2, two writes pass and the third ends the app. Throwing as well keeps
      // the caller from carrying out that write.
      if (device.writesLeft === 0) {
        end();
        throw new Error('The app has ended');
      }
      device.writesLeft -= 1;
    },
    whenEnded: (work) => endings.push(work),
    // Reports the error and hands it back without throwing, so the caller decides whether to
    // throw. It stays in the report even if the app catches it.
    fault: (message) => {
      const error = realm.make('Error', message) as Error;
      report.add(error);
      return error;
    },
    tell: (event, value) => {
      // Before the app has registered its emitter, the event is dropped.
      const emitter = callable.get('RCTDeviceEventEmitter')?.() as { emit: Callback } | undefined;
      emitter?.emit(event, realm.give(value));
    },
    emit: (module, event, value) => expo?.modules[module]?.emit(event, realm.give(value)),
    emitFrom: (target, event, value) => {
      const shared = realm.give(target) as { emit: Callback };
      shared.emit(event, realm.give(value));
    },
    makeShared: (module, name, half) => {
      // Object() turns a missing module into an empty object, so the lookup itself doesn't throw.
      const Shared = Object(expo?.modules[module])[name] as Callback;
      // Runs the constructor of SharedObject, but with the module's class as new.target, so the
      // object gets that class's prototype.
      return realm.bind(Reflect.construct(SharedObject, [], Shared), half);
    },
    makeHybrid: (name, half) => createHybrid(run, name, half as Members),
    askOwner: async () => {
      await putAside(run);
      // Read after the wait, so a finger that changed in the meantime counts.
      return device.finger === 'owner';
    },
    uncover: () => {
      isCovered = false;
    },
  };

  // The services are called with run here, before expo is assigned; an event they emitted at once
  // through run.emit would be lost.
  const halves = joinHalves(SERVICES.map((service) => service(run)));
  const views = new ViewTree(run);
  defineRuntimeGlobals(run, (module, get) => callable.set(module, get));
  expo = createExpo(run, halves.expo);
  const nitro = { NitroModules: createNitro(run, halves.nitro) };
  const nativeModuleProxy = createTurboModules(run, { ...halves.turbo, ...nitro });
  realm.define({ expo, nativeFabricUIManager: offerViews(run, views) });
  realm.define(describeAnnotatedViews(run));
  Object.assign(realm.global, { nativeModuleProxy });

  watchBrowserNames(run);

  realm.evaluate(build.code, 'index.android.bundle');
  // Looked up after the evaluation, because it is the bundle that puts the registry on the global
  // object.
  const registry = realm.global.RN$AppRegistry as { runApplication: Callback };
  const parameters = { rootTag: 1, initialProps: {}, fabric: true };
  registry.runApplication('main', realm.give(parameters), 0);

  return {
    views,
    // A function rather than a value, since uncover changes the variable later.
    isCovered: () => isCovered,
    tell: run.tell,
    emit: run.emit,
    setStatus: run.setStatus,
    pass: (milliseconds) => timers.pass(milliseconds),
    isOver: () => isOver,
    end,
  };
}

/** React finds what the phone's own view tree has. */
function offerViews(run: AppRun, { functions }: ViewTree): Members {
  // Two steps, so that merely looking up a function is no fault; only calling it is.
  const refuse = (name: string) => () => {
    throw run.fault(notWritten(`The view tree's ${name}`));
  };
  const { viewTree } = run.specs;
  // The names come from the specs, so a function that the view tree has but the specs don't list
  // isn't offered.
  return Object.fromEntries(viewTree.map((name) => [name, functions[name] ?? refuse(name)]));
}

function joinHalves(halves: readonly NativeHalf[]): Required<NativeHalf> {
  const all: Required<NativeHalf> = { turbo: {}, expo: {}, nitro: {} };
  for (const { turbo, expo, nitro } of halves) {
    // Works by whole modules: if two services give the same one, the later replaces the earlier
    // and their members aren't merged. A kind that a service leaves out is undefined, which
    // Object.assign ignores.
    Object.assign(all.turbo, turbo);
    Object.assign(all.expo, expo);
    Object.assign(all.nitro, nitro);
  }
  return all;
}
