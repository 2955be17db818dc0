/*
 * Keeps what the stock page starts until the wallet has signed for it. There are two kinds,
 * operations with a stated intent and resets of the trade password, and both run alike: the page's
 * side gets a random id, the wallet asks for a challenge with that id, then completes it with a
 * signature. Every step looks the id up together with the account, compared as an object, so both
 * sides must get their accounts from the same `StockAccounts`.
 */
import { randomBytes } from 'node:crypto';
import { sha256Hex } from '@/wallet/signing/sha256Hex';
import type { Conditions } from '../conditions';
import type { Session } from '../wallet-core/deviceProof';
import { ApiCode, ApiRefusal } from '../wallet-core/envelope';
import type { OwnerChallenges } from '../wallet-core/OwnerChallenges';
import type { StockAccount } from './StockAccounts';
import { STOCK_NETWORKS } from './stockNetworks';

const LIFETIME = 5 * 60_000;

type Texts = Record<string, string | undefined>;

type Operation = {
  account: StockAccount;
  intent: object & { action: string };
  digest: string;
  status: 'pending' | 'authorized';
  expiresAt: string;
};

/** What people start on the stock page and sign for in their wallet. */
export class StockOperations {
  private readonly operations = new Map<string, Operation>();
  private readonly resets = new Map<string, StockAccount>();

  constructor(
    private readonly conditions: Conditions,
    private readonly challenges: OwnerChallenges,
  ) {}

  /** For the page: gives the id that the wallet is asked with. */
  start(account: StockAccount, action: string): string {
    const requestId = randomBytes(32).toString('hex');
    const { externalUid, address } = account;
    const [{ chainId, assetId, tokenContract }] = STOCK_NETWORKS;
    const walletAddress = address.toLowerCase();
    // Only "withdraw" carries terms, with fixed amounts; for other actions the spread of `false`
    // adds nothing.
    const intent = {
      requestNo: randomBytes(12).toString('hex'),
      externalUid,
      walletAddress,
      action,
      ...(action === 'withdraw' && {
        withdrawal: {
          chainId,
          asset: assetId,
          tokenContract,
          amount: '25',
          fee: '1',
          toAddress: walletAddress,
        },
      }),
    };
    // Taken over the exact JSON text, so the order of the fields counts. The intent is stored
    // beside its digest and must not change afterwards, or the two would no longer match.
    const digest = sha256Hex(JSON.stringify(intent));
    const expiresAt = new Date(this.conditions.now() + LIFETIME).toISOString();
    this.operations.set(requestId, { account, intent, digest, status: 'pending', expiresAt });
    return requestId;
  }

  startReset(account: StockAccount): string {
    const id = randomBytes(12).toString('hex');
    this.resets.set(id, account);
    return id;
  }

  challenge(session: Session, account: StockAccount, { requestId = '' }: Texts) {
    const { intent, digest, status, expiresAt } = this.require(account, requestId);
    const operation = `pelvastra-${intent.action}`;
    // Puts both the id and the digest into the signed text, so a signature holds for this one
    // request and this one content. The action "withdraw" makes the operation
    // `pelvastra-withdraw`.
    const target = `pelvastra:${requestId}:${digest}`;
    return {
      ...this.challenges.issue(session, account, operation, target),
      authorization: { requestId, status, expiresAt, digest, intent },
    };
  }

  async complete(account: StockAccount, { requestId = '', challengeId, signature }: Texts) {
    // Comes before `close`, so an unknown id is refused without touching the challenge.
    const operation = this.require(account, requestId);
    await this.challenges.close(account, challengeId, signature);
    // Reached only if `close` did not throw; otherwise the operation stays pending.
    operation.status = 'authorized';
    return { requestId, status: operation.status };
  }

  challengeReset(session: Session, account: StockAccount, { memberChallengeId = '' }: Texts) {
    this.requireReset(account, memberChallengeId);
    // The target names the reset and the user by their digests, joined by a colon, rather than in
    // plain text.
    const digests = [memberChallengeId, account.externalUid].map(sha256Hex);
    const operation = 'pelvastra-partner-trade-password-reset';
    return this.challenges.issue(session, account, operation, `pelvastra:${digests.join(':')}`);
  }

  async completeReset(account: StockAccount, request: Texts) {
    this.requireReset(account, request.memberChallengeId ?? '');
    await this.challenges.close(account, request.challengeId, request.signature);
    return { status: 'confirmed' };
  }

  private require(account: StockAccount, requestId: string): Operation {
    const operation = this.operations.get(requestId);
    // An unknown id and another account's id get the same 404, so the answer does not tell them
    // apart.
    if (operation?.account !== account) throw unknown();
    return operation;
  }

  private requireReset(account: StockAccount, id: string): void {
    if (this.resets.get(id) !== account) throw unknown();
  }
}

function unknown(): ApiRefusal {
  return new ApiRefusal(404, ApiCode.missing, 'No such operation');
}
