import './settingsForApp';
import { setHttpHandler } from '@/platform/http/http.node';
import { nodeFetch } from './nodeFetch';
import { APP_ORIGIN } from './settingsForApp';
import { type Standin, startStandin } from './startStandin';

/** Everything outside the phone, for tests that run the app's own modules: they import it first. */
export async function startStandinForApp(): Promise<Standin> {
  const standin = await startStandin(0);
  setHttpHandler((url, init) => nodeFetch(url.replace(APP_ORIGIN, standin.origin), init));
  return standin;
}
