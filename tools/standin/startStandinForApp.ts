import { setHttpHandler } from '@/platform/http/http.node';
import { nodeFetch } from './nodeFetch';
import { standinSettings } from './settings';
import { type Standin, startStandin } from './startStandin';

const ORIGIN = 'http://standin.test';

// The app reads its settings when it loads: tests import this module before all others.
Object.assign(process.env, standinSettings(ORIGIN));

/** Everything outside the phone, for tests that run the app's own modules. */
export async function startStandinForApp(): Promise<Standin> {
  const standin = await startStandin(0);
  setHttpHandler((url, init) => nodeFetch(url.replace(ORIGIN, standin.origin), init));
  return standin;
}
