/*
 * Answers the HTTP calls of a Tron full node from a ledger in memory. A request passes through the
 * fault layer into `answer`, which includes transactions left waiting if mining is not held, then
 * looks up a route by path. A broadcast is applied to the ledger at once and recorded in
 * `included`, or, while mining is held, tried on a copy and parked in `waiting`. The read routes
 * look at the ledger and `included`, so a parked transaction shows in no balance until it is
 * included.
 */
import type { StandinReply } from '../../http';
import {
  applyTransaction,
  type Receipt,
  Refusal,
  type SignedTransaction,
} from './applyTransaction';
import { type Block, blockAt } from './blocks';
import { callToken } from './contracts';
import { FEES, FREE_BANDWIDTH, Ledger } from './ledger';
import { createFaults, type NodeRequest, withFaults } from './nodeFaults';

interface TronNodeOptions {
  chainId: number;
  now?: () => number;
  /** From a transaction's broadcast until its block is irreversible. */
  solidAfterMs?: number;
}

type Body = Record<string, unknown>;

const BROADCAST_PATH = '/wallet/broadcasttransaction';

/** A full node of a chain of its own, held in memory. */
export function createTronNode(options: TronNodeOptions) {
  const { chainId, now = Date.now, solidAfterMs = 3_000 } = options;
  const ledger = new Ledger();
  const faults = createFaults();
  const included = new Map<string, { receipt: Receipt; block: Block; time: number }>();
  const waiting = new Map<string, SignedTransaction>();
  // While mining is held, the chain's clock stands at the moment the hold began; `behindMs` is
  // taken off in either case. Held since 10_000 with `behindMs` at 2_000, the latest block stays
  // the one for 8_000, however late it is asked for.
  const chainTime = () => (faults.miningHeldSince ?? now()) - faults.behindMs;
  const latestBlock = () => blockAt(chainTime());

  const routes: Record<string, (body: Body) => unknown> = {
    '/wallet/getaccount': ({ address }) => {
      const account = ledger.accounts.get(String(address));
      // A zero balance is left out of the reply: `0n && …` yields `0n`, and spreading that adds no
      // property.
      return account
        ? { address, ...(account.balance && { balance: Number(account.balance) }) }
        : {};
    },
    '/wallet/getaccountresource': ({ address }) => {
      const account = ledger.accounts.get(String(address));
      if (!account) return {};
      const { freeBandwidthUsed } = account;
      return {
        freeNetLimit: FREE_BANDWIDTH,
        ...(freeBandwidthUsed && { freeNetUsed: freeBandwidthUsed }),
      };
    },
    '/wallet/getchainparameters': () => ({
      chainParameter: [
        ...Object.entries(FEES).map(([key, value]) => ({ key, value })),
        { key: 'getAllowUpdateAccountName' },
      ],
    }),
    '/wallet/getblock': () => describeBlock(latestBlock()),
    '/walletsolidity/getblock': () => describeBlock(blockAt(chainTime() - solidAfterMs)),
    '/wallet/triggerconstantcontract': (body) => {
      const { returned, energy } = callToken(ledger, {
        owner: String(body.owner_address),
        contract: String(body.contract_address),
        selector: String(body.function_selector),
        parameter: String(body.parameter ?? ''),
      });
      // Zero energy is answered as a failed validation before `returned` is looked at. A call that
      // used energy but returned nothing is reported as a revert.
      if (energy === 0) return { result: { code: 'CONTRACT_VALIDATE_ERROR' } };
      return returned === undefined
        ? {
            result: { result: true, message: 'REVERT opcode executed' },
            energy_used: energy,
            constant_result: ['08c379a0'],
            transaction: { ret: [{ ret: 'FAILED' }] },
          }
        : {
            result: { result: true },
            energy_used: energy,
            constant_result: [returned],
            transaction: { ret: [{}] },
          };
    },
    [BROADCAST_PATH]: (body) => broadcast(body as unknown as SignedTransaction),
    '/walletsolidity/gettransactioninfobyid': ({ value }) => {
      const entry = included.get(String(value));
      // Inclusion is measured by `now`, not by the chain's clock, so a lagging node does not delay
      // this answer. Included at 50_000 with the default of 3_000, a transaction gives `{}` at
      // 52_999 and its details from 53_000 on.
      if (!entry || now() < entry.time + solidAfterMs) return {};
      // Both failures become `FAILED` at the top level, while `receipt` keeps the precise result.
      const { fee, result, transfer } = entry.receipt;
      return {
        id: value,
        blockNumber: entry.block.number,
        ...(fee && { fee: Number(fee) }),
        ...((result === 'REVERT' || result === 'OUT_OF_ENERGY') && { result: 'FAILED' }),
        contractResult: [transfer?.returned ?? ''],
        ...(transfer && { log: transfer.log }),
        receipt: result ? { result } : {},
      };
    },
    '/jsonrpc': ({ id }) => ({ jsonrpc: '2.0', id, result: `0x${chainId.toString(16)}` }),
  };

  function broadcast(transaction: SignedTransaction) {
    const { txID } = transaction;
    // Both maps are asked, so an id counts as a duplicate while it waits as well as after
    // inclusion. A refused transaction is in neither map and may be sent again.
    if (included.has(txID) || waiting.has(txID)) {
      return { result: false, code: 'DUP_TRANSACTION_ERROR' };
    }
    try {
      if (faults.miningHeldSince === null) {
        include(transaction);
      } else {
        // The trial runs on a copy, so the sender learns of a refusal now while the real ledger
        // stays as it is. It does not see the other waiting transactions, so one that is accepted
        // here can still be refused at inclusion.
        applyTransaction(ledger.copy(), transaction, latestBlock());
        waiting.set(txID, transaction);
      }
      return { result: true, txid: txID };
    } catch (error) {
      // A `Refusal` is an answer for the sender; other errors go on to `answer`, which turns them
      // into an `Error` reply.
      if (!(error instanceof Refusal)) throw error;
      return { result: false, code: error.message, txid: txID };
    }
  }

  function include(transaction: SignedTransaction): void {
    // Applying comes first: if it throws, nothing is recorded under the id. The checks use the
    // latest block, whereas the block recorded is the one for three seconds from now.
    const receipt = applyTransaction(ledger, transaction, latestBlock());
    included.set(transaction.txID, { receipt, block: blockAt(now() + 3_000), time: now() });
  }

  /** What has expired or has become impossible meanwhile never gets into a block. */
  function includeWaiting(): void {
    // A Map is walked in order of insertion, so transactions are included as they were broadcast,
    // each on the ledger its predecessors left.
    for (const transaction of waiting.values()) {
      try {
        include(transaction);
      } catch (error) {
        if (!(error instanceof Refusal)) throw error;
      }
    }
    waiting.clear();
  }

  function answer(request: NodeRequest): StandinReply {
    // Nothing runs at the moment a hold ends. The first request to arrive here afterwards includes
    // what was waiting, before its own route runs, so even a balance query sees the outcome.
    if (faults.miningHeldSince === null) includeWaiting();
    const route = request.method === 'POST' ? routes[request.path] : undefined;
    if (!route) return { status: 404, body: { Error: 'Not found' } };
    // A body that is not JSON and an error inside a route both end as status 200 with an `Error`
    // text.
    try {
      return { status: 200, body: route(JSON.parse(request.body)) };
    } catch (error) {
      return { status: 200, body: { Error: String(error) } };
    }
  }

  // The two token methods are bound because they are called on this object, where `this` would
  // otherwise not be the ledger.
  return {
    handle: withFaults(faults, ({ path }) => path === BROADCAST_PATH, answer),
    faults,
    /** Sun; opens the account if need be. */
    fund: (address: string, amount: bigint) => ledger.fund(address, amount),
    addToken: ledger.addToken.bind(ledger),
    fundToken: ledger.fundToken.bind(ledger),
  };
}

function describeBlock({ id, number, timestamp }: Block) {
  return { blockID: id, block_header: { raw_data: { number, timestamp } } };
}
