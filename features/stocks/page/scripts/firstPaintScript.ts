import { COVER } from './cover';

/**
 * Covers a page that opens with a ticket until the partner's application has really drawn, and then
 * tells the native view. A page that never draws stays covered.
 */
export const FIRST_PAINT_SCRIPT = `((copy) => {
  const query = new URLSearchParams(window.location.search);
  const isLaunch = query.has('ssoToken') && query.has('userCode');
  if (window.top !== window || window.location.origin !== copy.origin || !isLaunch) return;
  if (document.querySelector('style[data-zant-stock-opening]')) return;

  const status = ${COVER}(copy);
  status.setAttribute('data-zant-stock-status', '');
  const style = document.createElement('style');
  style.setAttribute('data-zant-stock-opening', '');
  style.textContent =
    ':root[data-zant-stock-opening] #root, :root[data-zant-stock-opening] #root * { visibility: hidden !important; }';

  let isFinished = false;
  let isConnected = false;
  let prerendered;
  const timer = setTimeout(() => {
    if (!copy.managed) status.textContent = copy.failed;
  }, 22000);

  const cover = () => {
    const root = document.documentElement;
    if (document.head && !isConnected) {
      isConnected = true;
      const hint = document.createElement('link');
      Object.assign(hint, { rel: 'preconnect', href: copy.apiOrigin, crossOrigin: 'anonymous' });
      document.head.append(hint);
    }
    if (!style.isConnected) (document.head || root).append(style);
    if (!root.hasAttribute('data-zant-stock-opening')) {
      root.setAttribute('data-zant-stock-opening', '');
    }
    if (document.body && !status.isConnected) document.body.append(status);
  };
  const hasDrawn = () => {
    const app = document.querySelector('#root');
    if (document.readyState === 'loading' || !app) return false;
    const first = app.firstElementChild;
    if (prerendered === undefined) {
      prerendered = app.hasAttribute('data-seo-prerendered') ? first : null;
    }
    const root = document.documentElement;
    const isWaiting =
      !first ||
      first === prerendered ||
      root.hasAttribute('data-seo-booting') ||
      root.hasAttribute('data-stock-home-startup') ||
      app.querySelector('.sso-bootstrap-error, [data-seo-error]') ||
      first.matches('.app-bootstrap-loading, [data-seo-loading]') ||
      (first.childElementCount === 1 && first.firstElementChild.hasAttribute('data-seo-loading'));
    return !isWaiting;
  };
  const check = () => {
    if (isFinished || !document.documentElement) return;
    cover();
    if (!hasDrawn()) return;
    isFinished = true;
    changes.disconnect();
    document.removeEventListener('readystatechange', check);
    clearTimeout(timer);
    status.remove();
    style.remove();
    document.documentElement.removeAttribute('data-zant-stock-opening');
    performance.mark?.('zant-stock-client-ready');
    window.ZantPelvPaint?.postMessage('painted');
  };

  const changes = new MutationObserver(check);
  changes.observe(document, {
    childList: true,
    subtree: true,
    attributeFilter: [
      'class',
      'data-seo-loading',
      'data-seo-error',
      'data-seo-booting',
      'data-stock-home-startup',
    ],
  });
  document.addEventListener('readystatechange', check);
  check();
})`;
