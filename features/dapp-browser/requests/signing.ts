/*
 * Signs texts, typed data and transactions for a page, and sends the latter on demand. Each
 * request goes through confirm, which checks it, asks the user and returns the key together with
 * the subject read from the confirmed parameters. Texts and typed data are then hashed and signed
 * at once. A transaction first gets its nonce, gas limit and prices from a node, and sending adds
 * the broadcast to the same path.
 */
import {
  bytesToHex,
  getAddress,
  type Hex,
  hashMessage,
  hexToBytes,
  hexToString,
  keccak256,
} from 'viem';
import { createEvmClient } from '@/wallet/evm/client';
import { gasLimitWithHeadroom } from '@/wallet/evm/gasLimit';
import { completeGasPrices } from '@/wallet/evm/gasPrices';
import { parseEvmPrivateKey, privateKeyToEvmAddress } from '@/wallet/evm/keys';
import { requireEvmNonceClear } from '@/wallet/evm/requireEvmNonceClear';
import { sendSignedTransaction } from '@/wallet/evm/sendSignedTransaction';
import type { SentEvmTransaction } from '@/wallet/evm/sentTransactions';
import { signEvmTransaction } from '@/wallet/evm/signTransaction';
import type { EvmSendTurn } from '@/wallet/evm/withEvmSendLock';
import { signDigest } from '@/wallet/signing/secp256k1Signature';
import { mayPageHaveSigned } from '@/wallet/signing/signableTexts';
import type { RequestConfirmation } from '../confirmation/confirmationRequest';
import type { DappRequest } from '../rules/dappRequest';
import { createBridgeError } from '../scripts/bridgeError';
import { accountMismatch, noAccount, reservedText, USER_REFUSED } from './pageErrors';
import { readPageTransaction } from './pageTransaction';
import { readSignedText } from './signedText';
import { readTypedDataRequest } from './typedData';

export interface SigningRequest extends DappRequest {
  /** The site that asks. */
  origin: string | null;
  /** The selected account. */
  address: string;
  /**
   * Its answer carries the private key and the confirmed parameters, so there is nothing to sign
   * with before it succeeds.
   */
  requestConfirmation: RequestConfirmation;
  /** Of sends: throws once the page, the selection or the app has moved on. */
  requireCurrent?: () => void;
}

/**
 * The checks sit in the reader that confirm runs twice, so signer and text are checked before the
 * question and again on what was confirmed.
 */
export async function signText(request: SigningRequest): Promise<Hex> {
  const { key, subject } = await confirm(request, (params) => {
    const { signer, bytes } = readSignedText(request.method, params);
    requireSigner(signer, request);
    // What is signed counts, not how it is shown.
    if (!mayPageHaveSigned(hexToString(bytes), request.origin)) throw reservedText();
    return bytes;
  });
  // The prefix keeps the page from having a transaction signed as a text.
  return signHash(hashMessage({ raw: subject }), key);
}

export async function signTypedData(request: SigningRequest): Promise<Hex> {
  const { key, subject } = await confirm(request, (params) => {
    const { signer, digest } = readTypedDataRequest(request.method, params, request.network);
    requireSigner(signer, request);
    return digest;
  });
  // The digest is already the complete hash of domain and message; the prefix for texts would make
  // the signature invalid.
  return signHash(subject, key);
}

/** The signed transaction itself; the page may send it. */
export async function signTransaction(request: SigningRequest): Promise<Hex> {
  return (await confirmAndSign(request)).signed;
}

/** Resolves as soon as the transaction may be on its way. */
export async function sendTransaction(
  request: SigningRequest,
  turn: EvmSendTurn,
): Promise<SentEvmTransaction> {
  const { client, signed, nonce } = await confirmAndSign(request);
  await sendSignedTransaction(client, signed, turn);
  // A transaction's hash is the keccak256 of its signed bytes, so it is known without the node's
  // answer.
  return { hash: keccak256(signed), nonce };
}

async function confirmAndSign(request: SigningRequest) {
  const { address, network, requireCurrent } = request;
  const { key, subject } = await confirm(request, (params) => readPageTransaction(params, request));
  // The user may take any time to answer, and the page may be gone by then.
  requireCurrent?.();
  const { to, value, data, prices } = subject;
  const client = await createEvmClient(network);
  const account = getAddress(address);
  // A function, so that the node is asked for an estimate only where the page set no limit.
  const estimateLimit = async () =>
    gasLimitWithHeadroom(await client.estimateGas({ account, to, value, data }));
  // The three don't depend on each other and run side by side; if one fails, nothing is signed.
  const [nonce, gas, gasPrices] = await Promise.all([
    requireEvmNonceClear(client, address),
    subject.gas ?? estimateLimit(),
    completeGasPrices(client, network, prices),
  ]);
  // The node's answers took time as well. This is the last check before the signature exists.
  requireCurrent?.();
  // Taken from the client that also supplied the nonce, so both belong to the same chain.
  const chainId = client.chain.id;
  const transaction = { chainId, nonce, gas, to, value, data, ...gasPrices };
  return { client, signed: signEvmTransaction(key, transaction), nonce };
}

/**
 * Asks the user, and reads what is signed from the very request that was confirmed. A request that
 * can't be signed fails before anybody is asked.
 */
async function confirm<Subject>(
  { method, params, network, origin, address, requestConfirmation }: SigningRequest,
  read: (params: readonly unknown[]) => Subject,
): Promise<{ key: Uint8Array; subject: Subject }> {
  if (!address) throw noAccount();
  // The result is dropped; this run only serves to throw.
  read(params);
  const answer = await requestConfirmation({ method, params, network, origin });
  if (!answer.success) throw createBridgeError('用户已取消操作', USER_REFUSED);
  const key = parseEvmPrivateKey(answer.privateKey);
  const owner = privateKeyToEvmAddress(answer.privateKey);
  // Addresses are compared without regard to case, since checksummed and lower-case forms mean the
  // same account. A key that can't be parsed ends here too.
  if (!key || owner?.toLowerCase() !== address.toLowerCase()) throw accountMismatch();
  // Reading again applies all the reader's checks to the parameters that came back, which need not
  // be the ones checked above.
  return { key, subject: read(answer.params) };
}

/**
 * For texts and typed data, where the page names the signer. A transaction's sender is compared in
 * readPageTransaction.
 */
function requireSigner(signer: string, { address }: SigningRequest): void {
  if (signer.toLowerCase() !== address.toLowerCase()) throw accountMismatch();
}

function signHash(hash: Hex, key: Uint8Array): Hex {
  return bytesToHex(signDigest(hexToBytes(hash), key));
}
