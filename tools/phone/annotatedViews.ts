import type { AppRun } from './NativeSide';

/** By these functions of React Native's C++ the app learns what the views of older libraries take. */
export function describeAnnotatedViews({ specs }: AppRun): Record<string, unknown> {
  const views = specs.annotatedViews;
  const functions = {
    getConstants: () => ({ ViewManagerNames: Object.keys(views), LazyViewManagersEnabled: true }),
    getConstantsForViewManager: (name: string) => {
      const view = views[name];
      if (!view) return null;
      const events = view.events.map((event) => [event, { registrationName: event }]);
      return { NativeProps: view.properties, directEventTypes: Object.fromEntries(events) };
    },
    getDefaultEventTypes: () => ({ bubblingEventTypes: {}, directEventTypes: {} }),
  };
  return Object.fromEntries(
    Object.entries(functions).map(([name, work]) => [`RN$LegacyInterop_UIManager_${name}`, work]),
  );
}
