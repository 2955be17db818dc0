/*
 * Answers Horizon requests from a ledger in memory and lets its owner fund accounts and set
 * faults. A posted transaction is applied at once, or, while mining is held, tried on a copy and
 * kept waiting. The waiting ones are submitted again by the first request answered after the hold
 * ends. Outcomes that cost a fee are remembered by hash, which serves both lookups and repeated
 * submissions. The closures share one faults object and read it anew each time, so a change to it
 * takes effect without a new server.
 */
import { randomBytes } from 'node:crypto';
import type { StandinReply } from '../../http';
import { createFaults, type NodeRequest, withFaults } from '../tron/nodeFaults';
import { applyTransaction, type Outcome } from './applyTransaction';
import { type Account, BASE_FEE, BASE_RESERVE, Ledger, toDecimalText } from './ledger';
import { listPayments, SPONSOR } from './payments';

interface HorizonOptions {
  networkPassphrase: string;
  now?: () => number;
}

const LEDGER_MS = 5_000;

/** A Horizon server of a network of its own, held in memory. */
export function createHorizonServer({ networkPassphrase, now = Date.now }: HorizonOptions) {
  const ledger = new Ledger();
  const faults = createFaults();
  const included = new Map<string, { outcome: Outcome; ledger: number }>();
  const waiting = new Set<string>();
  // A hold freezes the clock at the moment it began, and the lag is taken off in either case. Held
  // at 12,000 ms and 5,000 ms behind, the time is 7,000 and the latest ledger 1.
  const time = () => (faults.miningHeldSince ?? now()) - faults.behindMs;
  const latestLedger = () => Math.floor(time() / LEDGER_MS);

  function submit(envelope: string): StandinReply {
    const isHeld = faults.miningHeldSince !== null;
    let outcome: Outcome;
    try {
      // During a hold the copy takes the changes, so the sender learns of a refusal at once while
      // the real balances stay as they were. Waiting transactions don't see each other: of two
      // with the same sequence number both time out, and later only the first is applied.
      const target = isHeld ? ledger.copy() : ledger;
      outcome = applyTransaction(target, envelope, networkPassphrase, time());
    } catch {
      // An envelope that can't be parsed has no hash, so there is nothing to look up or remember.
      return problem(400, 'transaction_malformed');
    }
    // A transaction that comes a second time is told how it ended the first time.
    const known = included.get(outcome.hash);
    // Checked after applying because the hash comes from there. The repeat changed nothing, as its
    // sequence number was already used; its own tx_bad_seq is dropped in favour of the first
    // outcome.
    if (known) return describeOutcome(known.outcome);
    if (isHeld && outcome.fee > 0n) {
      // A set of envelopes, so sending the same one again during the hold doesn't queue it twice.
      waiting.add(envelope);
      return problem(504, 'timeout');
    }
    // Outcomes without a fee are not kept, so a transaction that came too early can be sent again.
    // The rest count as part of the ledger after the latest.
    if (outcome.fee > 0n) included.set(outcome.hash, { outcome, ledger: latestLedger() + 1 });
    return describeOutcome(outcome);
  }

  function describeOutcome({ hash, resultCodes }: Outcome): StandinReply {
    if (resultCodes.transaction === 'tx_success') return success({ hash, successful: true });
    return problem(400, 'transaction_failed', { result_codes: resultCodes });
  }

  // Runs only without a hold, so submit applies each envelope to the real ledger, in the order of
  // arrival. Time bounds are checked afresh, and one that expired meanwhile is dropped without a
  // record.
  function includeWaiting(): void {
    const envelopes = [...waiting];
    waiting.clear();
    for (const envelope of envelopes) submit(envelope);
  }

  function answer({ method, path, query, body }: NodeRequest): StandinReply {
    if (faults.miningHeldSince === null) includeWaiting();
    // The path starts with a slash, so the first piece is empty: '/accounts/G…/payments' gives the
    // resource 'accounts', the id and the list 'payments'.
    const [, resource, id = '', list] = path.split('/');
    if (method === 'POST' && path === '/transactions') {
      return submit(new URLSearchParams(body).get('tx') ?? '');
    }
    switch (resource) {
      case 'accounts': {
        const account = ledger.accounts.get(id);
        if (!account) return problem(404, 'not_found');
        if (list === 'payments') return success(listPayments(ledger.payments, id, query));
        return success(describeAccount(id, account));
      }
      case 'fee_stats':
        return success({ last_ledger_base_fee: BASE_FEE.toString() });
      case 'ledgers': {
        const latest = {
          sequence: latestLedger(),
          closed_at: new Date(latestLedger() * LEDGER_MS).toISOString(),
          base_reserve_in_stroops: Number(BASE_RESERVE),
        };
        return success({ _embedded: { records: [latest] } });
      }
      case 'transactions': {
        const entry = included.get(id);
        // A waiting transaction is not found either; one that failed but paid its fee is found,
        // with successful set to false.
        if (!entry) return problem(404, 'not_found');
        return success({
          hash: id,
          successful: entry.outcome.resultCodes.transaction === 'tx_success',
          ledger: entry.ledger,
          fee_charged: entry.outcome.fee.toString(),
        });
      }
      default:
        return problem(404, 'not_found');
    }
  }

  return {
    handle: withFaults(faults, ({ method }) => method === 'POST', answer),
    faults,
    /** Stroops; opens the account if need be. */
    fund(address: string, amount: bigint): void {
      // Must come before openAccount below, which would make every account look as if it had
      // existed already.
      ledger.payments.push({
        hash: randomBytes(32).toString('hex'),
        time: time(),
        from: SPONSOR,
        to: address,
        amount: toDecimalText(amount),
        opensAccount: !ledger.accounts.has(address),
      });
      ledger.openAccount(address).balance += amount;
    },
    /** Lets an account hold "CODE:ISSUER" and gives it some, in ten-millionths. */
    fundAsset(address: string, asset: string, amount: bigint): void {
      // Opens the account if need be, but leaves no entry in the payment history. A new trust line
      // also raises the reserve the account must keep.
      const { trustLines } = ledger.openAccount(address);
      trustLines.set(asset, (trustLines.get(asset) ?? 0n) + amount);
    },
    requireMemo(address: string): void {
      ledger.openAccount(address).requiresMemo = true;
    },
  };
}

function describeAccount(address: string, account: Account) {
  const assets = [...account.trustLines].map(([asset, balance]) => {
    const [asset_code, asset_issuer] = asset.split(':');
    // Stellar has two sizes of asset code: 'ABCD' is of the short kind, 'ABCDE' of the long one.
    const asset_type = (asset_code ?? '').length > 4 ? 'credit_alphanum12' : 'credit_alphanum4';
    return { balance: toDecimalText(balance), asset_type, asset_code, asset_issuer };
  });
  return {
    id: address,
    account_id: address,
    sequence: account.sequence.toString(),
    subentry_count: account.trustLines.size,
    balances: [...assets, { balance: toDecimalText(account.balance), asset_type: 'native' }],
    data: account.requiresMemo ? { 'config.memo_required': btoa('1') } : {},
  };
}

function success(body: object): StandinReply {
  return { status: 200, body };
}

function problem(status: number, type: string, extras?: object): StandinReply {
  const url = `https://horizon.example/problems/${type}`;
  return { status, body: { type: url, status, extras } };
}
