/*
 * Gives a component one handler that runs a native method by name for a page that asks for it.
 * Account, address, trust and network go into a page scope that is read through a ref; the rest of
 * the input travels along as the host. A request finds its method, is checked against the scope of
 * that moment if the method names a capability, and then runs with that scope and the sender.
 */
import { isRecord } from '@/api/isRecord';
import { lookUp } from '@/api/lookUp';
import type { Network } from '@/config/network';
import { useSocialIdentityAccess } from '@/im/session/useNativeIm';
import { authorizeMarudoBridgeRequest } from './authorizeMarudoBridgeRequest';
import { appMethods } from './methods/appMethods';
import { miningMethods } from './methods/miningMethods';
import { peopleMethods } from './methods/peopleMethods';
import { phoneMethods } from './methods/phoneMethods';
import { walletMethods } from './methods/walletMethods';
import { scopeChanged, usePageScope } from './pageScope';
import type { PageHost, TrustedPageMethods } from './trustedPageMethod';

interface ZantAppBridgeInput extends PageHost {
  activeAccount: { address: string } | null;
  activeNetwork: Network | null;
  currentUrl: string;
  /** The page that is shown may use the app's native methods. */
  trusted: boolean;
}

const METHODS: TrustedPageMethods = {
  ...appMethods,
  ...miningMethods,
  ...peopleMethods,
  ...phoneMethods,
  ...walletMethods,
};

/** The app's own methods for trusted pages; the caller has made sure that the sender is one. */
export function useDappBrowserZantAppBridge(input: ZantAppBridgeInput) {
  const { activeAccount, activeNetwork, currentUrl, trusted, ...host } = input;
  const currentScope = usePageScope({
    address: activeAccount?.address ?? '',
    url: currentUrl,
    trusted,
    network: activeNetwork,
  });

  const ensureSocialIdentity = useSocialIdentityAccess();

  /** Gives nothing where the page gets no answer. */
  const handleZantAppMethod = async (
    _id: string,
    name: string,
    params: unknown,
    sender: string,
  ): Promise<unknown> => {
    const method = lookUp(METHODS, name);
    if (!method) return undefined;
    // Read once, so that the check and the method work on the same scope.
    const scope = currentScope.current;
    if (!scope) throw scopeChanged();
    if (method.capability) {
      authorizeMarudoBridgeRequest({
        trusted: scope.trusted,
        currentUrl: scope.url,
        sourceUrl: sender,
        capability: method.capability,
      });
    }
    return method.run({
      params: isRecord(params) ? params : {},
      sender,
      scope,
      // Reads the ref anew at each call: after an await, a method can compare this with `scope`
      // and notice that the page or the account has changed.
      getScope: () => currentScope.current,
      host,
      ensureSocialIdentity,
    });
  };
  return { handleZantAppMethod };
}
