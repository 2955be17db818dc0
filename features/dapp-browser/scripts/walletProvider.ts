/**
 * Pieces of the script that installs the wallet in a page. They are texts, since a function has no
 * source on the phone. Each uses names that the ones before it declare.
 */

/** Asks the app; it answers by settling the entry in `_rn_callbacks`. */
export const APP_CHANNEL = `
  const requests = window._rn_callbacks || (window._rn_callbacks = { __proto__: null });
  const newId = (method) => method + ':' + (1 + Math.random()).toString(36).slice(5);
  const post = (type, id, method, params) => {
    window.ReactNativeWebView.postMessage(JSON.stringify({ type, id, payload: { method, params } }));
  };
  const ask = (type, method, params, timeout, timeoutMessage) =>
    new Promise((resolve, reject) => {
      const id = newId(method);
      let timer;
      const end = (settle) => (value) => {
        clearTimeout(timer);
        delete requests[id];
        settle(value);
      };
      const request = { resolve: end(resolve), reject: end(reject) };
      requests[id] = request;
      if (timeout) {
        timer = setTimeout(() => request.reject({ code: -32000, message: timeoutMessage }), timeout);
      }
      try {
        post(type, id, method, params);
      } catch (error) {
        request.reject(error);
      }
    });`;

/**
 * Needs `wallet`: {address, chainId, info}. A page can open a new route without a new document, and
 * the script then runs again: the provider that the page has listened to stays.
 */
export const ETHEREUM_PROVIDER = `
  const installProvider = () => {
    const listeners = { __proto__: null };
    const provider = {
      isZanthorel: true,
      isMetaMask: true,
      chainId: wallet.chainId,
      selectedAddress: wallet.address || null,
      _events: listeners,
      request: async ({ method, params }) => {
        try {
          return await ask('ethereum', method, params);
        } catch (refusal) {
          // Some libraries lose the code of whatever is no error.
          throw refusal instanceof Error ? refusal : Object.assign(new Error(), refusal);
        }
      },
      on: (name, listener) => {
        listeners[name] = [...(listeners[name] || []), listener];
        return provider;
      },
      removeListener: (name, listener) => {
        listeners[name] = (listeners[name] || []).filter((other) => other !== listener);
        return provider;
      },
      emit: (name, ...values) => {
        for (const listener of listeners[name] || []) {
          try {
            listener(...values);
          } catch (error) {
            console.error(error);
          }
        }
      },
    };
    window._accounts = wallet.address ? [wallet.address] : [];
    window._connected = window._accounts.length > 0;
    try {
      window.ethereum = provider;
    } catch (error) {
      // The page has a provider that can't be replaced: it can still find this one by its announcement.
    }

    const detail = Object.freeze({ info: Object.freeze(wallet.info), provider });
    const announce = () =>
      window.dispatchEvent(new CustomEvent('eip6963:announceProvider', { detail }));
    window.addEventListener('eip6963:requestProvider', announce);
    announce();
    window.dispatchEvent(new Event('ethereum#initialized'));
  };
  if (!window.ethereum || !window.ethereum.isZanthorel) installProvider();`;

const TIMEOUT_MS = 45_000;
/** For methods that wait for the user. */
const LONG_TIMEOUT_MS = 180_000;

/** The app's own methods for trusted pages, each called with one record, by how long they may take. */
const METHODS = {
  openMarudoDeviceRecovery: TIMEOUT_MS,
  authorizeMarudoMining: TIMEOUT_MS,
  getDeviceRiskIdentity: TIMEOUT_MS,
  getMarudoTokenBalance: TIMEOUT_MS,
  getMarudoProfileAvatar: TIMEOUT_MS,
  getSocialIdentity: TIMEOUT_MS,
  openLiveRoom: TIMEOUT_MS,
  copyText: TIMEOUT_MS,
  openMarudoTokenAdd: LONG_TIMEOUT_MS,
  prepareMarudoMiningWallet: LONG_TIMEOUT_MS,
  activateSocialIdentity: LONG_TIMEOUT_MS,
  saveMarudoQrImage: LONG_TIMEOUT_MS,
  requestMediaPermissions: LONG_TIMEOUT_MS,
  openWalletSession: LONG_TIMEOUT_MS,
  switchNetwork: LONG_TIMEOUT_MS,
  signLoginMessage: LONG_TIMEOUT_MS,
};
/** The app answers these not at all, or not always. */
const UNANSWERED = ['routeTo', 'setActivityToken', 'clearActivityToken'];

/** Needs `bridge`, which is empty on pages that are not trusted. */
export const ZANT_APP_BRIDGE = `
  const installBridge = () => {
    const app = window.zantApp || (window.zantApp = {});
    Object.assign(app, bridge);
    const tell = (method, params) => post('zantApp', newId(method), method, params);
    for (const [method, timeout] of Object.entries(${JSON.stringify(METHODS)})) {
      app[method] = (params) =>
        ask('zantApp', method, params || {}, timeout, 'MARUDO_BRIDGE_TIMEOUT');
    }
    for (const method of ${JSON.stringify(UNANSWERED)}) app[method] = (params) => tell(method, params);
    app.openUrl = (url, type) => tell('openUrl', { url, type });
    app.openDapp = (url) => tell('openDapp', { url });
    app.ensureTransactionReady = () =>
      ask('zantApp', 'ensureTransactionReady', {}, ${LONG_TIMEOUT_MS}, 'Transaction recovery timed out')
        .catch((error) => {
          // The app and the timer answer with records: an error was thrown on the way there.
          if (!(error instanceof Error)) throw error;
          throw { code: -32603, message: 'Native wallet unavailable' };
        });
  };
  if (bridge) installBridge();`;
