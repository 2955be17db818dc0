/*
 * Ties a money operation to a wallet signature. signerOf settles which wallet speaks for the
 * request, challenge issues a text whose target describes the operation in full, and check closes
 * the challenge and compares its target with one built afresh. Both targets must come from the
 * same signer, operation and details, or the check is refused.
 */
import { getSocialWalletNetworkPolicy } from '@/im/model/money/socialWalletPolicy';
import { OWNERSHIP_TITLES } from '@/wallet/signing/ownershipTexts';
import type { Conditions } from '../../conditions';
import type { StandinRequest } from '../../http';
import type { Session } from '../../wallet-core/deviceProof';
import { OwnerChallenges } from '../../wallet-core/OwnerChallenges';
import type { Sessions } from '../../wallet-core/sessions';
import type { WalletRegistry } from '../../wallet-core/wallets';
import { type Fields, textIn, wholeIn } from '../fields';
import type { Person } from '../people/People';
import { socialAccountIdOf } from '../security/SecurityCenter';
import { ENVIRONMENT } from '../security/securityRecords';
import { refuseMoney } from './refuseMoney';
import type { SocialWallets } from './SocialWallets';

/** Where all deposits go. */
export const CUSTODY_ADDRESS = '0x7a1b2c3d4e5f60718293a4b5c6d7e8f901234567';

/** What is signed for, by the operation's name in the text; and its own name there. */
const DOMAINS = {
  'social-wallet-open': 'wallet-open',
  'red-packet-send': 'red-packet-send',
  'social-shop-topup': 'shop-topup',
} as const;
export type MoneyOperation = keyof typeof DOMAINS;

type Signer = { session: Session; address: string; addressId: number };

/** Money moves only when the wallet that may spend it has signed for this very thing. */
export class MoneyProofs {
  private readonly challenges: OwnerChallenges;

  constructor(
    conditions: Conditions,
    private readonly sessions: Sessions,
    private readonly registry: WalletRegistry,
    private readonly wallets: SocialWallets,
  ) {
    this.challenges = new OwnerChallenges(conditions, OWNERSHIP_TITLES.social);
  }

  /** The wallet that a request names. It must be the one that may spend, unless it is to become that. */
  signerOf(
    person: Person,
    request: StandinRequest,
    fields: Fields,
    operation?: MoneyOperation,
  ): Signer {
    const session = this.sessions.identify(request);
    const addressId = wholeIn(fields, 'walletAddressId', 1, Number.MAX_SAFE_INTEGER);
    const wallet = this.registry.getAddress(session.accountId, String(addressId));
    const address = wallet.address.toLowerCase();
    // Somebody without a spending wallet has no spender, so anything but opening is refused, and
    // so is a call that names no operation.
    const { spender } = this.wallets.of(person);
    const maySign = operation === 'social-wallet-open' || spender?.address === address;
    if (wallet.namespace !== 'evm' || !maySign)
      refuseMoney('SOCIAL_WALLET_WRONG_SPEND_WALLET', 403);
    return { session, address, addressId };
  }

  challenge(person: Person, signer: Signer, operation: MoneyOperation, what: object) {
    const { session, address, addressId } = signer;
    const target = targetOf(person, signer, operation, what);
    const named = { address, addressId: String(addressId) };
    const text = this.challenges.issue(session, named, operation, target);
    return { ...text, walletAddressId: addressId, address };
  }

  /** Fails unless this very thing was signed for. A challenge serves once. */
  async check(
    person: Person,
    signer: Signer,
    fields: Fields,
    operation: MoneyOperation,
    what: object,
  ): Promise<void> {
    const [challengeId, signature] = [textIn(fields, 'challengeId'), textIn(fields, 'signature')];
    // Closing yields the target that was signed for, which may still belong to another operation
    // or other details; hence the comparison after it.
    const signed = await this.challenges.close(signer, challengeId, signature);
    if (signed !== targetOf(person, signer, operation, what)) {
      refuseMoney('SOCIAL_WALLET_CHALLENGE_MISMATCH', 403);
    }
  }
}

/**
 * Whole strings are compared, so the details must be passed with the same keys in the same order:
 * {a, b} and {b, a} give different texts. Amounts have to be strings or numbers, as JSON.stringify
 * throws on a bigint. Session and device are part of the text, so a challenge from one session
 * does not fit a request from another.
 */
function targetOf(
  person: Person,
  { session, address, addressId }: Signer,
  operation: MoneyOperation,
  what: object,
): string {
  // The details are spread last, so a key of theirs that also stands above would replace the value
  // there.
  return JSON.stringify({
    domain: `zanthorel.social.${DOMAINS[operation]}`,
    version: 1,
    environment: ENVIRONMENT,
    custodyAddress: CUSTODY_ADDRESS,
    chainId: getSocialWalletNetworkPolicy().chainId,
    socialUserId: person.socialUid,
    socialAccountId: socialAccountIdOf(person),
    accountId: session.accountId,
    deviceId: session.deviceId,
    sessionId: session.sessionId,
    walletAddressId: addressId,
    [operation === 'social-wallet-open' ? 'address' : 'walletAddress']: address,
    ...what,
  });
}
