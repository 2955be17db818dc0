/*
 * Takes a page's wallet request, checks it against the site's permission and the selected network,
 * and sends back one result or one error. A request runs from handleEthereumMethod through decide
 * to handle, which connects the site, sends a payment or leaves the rest to handleEvmMethod; chain
 * switches branch off before that. Each step returns an Answer or throws, and errors become
 * JSON-RPC errors in one place. Two pieces of state are shared: the latest input, which the owner
 * must keep fresh through update, and the ids at work.
 */
import type { RefObject } from 'react';
import { devError } from '@/api/log/developmentLog';
import type { Network } from '@/config/network';
import { isEvm } from '@/config/networkFamilies';
import type { TaskManager } from '@/payments/sent/useTaskManager';
import type { WebViewHandle } from '@/platform/web-view/types';
import type { WalletAccountRow } from '@/wallet/db/schema';
import type { ConfirmationResult, RequestConfirmation } from '../confirmation/confirmationRequest';
import { isDappOriginConnectable, resolveDappOrigin } from '../rules/dappOrigin';
import { recordDappTransaction } from '../rules/recordDappTransaction';
import { createBridgeError } from '../scripts/bridgeError';
import { normalizeJsonRpcError } from '../scripts/dappRpcError';
import { buildRevokeScript } from './buildRevokeScript';
import type { DappSendTask } from './guardDappSend';
import { handleEvmMethod } from './handleEvmMethod';
import { accountMismatch, noAccount, USER_REFUSED } from './pageErrors';
import { findRequestedNetwork, unsupportedChain } from './requestedChain';
import { trackRequest } from './requestOutcome';
import { requiresSignature } from './requiresSignature';
import { type SigningRequest, sendTransaction } from './signing';

/**
 * One snapshot of the browser and its ports. A request keeps the snapshot it started with to its
 * end; connect alone also looks at the newest one.
 */
export interface EthereumGateInput {
  /** Of the page that was asked for last. */
  currentUrl: string;
  /** Of the page that is shown while that one is on its way. */
  shownUrl: string;
  /** "" while the selected network is none of the EVM family. */
  currentEvmAddress: string;
  /**
   * While this is null, a payment that went out is not recorded.
   */
  selectedAccount: WalletAccountRow | null;
  selectedNetwork: Network | null;
  aiTradingBetaEnabled: boolean;
  checkUrlPhishing: (url: string) => void;
  connection: {
    isOriginConnected: (origin: string) => boolean;
    grantOrigin: (origin: string, address: string, network: Network) => void;
    disconnectOrigin: (origin: string) => void;
    /**
     * Resolves to false when the user declines, which the page gets as error 4001.
     */
    requestOriginConnection: (url: string) => Promise<boolean>;
  };
  requestConfirmation: RequestConfirmation;
  /**
   * Resolves to the account and network that are in use after the switch; the address may differ
   * from the one before.
   */
  requestNetworkSwitch: (network: Network) => Promise<{ address: string; network: Network }>;
  /** Answers nobody where the origin is null. */
  sendResponseToWebView: (
    id: string,
    reply: { result: unknown } | { error: unknown },
    origin: string | null,
  ) => void;
  showUnsupportedNetworkAlert: () => void;
  sendWithRecovery: <Result>(task: DappSendTask<Result>) => Promise<Result>;
  webviewRef: RefObject<WebViewHandle | null>;
  enqueueTask: TaskManager['enqueueTask'];
}

interface PageRequest {
  id: string;
  method: string;
  params: readonly unknown[];
  /** The address of the page that asks, or its origin alone. */
  sender: string;
  /** Null for what is no web page. */
  origin: string | null;
  /**
   * As it was when the request came in. It stays false after a successful connect, so a later
   * error of that same request still counts as rejected.
   */
  isConnected: boolean;
}

interface Answer {
  result: unknown;
  /** What the answer brings about, once the page has it. */
  follow?: () => void;
}

