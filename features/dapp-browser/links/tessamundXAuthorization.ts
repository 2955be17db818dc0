import { parseUrl } from '@/config/parseUrl';
import { literal, pageScript } from '../scripts/pageScript';
import type { TessamundNativeApp, TessamundXCallback } from './tessamundXCallback';
import { findTessamundSite, X_ORIGIN } from './tessamundXLink';

const SCOPES = 'follows.read tweet.read users.read';

/** The sign-in address that a page of the sibling service asks for; null when it is not sound. */
export function resolveTessamundXAuthorization(
  pageUrl: string,
  authorizationUrl: string,
  nativeApp: TessamundNativeApp,
): string | null {
  const site = findTessamundSite(pageUrl);
  const url = parseUrl(authorizationUrl);
  if (!site || !url) return null;
  const { searchParams: query } = url;
  const isSignInPage =
    url.origin === X_ORIGIN &&
    url.pathname === '/i/oauth2/authorize' &&
    !url.username &&
    !url.password &&
    !url.hash;
  const isSound =
    isSignInPage &&
    query.get('redirect_uri') === site.xCallbackUrl &&
    query.get('response_type') === 'code' &&
    query.get('code_challenge_method') === 'S256' &&
    Boolean(query.get('client_id') && query.get('code_challenge')) &&
    isStateFor(query.get('state') ?? '', nativeApp) &&
    query.get('scope')?.trim().split(/\s+/).sort().join(' ') === SCOPES &&
    new Set(query.keys()).size === [...query].length;
  return isSound ? authorizationUrl : null;
}

/** The second part tells the sibling's server which app to send the user back to. */
function isStateFor(state: string, nativeApp: TessamundNativeApp): boolean {
  const [, target = '', ...others] = state.split('.');
  const mark = `${nativeApp}~`;
  return others.length === 0 && target.startsWith(mark) && target.length > mark.length;
}

/** Gives the page its answer, null when the user came back without one. */
export function buildTessamundXAuthorizationResponse(
  id: string,
  answer: Pick<TessamundXCallback, 'state' | 'ticket'> | null,
  origin: string,
): string {
  return pageScript(
    `const id = ${literal(id)};
    const requests = window._rn_callbacks;
    const request = requests && requests[id];
    if (!request) return;
    delete requests[id];
    request.resolve(${literal(answer)});`,
    { origin },
  );
}
