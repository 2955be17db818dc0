import type { AppRun } from './NativeSide';
import type { Asked } from './usesName';

/**
 * What the app uses though the phone lacks it fails the journey at that place: the app may catch the
 * error that follows.
 */
function noteAbsence({ realm, report }: AppRun, asked: Asked, title: string): void {
  const error = realm.make('Error', `The phone has no ${title}`) as Error;
  if (report.isUse(asked, error)) report.add(error);
}

/** Stands behind an object of the phone's and is asked for what that one lacks. */
export function watchAbsences(run: AppRun, title: string, prototype: object): object {
  return new Proxy(Object.create(prototype), {
    get: (target, name, receiver) => {
      if (typeof name === 'string' && !(name in target))
        noteAbsence(run, { name }, `${title}.${name}`);
      return Reflect.get(target, name, receiver);
    },
  });
}

/** Types and tests know them; until React Native defines one itself, it is missing. */
export function watchBrowserNames(run: AppRun): void {
  const { global } = run.realm;
  for (const name of run.specs.browserNames) {
    if (name in global) continue;
    const get = run.realm.give(() => {
      noteAbsence(run, { name, isGlobal: true }, name);
    });
    // The app's own value, which stays as it is.
    const set = (value: unknown) =>
      Object.defineProperty(global, name, { value, configurable: true, writable: true });
    Object.defineProperty(global, name, { get, set, configurable: true } as PropertyDescriptor);
  }
}
