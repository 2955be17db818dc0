/**
 * The page's side of the bridge, a function of its settings. Each request gets an answer or its
 * time runs out; answers find their way by the request's id, and only within one document.
 */
export const BRIDGE_SCRIPT = `(({ origin, can, versions, names, limits, install }) => {
  if (window.top !== window || window.location.origin !== origin || window.PelvBridge) return;
  const native = window.ZantPelvNative;
  const channel = native || window.ReactNativeWebView;
  if (!channel) return;

  const bytes = crypto.getRandomValues(new Uint8Array(16));
  const doc = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
  const pending = new Map();
  let count = 0;

  const settle = (id, ok, value) => {
    const call = pending.get(id);
    if (!call) return;
    pending.delete(id);
    clearTimeout(call.timer);
    if (ok) call.resolve(value);
    else call.reject(new Error(String(value || 'rejected')));
  };
  window.__pelvBridgeDocument = doc;
  window.__pelvBridgeResolve = settle;

  if (native) {
    native.onmessage = ({ data }) => {
      try {
        const { id, ok, value } = JSON.parse(data);
        settle(id, ok, value);
      } catch {}
    };
  } else {
    window.__pelvBridgeProve = (id, text, nonce) => {
      const call = pending.get(id);
      if (!call || call.isProved || call.text !== text) return;
      call.isProved = true;
      channel.postMessage(JSON.stringify({ kind: 'pelv-document-proof', id, doc, nonce }));
    };
  }

  const ask = (method, params, wait) =>
    new Promise((resolve, reject) => {
      count += 1;
      const id = String(count);
      const text = JSON.stringify({ id, doc, method, params });
      const timer = setTimeout(() => settle(id, false, 'timeout'), wait);
      pending.set(id, { text, resolve, reject, timer, isProved: false });
      channel.postMessage(text);
    });

  const canWithdraw = can.withdrawal && (!native || can.profileWithdrawalUI);
  const canRenew = can.sessionRenewal && !native;
  const isShortCode = (value) => typeof value === 'string' && /^[A-Za-z0-9_-]{1,64}$/.test(value);

  const resetPassword = async ({ challengeId }) => {
    const isValid = typeof challengeId === 'string' && new RegExp(names.resetId).test(challengeId);
    if (!isValid) return { status: 'failed' };
    try {
      return await ask(names.reset, { challengeId }, limits.reset);
    } catch {
      return { status: 'failed' };
    }
  };
  const withdraw = async ({ source, contractNo }) => {
    if (!canWithdraw) return false;
    const hint =
      source === 'FUNDING'
        ? { source }
        : source === 'CONTRACT' && isShortCode(contractNo) && { source, contractNo };
    if (!hint) return false;
    // The native view knows of deposits only.
    return native
      ? ask('openDeposit', { source: names.tunnel, method: names.withdraw, hint }, limits.sheet)
      : ask(names.withdraw, hint, limits.sheet);
  };
  const deposit = async ({ source, target, blockchain, newAccount }) => {
    if (source === names.recharge) return ask('openDeposit', { source }, limits.sheet);
    if (source !== names.fundingAddress) return false;
    const ownTarget = target && {
      type: target.type,
      marketType: target.marketType,
      contractNo: target.contractNo,
    };
    const params = { source, target: ownTarget, blockchain, newAccount: newAccount === true };
    return ask('openDeposit', params, limits.sheet);
  };

  const handlers = {
    getCapabilities: () => ask('getCapabilities', {}, 1000).then(() => versions, () => ({})),
    getSsoToken: canRenew && (() => ask('getSsoToken', {}, 25000)),
    [names.reset]: can.tradePasswordReset && resetPassword,
    ssoFailed: can.sessionRecovery && !native && (() => ask('ssoFailed', {}, 3000)),
    sessionReady:
      canRenew &&
      (async ({ userCode }) => isShortCode(userCode) && ask('sessionReady', { userCode }, 3000)),
    [names.withdraw]: withdraw,
    authorizeOperation:
      can.authorization && ((params) => ask('authorizeOperation', params, limits.answer)),
    openDeposit: can.deposit && deposit,
    close: can.close && ((params) => ask('close', params, limits.answer)),
  };
  window.PelvBridge = {
    capabilities: [
      ...(canWithdraw ? [names.withdraw] : []),
      ...(canRenew ? ['getSsoToken', 'sessionReady'] : []),
      ...(can.tradePasswordReset ? [names.reset] : []),
    ],
    callHandler: async (method, params) => {
      const handler = Object.hasOwn(handlers, method) && handlers[method];
      if (!handler) throw new Error('unsupported');
      return handler(params || {});
    },
  };

  if (!native) {
    window.addEventListener(
      'click',
      (event) => {
        if (!event.isTrusted || window.location.pathname !== install.path) return;
        const link = event.target.closest?.('a[target="_blank"]');
        if (!link || !install.downloads.includes(link.href)) return;
        event.preventDefault();
        event.stopImmediatePropagation();
        ask('openAuthenticatorDownload', { url: link.href }, 3000).catch(() => {});
      },
      true,
    );
  }
  window.dispatchEvent(new Event('PelvBridgeReady'));
  window.dispatchEvent(new Event('pelv:bridgeReady'));
})`;
