/*
 * Sets up the UI runtime beside the app's own and fills both with the globals that worklet code
 * looks for. Installing creates the runtimes, builds one proxy for each side, and gives the UI
 * side its makers of serializable values, its logging, clock and frame callbacks. Both sides share
 * the same run, so their logs, timers and uptime agree.
 */
import type { Service } from '../NativeSide';
import { copyOf, referTo } from '../worklets/copies';
import { createWorkletsProxy } from '../worklets/createWorkletsProxy';
import { Runtimes } from '../worklets/Runtimes';

/**
 * Anchored at both ends, so longer names that merely begin alike are left out of the makers copied
 * to the UI runtime.
 */
const SERIALIZABLE =
  /^createSerializable(BigInt|Boolean|Number|String|Undefined|Null|HostObject|Array|Object|Worklet|Initializer)$/;

const ignore = () => undefined;

/** The second runtime, and what its own code finds there. */
export const worklets: Service = (run) => ({
  turbo: {
    WorkletsModule: {
      start: () => true,
      installTurboModule: () => {
        const runtimes = new Runtimes(run);
        const { app, ui } = runtimes;
        const proxy = createWorkletsProxy(run, runtimes, ui);
        // Each maker found here also becomes a UI global with an underscore in front:
        // createSerializableNumber is reachable there as _createSerializableNumber.
        const makers = Object.entries(proxy).filter(([name]) => SERIALIZABLE.test(name));
        // Later sources win, so a fixed entry below would replace a maker of the same name.
        Object.assign(
          ui.global,
          Object.fromEntries(makers.map(([name, make]) => [`_${name}`, make])),
          {
            global: ui.global,
            __RUNTIME_KIND: 2,
            __RUNTIME_NAME: 'UI',
            __DEV__: false,
            __workletsModuleProxy: proxy,
            _WORKLET: true,
            _toString: String,
            _log: (value: unknown) => run.report.write(String(value)),
            nativeLoggingHook: (text: string) => run.report.write(text),
            _createSerializableSynchronizable: (value: unknown) => referTo(copyOf(value), ui),
            performance: Object.assign(ui.make('Object'), { now: () => run.device.uptime() }),
            // After 16 ms the callback is handed to runtimes.later for the UI runtime. The time it
            // receives is read when it runs, not when the frame was requested.
            __nativeRequestAnimationFrame: (callback: (now: number) => void) =>
              run.timers.start(() => runtimes.later(ui, () => callback(run.device.uptime())), 16),
            // What the animations' library adds.
            _getAnimationTimestamp: () => run.device.uptime(),
            _measure: () => null,
            _updateProps: ignore,
            _dispatchCommand: ignore,
            _setGestureState: ignore,
            _obtainProp: ignore,
            _notifyAboutProgress: ignore,
            _notifyAboutEnd: ignore,
            _maybeFlushUIUpdatesQueue: ignore,
          },
        );
        app.define({ __RUNTIME_KIND: 1, __RUNTIME_NAME: 'RN', _WORKLET: false });
        // The app gets a proxy of its own, made for its runtime, and not the one that the UI
        // runtime holds.
        app.define({ __workletsModuleProxy: createWorkletsProxy(run, runtimes, app) });
        return true;
      },
    },
  },
});
