/*
 * Lets a page prepare transactions, open a wallet session, switch networks, keep activity tokens
 * and have the user sign in with Pi. Most of the work is passed to the host or the browser store
 * once the parameters are checked. The Pi sign-in is the long path: message and wallet are tested,
 * the user confirms, and only then is the private key used.
 */
import type { Network } from '@/config/network';
import { isNetworkEnabled, isSupportedNetwork } from '@/config/networkConfigs';
import { isPi } from '@/config/networkFamilies';
import { LOGIN_STATEMENT } from '@/wallet/signing/loginTexts';
import { signLoginMessage } from '@/wallet/signing/signLoginMessage';
import { useBrowserStore } from '@/wallet/signing/useBrowserStore';
import { requireShowable } from '../../requests/pageErrors';
import { resolveDappOrigin } from '../../rules/dappOrigin';
import { createBridgeError } from '../../scripts/bridgeError';
import type { PageCall, TrustedPageMethods } from '../trustedPageMethod';

/** In bytes. Pi signs texts as they are, so one of this length could be a payment. */
const PAYMENT_HASH_LENGTH = 32;

/** Which wallet the page works with, and its user's sign-in. */
export const walletMethods: TrustedPageMethods = {
  ensureTransactionReady: {
    run: async ({ host }) => {
      await host.ensureTransactionReady();
      return { ready: true };
    },
  },
  openWalletSession: { run: ({ host }) => host.openWalletSession() },
  switchNetwork: { run: switchNetwork },
  setActivityToken: { run: setActivityToken },
  clearActivityToken: { run: clearActivityToken },
  signLoginMessage: { run: signPiLogin },
};

function switchNetwork({ params, host }: PageCall) {
  const network = readNetwork(params.network);
  if (!network || !isNetworkEnabled(network)) {
    throw createBridgeError('Invalid or disabled network switch request', -32602);
  }
  return host.requestNetworkSwitch(network);
}

/**
 * Turns a page's unchecked value into a network, with null for anything unsupported.
 */
function readNetwork(value: unknown): Network | null {
  return typeof value === 'string' && isSupportedNetwork(value) ? value : null;
}

function setActivityToken({ params: { address, value } }: PageCall): void {
  // Incomplete input is dropped without an error, empty strings included.
  if (!address || !value || typeof address !== 'string' || typeof value !== 'string') return;
  useBrowserStore.getState().setActivityToken(address, value);
}

function clearActivityToken({ params: { address } }: PageCall): void {
  if (typeof address === 'string') useBrowserStore.getState().clearActivityToken(address);
}

async function signPiLogin({ params, sender, scope, host }: PageCall) {
  const { message } = params;
  const network = readNetwork(params.network);
  // Trimming serves only to refuse blank text; the message is shown and signed with its spaces.
  if (!network || !isPi(network) || typeof message !== 'string' || !message.trim()) {
    throw createBridgeError('Invalid Pi login signing request', -32602);
  }
  // Counted in bytes, not characters: 32 ASCII letters are refused, and so are ten Chinese
  // characters with two ASCII letters, as 10 × 3 + 2 = 32.
  if (new TextEncoder().encode(message).length === PAYMENT_HASH_LENGTH) {
    throw createBridgeError('A Pi login can not have the length of a payment', -32602);
  }
  requireShowable(message);
  // Comes before the confirmation, so the user isn't asked to sign with a wallet of another
  // network.
  if (!scope.address || scope.network !== network) {
    throw createBridgeError('Switch to a Pi wallet before signing', 4100);
  }
  const confirmation = await host.requestConfirmation({
    method: 'personal_sign',
    params: [message, scope.address],
    network,
    origin: resolveDappOrigin(sender),
    description: LOGIN_STATEMENT,
    formattedDetails: message,
  });
  // 4001 is the standard provider code for a request that the user rejected.
  if (!confirmation.success) throw createBridgeError('用户已取消操作', 4001);
  const { privateKey } = confirmation;
  const signature = await signLoginMessage({ network, privateKey, message });
  // The confirmation supplies the key, so the signer's address is compared with the one shown to
  // the user. A signature by another account doesn't reach the page.
  if (signature.address !== scope.address) {
    throw new Error('Selected Pi account changed during signing');
  }
  return signature;
}
