import { type Network, TxStatus } from '@/config/network';
import { isPi, isTron } from '@/config/networkFamilies';
import type { TxRecord } from '@/payments/sent/txRecord';
import { updateTxConfirmationByHash } from '@/payments/sent/txRecords';
import { clock } from '@/platform/clock/clock';
import type { ChainTxConfirmation } from '@/wallet/chainRecords';
import { PI_VALIDITY_MS, TRON_VALIDITY_MS } from '@/wallet/paymentValidity';
import { readPiConfirmation, readPiFinalTime } from '@/wallet/pi/confirmation';
import { readTronConfirmation, readTronFinalTime } from '@/wallet/tron/confirmation';
import { isOpenTx } from './isOpenTx';

/** A chain whose payments can only be made for a short time. */
interface Chain {
  validityMs: number;
  /** Nothing while no block that lasts holds the transaction. */
  readConfirmation: (network: Network, txHash: string) => Promise<ChainTxConfirmation | undefined>;
  /** Of the newest block that lasts, in milliseconds. */
  readFinalTime: (network: Network) => Promise<number>;
}

const TXS_TO_ASK_FOR = 3;
/** Clocks differ, and nodes lag. */
const MARGIN_MS = 5 * 60_000;
/** Nodes forget, and whoever reads "failed" pays again. */
const REMEMBERED_MS = 24 * 60 * 60_000;

/** The ids asked for before, the latest last. */
const askedFor = new Set<string>();

/** Asks the chain itself what became of payments that nobody follows any more. */
export async function confirmOpenTxs(
  items: readonly TxRecord[],
  network: Network,
): Promise<readonly TxRecord[]> {
  const chain = findChain(network);
  const open = chain ? takeTurns(items.filter(isOpenTx)) : [];
  if (!chain || open.length === 0) return items;
  // Read before the payments: one that is unknown after that block was closed is in none before it.
  const finalTime = await readFinalTime(chain, network, open);
  const confirmed = await Promise.all(
    // What can't be read now stays open until the next time.
    open.map((row) => confirmTx(chain, row, finalTime).catch(() => row)),
  );
  const byId = new Map(confirmed.map((row) => [row.id, row]));
  return items.map((row) => byId.get(row.id) ?? row);
}

function findChain(network: Network): Chain | undefined {
  if (isTron(network)) {
    return {
      validityMs: TRON_VALIDITY_MS,
      readConfirmation: readTronConfirmation,
      readFinalTime: readTronFinalTime,
    };
  }
  if (!isPi(network)) return undefined;
  return {
    validityMs: PI_VALIDITY_MS,
    readConfirmation: readPiConfirmation,
    readFinalTime: readPiFinalTime,
  };
}

/** The newest first; but those that stay unknown must not hide an older one for good. */
function takeTurns(open: readonly TxRecord[]): readonly TxRecord[] {
  const order = [...askedFor];
  const next = [...open]
    .sort((a, b) => order.indexOf(a.id) - order.indexOf(b.id))
    .slice(0, TXS_TO_ASK_FOR);
  for (const { id } of next) {
    askedFor.delete(id);
    askedFor.add(id);
  }
  return next;
}

/** 0 while no payment can have run out, or without an answer: then none has failed. */
async function readFinalTime(
  chain: Chain,
  network: Network,
  open: readonly TxRecord[],
): Promise<number> {
  const now = clock.now();
  if (!open.some((row) => hasRunOut(chain, row, now))) return 0;
  return chain.readFinalTime(network).catch(() => 0);
}

function hasRunOut({ validityMs }: Chain, { created_at }: TxRecord, time: number): boolean {
  const sentAt = created_at * 1000;
  return time > sentAt + validityMs + MARGIN_MS && sentAt > clock.now() - REMEMBERED_MS;
}

async function confirmTx(chain: Chain, row: TxRecord, finalTime: number): Promise<TxRecord> {
  const neverMade = hasRunOut(chain, row, finalTime) ? { status: TxStatus.FAILED } : undefined;
  const end: ChainTxConfirmation | undefined =
    (await chain.readConfirmation(row.network, row.tx_hash)) ?? neverMade;
  if (!end) return row;
  const { status, gasUsed, blockNumber } = end;
  await updateTxConfirmationByHash({ txHash: row.tx_hash, status, fee: gasUsed, blockNumber });
  return { ...row, status, fee: gasUsed?.toString() ?? row.fee };
}
