import './settingsForApp';
import { IM_MEDIA_CDN_HOST, IM_MEDIA_STORAGE_HOST } from '@/config/messaging';
import { setHttpHandler } from '@/platform/http/http.node';
import { connectRealtimeTo } from '@/platform/realtime/realtime.node';
import { nodeFetch } from './nodeFetch';
import { APP_ORIGIN } from './settingsForApp';
import { type Standin, startStandin } from './startStandin';

/** The app trusts no other addresses of chat media. */
const MEDIA_ORIGINS = [IM_MEDIA_STORAGE_HOST, IM_MEDIA_CDN_HOST].map((host) => `https://${host}`);

/** Everything outside the phone, for tests that run the app's own modules: they import it first. */
export async function startStandinForApp(): Promise<Standin> {
  const standin = await startStandin(0);
  setHttpHandler((url, init) => {
    const known = [APP_ORIGIN, ...MEDIA_ORIGINS].find((origin) => url.startsWith(`${origin}/`));
    return nodeFetch(known ? url.replace(known, standin.origin) : url, init);
  });
  connectRealtimeTo(standin.origin);
  return standin;
}
