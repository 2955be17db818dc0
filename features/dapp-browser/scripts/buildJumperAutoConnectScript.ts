/*
 * Builds the script text that lets a late 'connect' listener on the Jumper site hear of a
 * connection that was already made. It wraps the `on` of the page's provider, so that provider
 * must be in place before the script runs.
 */
import { JUMPER_ORIGIN } from '@/config/deployment';
import { literal } from './pageScript';

/** The site may listen for its connection only after it was announced, so it hears it once more. */
export function buildJumperAutoConnectScript(): string {
  // The zero delay lets listeners added in one go share a single emit. It is dropped if the
  // account changed meanwhile or nobody listens any more, and a later listener can then schedule
  // it again.
  return `(function () {
  const isConnected = () =>
    location.origin === ${literal(JUMPER_ORIGIN)} && window._connected === true && window._accounts[0];
  const provider = window.ethereum;
  if (!isConnected() || !provider || provider.__zantJumperAutoConnectInstalled) return;
  provider.__zantJumperAutoConnectInstalled = true;
  const { on } = provider;
  let isScheduled = false;
  let isDone = false;
  provider.on = function (name, listener) {
    const result = on.call(provider, name, listener);
    const account = isConnected();
    if (name !== 'connect' || isScheduled || isDone || !account) return result;
    isScheduled = true;
    setTimeout(() => {
      isScheduled = false;
      const { connect = [] } = provider._events;
      if (isDone || isConnected() !== account || connect.length === 0) return;
      isDone = true;
      window.__ZANT_LAST_PUSHED_ADDR__ = account;
      provider.emit('connect', { chainId: provider.chainId });
    }, 0);
    return result;
  };
})();`;
}