/** Decides which of a page's wallet requests are answered, refused, or put to the user. */
export function createEthereumGate(initial: EthereumGateInput) {
  let latest = initial;
  /** Requests that wait for the handler, by id: a page may post one twice. */
  const inFlight = new Set<string>();

  const handleEthereumMethod = async (
    id: string,
    method: string,
    params: readonly unknown[],
    sender: string,
  ): Promise<void> => {
    // Dropped without a reply, since the first request answers this id, and before tracking
    // starts, so a repeat is not counted.
    if (inFlight.has(id)) return;
    // Held for the whole request, so an update during a prompt can't mix two accounts or networks
    // in one answer.
    const input = latest;
    const origin = resolveDappOrigin(sender);
    const isConnected = origin !== null && input.connection.isOriginConnected(origin);
    const trackOutcome = trackRequest(method, sender, input.selectedNetwork);
    let answer: Answer;
    try {
      answer = await decide({ id, method, params, sender, origin, isConnected }, input);
    } catch (thrown) {
      const error = normalizeJsonRpcError(thrown);
      // Whatever goes wrong for an unconnected site counts as a refusal and is not logged. A
      // connected site that sends eth_sendTransaction without a transaction ends as 'failed' and
      // is logged.
      const isRefused = error.code === USER_REFUSED || !isConnected;
      trackOutcome(isRefused ? 'rejected' : 'failed');
      if (!isRefused) devError('Ethereum request failed:', method);
      return input.sendResponseToWebView(id, { error }, origin);
    }
    trackOutcome('approved');
    input.sendResponseToWebView(id, { result: answer.result }, origin);
    // Runs after the reply and outside the try, so an exception in it can't send a second,
    // contradicting answer for the same id.
    answer.follow?.();
  };

  const decide = async (request: PageRequest, input: EthereumGateInput): Promise<Answer> => {
    const { id, method, origin, isConnected } = request;
    if (!isConnected) {
      // Answered before the network is looked at, so a site gets an empty list even while no EVM
      // network is selected.
      if (method === 'eth_accounts' || method === 'wallet_getPermissions') return { result: [] };
      if (isConnectMethod(method) && (!origin || !isDappOriginConnectable(origin))) {
        throw createBridgeError('Wallet connections require a secure HTTPS site', 4100);
      }
      if (isConnectMethod(method) && !isPageItself(origin, input)) {
        throw createBridgeError('Only the page itself can be connected', 4100);
      }
      if (requiresSignature(method)) {
        throw createBridgeError('Connect this site before signing', 4100);
      }
    }
    // Must come before handle, which refuses when the selected network is not EVM: a switch is how
    // a connected site gets from there to an EVM chain.
    if (method === 'wallet_switchEthereumChain') return switchChain(request, input);
    inFlight.add(id);
    try {
      return await handle(request, input);
    } finally {
      // Also after a failure; otherwise a page that uses the id again would never get an answer.
      inFlight.delete(id);
    }
  };

  const handle = async (request: PageRequest, input: EthereumGateInput): Promise<Answer> => {
    const { method, params, sender, origin, isConnected } = request;
    const { currentEvmAddress: address, selectedNetwork: network, requestConfirmation } = input;
    // Comes before the address is used, which is "" on other networks, and before the connect
    // prompt, so the user isn't asked in vain.
    if (!network || !isEvm(network)) throw createBridgeError('EVM network not available', 4200);
    if (isConnectMethod(method) && !isConnected && origin) {
      await connect(origin, address, network, input);
    }
    const asked = { method, params, network, origin, address, requestConfirmation };
    if (method === 'eth_sendTransaction') return send(asked, request, input);
    const result = await handleEvmMethod(asked);
    if (method === 'eth_requestAccounts') {
      // The check starts once the page has its accounts, so it doesn't hold up the answer. It also
      // runs for a site that was connected before.
      return { result, follow: () => input.checkUrlPhishing(sender) };
    }
    if (method === 'wallet_revokePermissions' && origin) {
      return { result, follow: () => disconnect(origin, input) };
    }
    return { result };
  };

  // Asks the user, then grants. If the request began with account A on Ethereum and the user moved
  // to B while the prompt was open, latest no longer matches and nothing is granted. No await
  // stands between that comparison and the grant, so the selection can't change in between.
  const connect = async (
    origin: string,
    address: string,
    network: Network,
    { connection }: EthereumGateInput,
  ): Promise<void> => {
    if (!(await connection.requestOriginConnection(origin))) {
      throw createBridgeError('用户已取消连接', USER_REFUSED);
    }
    if (!address) throw noAccount();
    // The user agreed to show this account, not the one that was selected meanwhile.
    const isSelected = latest.currentEvmAddress === address && latest.selectedNetwork === network;
    if (!isSelected) throw accountMismatch();
    connection.grantOrigin(origin, address, network);
  };

  return {
    update: (input: EthereumGateInput) => {
      latest = input;
    },
    handleEthereumMethod,
  };
}

