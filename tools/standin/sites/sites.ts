/*
 * Serves the web pages that the app's browser opens and the calls those pages make to their own
 * site. The host header is translated into the public site it stands for, and a host that stands
 * for none gets null. A POST to a known call gets its result; otherwise a page is chosen by site
 * and path and put together from scripts and two HTML files.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import {
  MARUDO_PRODUCTION_HOSTS,
  MARUDO_TEST_HOST,
  PELVASTRA_PRODUCTION_ORIGIN,
  PELVASTRA_TEST_H5_ORIGIN,
  PRODUCT_DOMAIN,
  TESSAMUND_SITES,
  TESSAMUND_X_HANDLE,
  X_HOSTS,
} from '@/config/deployment';
import { publicSiteAddress } from '@/platform/local-sites/siteAddress';
import { PAGE_RUNTIME } from '@/platform/web-view/pageRuntime';
import { parseJson, type Service, type StandinReply, type StandinRequest } from '../http';
import { successReply } from '../wallet-core/envelope';
import type { Mining } from '../wallet-core/mining';
import type { PageSignIns } from '../wallet-core/pageSignIns';

type Page = 'activity' | 'dapp' | 'mining' | 'stocks' | 'tessamund' | 'x' | 'xCallback';

/** What a page asks of its own site. */
export type PageCalls = Record<string, (body: unknown) => unknown>;

/**
 * The web pages that the app's browser opens. A browser finds "https://dapp.example" at
 * "http://dapp.example.localhost" on the stand-in's port; any other ".example" name is a dapp, too.
 * The query may ask for trouble: `delay` in milliseconds, and a `status`, where 0 is no answer.
 */
export function createSites(mining: Mining, signIns: PageSignIns, stockCalls: PageCalls): Service {
  // Calls are found by path alone, whichever site is asked. The three named here replace a stock
  // call of the same path.
  const calls: PageCalls = {
    ...stockCalls,
    '/api/mining/challenge': (body) => mining.challenge(body),
    '/api/mining/act': (body) => mining.act(body),
    '/api/sign-in': (body) => signIns.signIn(body),
  };

  async function answer(request: StandinRequest, site: URL): Promise<StandinReply> {
    const call = request.method === 'POST' ? calls[request.path] : undefined;
    // Calls are answered before the waits below, so `delay` and `status` apply to pages only.
    if (call) return successReply(await call(parseJson(request.body)));
    if (site.hostname === 'slow.example') await wait(4000);
    // This adds to the wait above: `?delay=500` on slow.example takes 4500 ms in all.
    await wait(Number(request.query.get('delay') ?? 0));
    const fallback = site.hostname === 'broken.example' ? 0 : 200;
    // The query outranks the host, so `?status=200` makes broken.example answer. With 0 no page is
    // built.
    const status = Number(request.query.get('status') ?? fallback);
    return { status, html: status === 0 ? undefined : buildPage(pageOf(site, request.path), site) };
  }

  return async (request) => {
    const local = `http://${request.headers.host ?? ''}`;
    const site = new URL(publicSiteAddress(local));
    // An origin that the translation leaves unchanged is not one of the sites.
    if (site.origin === new URL(local).origin) return null;
    return answer(request, site);
  };
}

function pageOf({ hostname, origin }: URL, path: string): Page {
  // This test looks at origin and path together, so it comes before those that go by the site
  // alone and could claim the same address.
  if (TESSAMUND_SITES.some(({ xCallbackUrl }) => xCallbackUrl === `${origin}${path}`)) {
    return 'xCallback';
  }
  if ([MARUDO_TEST_HOST, ...MARUDO_PRODUCTION_HOSTS].includes(hostname)) return 'mining';
  if ([PELVASTRA_PRODUCTION_ORIGIN, PELVASTRA_TEST_H5_ORIGIN].includes(origin)) return 'stocks';
  // The dot matters: for the domain `a.example`, `b.a.example` belongs to it and `ba.example` does
  // not.
  if (hostname === PRODUCT_DOMAIN || hostname.endsWith(`.${PRODUCT_DOMAIN}`)) return 'activity';
  if (TESSAMUND_SITES.some((site) => site.origin === origin)) return 'tessamund';
  return X_HOSTS.includes(hostname) ? 'x' : 'dapp';
}

function buildPage(page: Page, site: URL): string {
  // For a site without a callback address `xCallbackUrl` is undefined, and `JSON.stringify` leaves
  // it out.
  const settings = {
    host: site.host,
    xOrigin: `https://${X_HOSTS[0]}`,
    xHandle: TESSAMUND_X_HANDLE,
    xCallbackUrl: TESSAMUND_SITES.find(({ origin }) => origin === site.origin)?.xCallbackUrl,
  };
  // The runtime and the settings come first, so that the scripts of the page can use them as they
  // load.
  return [
    '<!doctype html>',
    `<script>${PAGE_RUNTIME}</script>`,
    `<script>window.settings = ${JSON.stringify(settings)}</script>`,
    readPage('common'),
    readPage(page),
  ].join('\n');
}

/** Read at each request, so that a page can be changed while the stand-in runs. */
function readPage(name: string): string {
  return readFileSync(join(__dirname, 'pages', `${name}.html`), 'utf8');
}

function wait(milliseconds: number): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, milliseconds));
}
