/*
 * Checks, signs and submits payments of Pi and of credit assets. Both entry points validate the
 * input first, then load the recipient, and meet in pay, which loads the sender and the current
 * fee, signs and submits. Refusals made here happen before signing, so after them nothing can be
 * on its way. A returned hash means that the payment was not refused, not that a ledger holds it.
 */
import { Network } from '@/config/network';
import { clock } from '@/platform/clock/clock';
import { PI_VALIDITY_MS } from '@/wallet/paymentValidity';
import { loadPiAccount, type PiAccount } from './account';
import { isPiAddress } from './address';
import { parsePiAmount } from './amount';
import { formatPiAssetAddress, type PiAsset, parsePiAssetAddress } from './assetAddress';
import { estimatePiTransferFee } from './fees';
import { getPiNetworkPassphrase } from './horizon';
import { privateKeyToPiAddress } from './keys';
import { cutPiMemo } from './memo';
import { signPiPayment } from './signPayment';
import { submitPiTransaction } from './submitTransaction';

interface PiTransfer {
  fromPrivateKey: string;
  toAddress: string;
  /** Decimal text. */
  uiAmount: string;
  /** The most that the user has agreed to pay for it, in stroops. */
  approvedFee: bigint;
  network?: Network;
  memo?: string;
}

/** A payment never opens an account: the recipient's must exist. */
export async function transferPi(transfer: PiTransfer): Promise<{ hash: string }> {
  // A bad address or amount rejects here, before any account is loaded.
  const checked = await checkTransfer(transfer);
  const recipient = await loadPiAccount(checked.network, checked.destination);
  if (!recipient) throw new Error('PI_DESTINATION_NOT_ACTIVATED');
  return pay(checked, recipient);
}

/** The network refuses a recipient that does not exist or does not trust the asset. */
export async function transferPiAsset(
  transfer: PiTransfer & { assetCode: string; assetIssuer: string },
): Promise<{ hash: string }> {
  const checked = await checkTransfer(transfer);
  const assetAddress = formatPiAssetAddress(transfer.assetCode.trim(), transfer.assetIssuer);
  // Formatting and parsing again puts the pair through the rules for asset addresses; the payment
  // uses the parsed result, not the caller's text.
  const asset = parsePiAssetAddress(assetAddress);
  if (!asset || !isPiAddress(asset.issuer)) throw new Error('Invalid Pi asset (code/issuer)');
  const recipient = await loadPiAccount(checked.network, checked.destination);
  // The recipient may be undefined here. The memo check is then skipped and the network gives the
  // verdict.
  return pay({ ...checked, asset }, recipient);
}

/**
 * A transfer after validation: the amount is in stroops, the memo is empty when there is none, and
 * a missing asset means Pi itself.
 */
interface CheckedTransfer {
  network: Network;
  privateKey: string;
  source: string;
  destination: string;
  amount: bigint;
  approvedFee: bigint;
  memo: string;
  asset?: PiAsset;
}

async function checkTransfer(transfer: PiTransfer): Promise<CheckedTransfer> {
  if (!isPiAddress(transfer.toAddress)) throw new Error('Invalid Pi address');
  return {
    network: transfer.network ?? Network.PI,
    amount: parsePiAmount(transfer.uiAmount),
    privateKey: transfer.fromPrivateKey,
    source: await privateKeyToPiAddress(transfer.fromPrivateKey),
    destination: transfer.toAddress.trim(),
    approvedFee: transfer.approvedFee,
    memo: cutPiMemo(transfer.memo ?? ''),
  };
}

async function pay(
  transfer: CheckedTransfer,
  recipient: PiAccount | undefined,
): Promise<{ hash: string }> {
  // What remains in payment is destination, amount, memo and asset. The key is kept out of it and
  // handed to the signer separately.
  const { network, privateKey, source, approvedFee, ...payment } = transfer;
  if (recipient?.requiresMemo && !payment.memo) throw new Error('account requires memo');
  const [sender, fee] = await Promise.all([
    loadPiAccount(network, source),
    estimatePiTransferFee(network),
  ]);
  if (!sender) throw new Error('PI_SOURCE_NOT_ACTIVATED');
  // The fee is read anew at payment time and may have risen since the user agreed. With 100_000
  // approved, 100_000 passes and 100_001 is refused.
  if (fee > approvedFee) throw new Error('PI_FEE_CHANGED');
  // Stellar accepts only the number that follows the account's current sequence: an account at 41
  // signs with 42. The end of validity is in whole seconds, rounded down, so 60_999 ms becomes 60.
  const signed = signPiPayment(
    {
      ...payment,
      fee,
      sequence: sender.sequence + 1n,
      validUntil: Math.floor((clock.now() + PI_VALIDITY_MS) / 1000),
    },
    privateKey,
    getPiNetworkPassphrase(network),
  );
  return { hash: await submitPiTransaction(network, signed) };
}
