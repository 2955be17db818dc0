/*
 * Defines the globals that app code expects from its engine and from React Native: timers, clock,
 * logging, error handling, base64, text encoding and React's scheduler. Timers of all kinds go
 * through the run's timers and times come from the device's uptime, so they share one clock.
 * Errors and log lines end up in the run's report. This has to run before the app's code, which
 * reads these names as it loads.
 */
import type { AppRun } from './NativeSide';
import type { Callback } from './Realm';

type Task = { priority: number; callback: Callback | null };

/** What the engine and React Native's C++ make global before the app's code runs. */
export function defineRuntimeGlobals(
  run: AppRun,
  connect: (module: string, get: Callback) => void,
) {
  const { realm, timers, report, device } = run;
  const now = () => device.uptime();
  const startTimer =
    (repeats: boolean) =>
    (callback: Callback, delay: number, ...args: unknown[]) =>
      timers.start(() => callback(...args), Number(delay) || 0, repeats);
  const stopTimer = (id: unknown) => timers.stop(id);
  const { global } = realm;

  realm.define({
    HermesInternal: {
      hasPromise: () => true,
      enablePromiseRejectionTracker: () => undefined,
      getRuntimeProperties: () => ({ 'OSS Release Version': 'trial' }),
      getInstrumentedStats: () => ({}),
    },
    RN$Bridgeless: true,
    RN$useAlwaysAvailableJSErrorHandling: true,
    RN$isRuntimeReady: () => true,
    RN$hasHandledFatalException: () => false,
    RN$notifyOfFatalException: () => undefined,
    RN$inExceptionHandler: () => false,
    RN$registerExceptionListener: () => undefined,
    // The error goes into the report, and true tells the caller that it has been dealt with.
    RN$handleException: (error: unknown) => {
      report.add(error);
      return true;
    },
    RN$registerCallableModule: connect,
    nativePerformanceNow: now,
    nativeLoggingHook: (text: string) => report.write(text),
    performance: { now },
    setTimeout: startTimer(false),
    setInterval: startTimer(true),
    clearTimeout: stopTimer,
    clearInterval: stopTimer,
    cancelAnimationFrame: stopTimer,
    // The callback gets the uptime at the moment it runs, about 16 ms after the request.
    requestAnimationFrame: (callback: Callback) => timers.start(() => callback(now()), 16),
    nativeRuntimeScheduler: createScheduler(run),
    btoa: (text: string) => btoa(text),
    atob: (text: string) => atob(text),
  });
  Object.assign(global, { TextEncoder: createTextEncoder(run) });
}

/** React hands its work over in pieces, the most urgent first. */
function createScheduler({ timers, device }: AppRun) {
  const tasks: Task[] = [];
  const work = () => {
    // Lower numbers go first, and the sort is stable, so equal priorities keep their order: 3, 1,
    // 3 runs as 1, then the two 3s as they came.
    tasks.sort((one, other) => one.priority - other.priority);
    // The list is emptied before any task runs. A task scheduled meanwhile therefore finds it
    // empty, starts a new timer and waits for the next round.
    for (const task of tasks.splice(0)) {
      // The callback is read only at the task's turn, so an earlier task can still cancel it. A
      // callback that returns a function has more to do and is continued at once, before the next
      // task.
      let next: unknown = task.callback;
      while (typeof next === 'function') next = next(false);
    }
  };
  return {
    unstable_scheduleCallback: (priority: number, callback: Callback) => {
      // One timer serves the whole batch: only the first task on an empty list starts it.
      if (tasks.length === 0) timers.start(work);
      const task: Task = { priority, callback };
      tasks.push(task);
      return task;
    },
    unstable_cancelCallback: (task: Task) => {
      // The task stays in the list, where the loop passes over it because null is no function.
      task.callback = null;
    },
    unstable_shouldYield: () => false,
    unstable_requestPaint: () => undefined,
    unstable_now: () => device.uptime(),
    unstable_getCurrentPriorityLevel: () => 3,
    unstable_ImmediatePriority: 1,
    unstable_UserBlockingPriority: 2,
    unstable_NormalPriority: 3,
    unstable_LowPriority: 4,
    unstable_IdlePriority: 5,
  };
}

function createTextEncoder({ realm }: AppRun): object {
  const encode = (text = '') => realm.give(new TextEncoder().encode(text)) as Uint8Array;
  return class {
    readonly encoding = 'utf-8';
    encode = encode;
    encodeInto(text: string, into: Uint8Array) {
      const bytes = encode(text);
      into.set(bytes);
      // The two counts differ outside ASCII: for "é", read is 1 code unit and written is 2 bytes.
      return { read: text.length, written: bytes.length };
    }
  };
}
