import { COVER } from './cover';

/**
 * Hides the page's message that it could not sign in, and asks the app for another ticket: twice
 * for each message, and twice more whenever the user comes back to the page.
 */
export const SSO_FAILURE_SCRIPT = `((copy) => {
  if (window.top !== window || window.location.origin !== copy.origin) return;
  if (window.__zantStockCheckSso) return window.__zantStockCheckSso();

  const MOST_ATTEMPTS = 2;
  const status = ${COVER}(copy);
  let card = null;
  let handled = null;
  let attempts = 0;
  let isAsking = false;
  let retry = 0;

  const ask = async () => {
    const asked = card;
    attempts += 1;
    isAsking = true;
    let isTaken = false;
    try {
      isTaken = (await window.PelvBridge.callHandler('ssoFailed', {})) === true;
    } catch {}
    isAsking = false;
    if (isTaken) handled = asked;
    else if (asked === card && attempts < MOST_ATTEMPTS) {
      retry = setTimeout(() => {
        retry = 0;
        check();
      }, 300);
      return;
    }
    check();
  };
  const check = () => {
    const shown = document.querySelector('.sso-bootstrap-error[role="alert"]');
    if (shown !== card) {
      card = shown;
      attempts = 0;
      clearTimeout(retry);
      retry = 0;
    }
    if (!card) {
      status.remove();
      return;
    }
    if (card.style.visibility !== 'hidden') card.style.setProperty('visibility', 'hidden', 'important');
    if (document.body && !status.isConnected) document.body.append(status);
    const mayAsk = card !== handled && !isAsking && !retry && attempts < MOST_ATTEMPTS;
    if (mayAsk && window.PelvBridge) void ask();
  };

  window.__zantStockCheckSso = () => {
    if (!isAsking && attempts >= MOST_ATTEMPTS) attempts = 0;
    check();
  };
  new MutationObserver(check).observe(document, {
    childList: true,
    subtree: true,
    attributeFilter: ['class', 'role'],
  });
  check();
})`;