/** Frames have no address that the user could see. */
function isPageItself(
  origin: string | null,
  { currentUrl, shownUrl }: Pick<EthereumGateInput, 'currentUrl' | 'shownUrl'>,
): boolean {
  return [shownUrl, currentUrl].some((url) => resolveDappOrigin(url) === origin);
}

function isConnectMethod(method: string): boolean {
  return method === 'eth_requestAccounts' || method === 'wallet_requestPermissions';
}

async function switchChain(
  { params, origin, isConnected }: PageRequest,
  { connection, requestNetworkSwitch, showUnsupportedNetworkAlert }: EthereumGateInput,
): Promise<Answer> {
  if (!isConnected || !origin) {
    throw createBridgeError('Connect this site before switching networks', 4100);
  }
  const wanted = findRequestedNetwork(params);
  if (!wanted) {
    // The user gets an alert and the page an error: for 0x123456 that is code 4902 with the chain
    // id in its message.
    showUnsupportedNetworkAlert();
    throw unsupportedChain(params);
  }
  const { address, network } = await requestNetworkSwitch(wanted);
  // Grants the site what the switch ended with, as the old grant may name another address. If the
  // switch rejects, this is not reached and the permission stays as it was.
  connection.grantOrigin(origin, address, network);
  return { result: null };
}

/** Once there is a hash the payment is made, wherever the page and the user are by then. */
async function send(
  asked: SigningRequest,
  { sender, origin }: PageRequest,
  input: EthereumGateInput,
): Promise<Answer> {
  const { selectedAccount, currentUrl } = input;
  // Filled by the wrapper below, because sendTransaction gives back the hash and nonce but not
  // what the user confirmed. It starts as unsuccessful, so nothing is recorded without a
  // confirmation.
  let confirmed: ConfirmationResult = { success: false };
  const requestConfirmation: RequestConfirmation = async (request) => {
    confirmed = await asked.requestConfirmation(request);
    return confirmed;
  };
  const sent = await input.sendWithRecovery((requireCurrent, turn) =>
    sendTransaction({ ...asked, requestConfirmation, requireCurrent }, turn),
  );
  // Built from the request's own address and network, so the record fits the payment even if the
  // user has switched since.
  const follow = () => {
    if (!selectedAccount || !confirmed.success) return;
    recordDappTransaction({
      aiTradingBetaEnabled: input.aiTradingBetaEnabled,
      currentEvmAddress: asked.address,
      // On the phone the sender is an origin without a path.
      currentUrl: resolveDappOrigin(currentUrl) === origin ? currentUrl : sender,
      enqueueTask: input.enqueueTask,
      params: confirmed.params,
      securityRequestId: confirmed.securityRequestId,
      selectedAccount,
      selectedNetwork: asked.network,
      txHash: sent.hash,
      nonce: sent.nonce,
    });
  };
  return { result: sent.hash, follow };
}

function disconnect(origin: string, { connection, webviewRef }: EthereumGateInput): void {
  // The permission goes first, then the page is told. Without a mounted WebView just the telling
  // is skipped.
  connection.disconnectOrigin(origin);
  webviewRef.current?.injectJavaScript(buildRevokeScript(origin));
}
