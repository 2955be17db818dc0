/*
 * Maps a wallet method to its answer: account and chain facts come from the request itself,
 * signatures go to the signing functions, and known read methods go to the node. It checks no
 * permission, so callers must have done that first.
 */
import { networkToHexChainId, networkToNetworkId } from '@/config/networkFamilies';
import { unsupportedMethod } from './pageErrors';
import { isReadMethod, readFromNode } from './readFromNode';
import { findRequestedNetwork, unsupportedChain } from './requestedChain';
import { type SigningRequest, signText, signTransaction, signTypedData } from './signing';

/** Answers what the gate has let through, for the selected account. Sends go their own way. */
export async function handleEvmMethod(request: SigningRequest): Promise<unknown> {
  const { method, params, network, address } = request;
  switch (method) {
    case 'eth_accounts':
    case 'eth_requestAccounts':
      // An empty address gives an empty list, not a list holding "".
      return address ? [address] : [];
    case 'eth_chainId':
      return networkToHexChainId(network);
    case 'net_version':
      // A decimal string, unlike eth_chainId: Ethereum is '1' here and '0x1' there.
      return String(networkToNetworkId(network));
    case 'wallet_getPermissions':
    case 'wallet_requestPermissions':
      return listPermissions(request);
    case 'wallet_revokePermissions':
      // Changes nothing itself; the gate disconnects the site after this answer is sent.
      return null;
    case 'wallet_addEthereumChain':
      // Nothing is added: a chain the app already has counts as success, another one is an error.
      if (!findRequestedNetwork(params)) throw unsupportedChain(params);
      return null;
    case 'personal_sign':
    case 'eth_sign':
      return signText(request);
    case 'eth_signTypedData':
    case 'eth_signTypedData_v1':
    case 'eth_signTypedData_v3':
    case 'eth_signTypedData_v4':
      return signTypedData(request);
    case 'eth_signTransaction':
      return signTransaction(request);
    default:
      // Unknown methods stop here and never reach the node.
      if (!isReadMethod(method)) throw unsupportedMethod(method);
      return readFromNode(network, method, params);
  }
}

/** A connected site may see the account and nothing else (EIP-2255). */
function listPermissions({ origin, address }: SigningRequest) {
  const caveats = [{ type: 'restrictReturnedAccounts', value: [address] }];
  return [{ invoker: origin, parentCapability: 'eth_accounts', caveats }];
}
