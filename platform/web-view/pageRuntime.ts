import { LOCAL_SITE, PUBLIC_SITE } from '@/platform/local-sites/siteAddress';

/** What a page tells the app that shows it in a browser. */
export type PageEvent =
  | { event: 'start'; url: string; status: number }
  | { event: 'end' | 'backKey' }
  | { event: 'message'; data: string }
  | { event: 'link'; url: string; isNewWindow: boolean }
  | { event: 'route'; url: string; isNew: boolean };

/** What the app tells the page: `begin` answers `start`. */
export type PageCommand =
  | { command: 'begin' | 'run'; script: string }
  | { command: 'route'; url: string }
  | { command: 'reload' | 'stop' };

/**
 * A browser lets nobody run scripts in another site's page, so a page that the app can show there
 * begins with this one. It runs what the app injects, and then the page's own scripts of the type
 * "text/page", with a `window`, `top` and `location` that name the site's public address. Links
 * and new windows are asked about as on the phone.
 */
export const PAGE_RUNTIME = `(() => {
  const LOCAL_SITE = new RegExp(${JSON.stringify(LOCAL_SITE.source)}, 'i');
  const PUBLIC_SITE = new RegExp(${JSON.stringify(PUBLIC_SITE.source)}, 'i');
  const isInApp = parent !== window;
  const isTopPage = isInApp && parent === top;
  const publicUrl = () =>
    location.href.replace(LOCAL_SITE, (_, host, plain) => 'http' + (plain ? '' : 's') + '://' + host);
  const tell = (event, fields) => {
    if (isInApp) top.postMessage({ zantPage: { event, ...fields } }, '*');
  };

  const follow = (address, isNewWindow = false) => {
    const url = new URL(address, publicUrl()).href;
    if (isInApp) return tell('link', { url, isNewWindow });
    if (/^https?:/.test(url)) {
      const place = (_, secure, host) =>
        'http://' + host + (secure ? '' : '.http') + '.localhost:' + location.port;
      return location.assign(url.replace(PUBLIC_SITE, place));
    }
    // A phone would hand this link to the app that opened the page.
    opener?.postMessage({ zantIncomingLink: url }, '*');
    window.close();
  };
  const shownLocation = new Proxy({}, {
    get(_, name) {
      if (name === 'assign' || name === 'replace') return (url) => follow(url);
      if (name === 'reload') return () => location.reload();
      if (name === 'toString' || name === Symbol.toPrimitive) return publicUrl;
      return new URL(publicUrl())[name];
    },
    set(_, name, value) {
      const url = new URL(publicUrl());
      if (name === 'href') follow(value);
      else if (name === 'hash') location.hash = value;
      else {
        url[name] = value;
        follow(url.href);
      }
      return true;
    },
  });

  const OWN_NAMES = ['window', 'self', 'globalThis', 'frames'].concat(
    isTopPage || !isInApp ? ['top', 'parent'] : [],
  );
  const shownWindow = new Proxy(window, {
    get(target, name) {
      if (OWN_NAMES.includes(name)) return shownWindow;
      if (name === 'location') return shownLocation;
      if (name === 'origin') return shownLocation.origin;
      if (name === 'open') return (url) => void follow(url, true);
      const value = target[name];
      // The browser's own functions refuse to be called on a stand-in for the window.
      return typeof value === 'function' && !value.prototype ? value.bind(target) : value;
    },
    set(target, name, value) {
      if (name === 'location') shownLocation.href = value;
      else target[name] = value;
      return true;
    },
  });
  const run = (script) => {
    try {
      const names = ['window', 'self', 'globalThis', 'top', 'parent', 'location'];
      const code = new Function(...names, script);
      code.apply(shownWindow, names.map((name) => shownWindow[name]));
    } catch (error) {
      console.error(error);
    }
  };

  const replaceState = history.replaceState.bind(history);
  const showRoute = (state, address) => {
    const url = new URL(address ?? publicUrl(), publicUrl());
    // Entries of a frame's own would mix with those of the app around it.
    replaceState(state, '', url.pathname + url.search + url.hash);
  };
  for (const name of ['pushState', 'replaceState']) {
    history[name] = (state, _, address) => {
      showRoute(state, address);
      tell('route', { url: publicUrl(), isNew: name === 'pushState' });
    };
  }
  addEventListener('hashchange', () => {
    tell('route', { url: publicUrl(), isNew: true });
    // As phones do for a jump within a page, though no load has begun.
    tell('end');
  });
  addEventListener('click', (event) => {
    const link = event.target.closest?.('a[href]');
    const address = link?.getAttribute('href');
    if (!link || event.defaultPrevented || address.startsWith('#')) return;
    event.preventDefault();
    follow(address, link.target === '_blank');
  });

  addEventListener('keydown', ({ key }) => {
    if (key === 'Escape') tell('backKey');
  });

  const parsed = new Promise((resolve) => addEventListener('DOMContentLoaded', resolve));
  const loaded = new Promise((resolve) => addEventListener('load', resolve));
  const begin = async (script) => {
    run(script);
    await parsed;
    for (const element of document.querySelectorAll('script[type="text/page"]')) {
      run(element.textContent);
    }
    await loaded;
    tell('end');
  };

  if (!isInApp) return void begin('');
  window.ReactNativeWebView = { postMessage: (data) => tell('message', { data: String(data) }) };
  if (!isTopPage) return void begin('');
  addEventListener('message', ({ source, data }) => {
    const order = source === parent && data?.zantApp;
    if (!order) return;
    if (order.command === 'begin') begin(order.script);
    if (order.command === 'run') run(order.script);
    if (order.command === 'reload') location.reload();
    if (order.command === 'stop') stop();
    if (order.command === 'route') {
      showRoute(null, order.url);
      dispatchEvent(new PopStateEvent('popstate'));
    }
  });
  const [navigation] = performance.getEntriesByType('navigation');
  tell('start', { url: publicUrl(), status: navigation?.responseStatus ?? 200 });
})();`;
