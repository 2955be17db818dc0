import { SOCIAL_WALLET_ASSETS } from '@/im/model/money/socialWalletPolicy';
import { fieldsOf, textIn } from '../fields';
import type { Person } from '../people/People';
import type { Routes } from '../routes/route';
import type { Deposits } from './Deposits';
import { CUSTODY_ADDRESS, type MoneyProofs } from './MoneyProofs';
import type { MoneyRights } from './MoneyRights';
import { moneyPage } from './moneyPage';
import type { RedPackets } from './RedPackets';
import { ASSETS } from './SocialWallet';
import { assetOf, type SocialWallets } from './SocialWallets';

type WalletParts = {
  wallets: SocialWallets;
  deposits: Deposits;
  packets: RedPackets;
  proofs: MoneyProofs;
  rights: MoneyRights;
};

const OPEN = 'social-wallet-open';

/** An asset as the service knows it. */
export const assetTerms = (asset: (typeof ASSETS)[number]) => {
  const { unit, packetDecimals: scale, chainDecimals, tokenAddress } = SOCIAL_WALLET_ASSETS[asset];
  return { chainId: 56, unit, scale, chainDecimals, tokenAddress };
};

/** What the service keeps for people, and how it gets there. */
export function createWalletRoutes(parts: WalletParts): Routes {
  const { wallets, deposits, packets, proofs, rights } = parts;
  const advance = async () => {
    packets.expire();
    await deposits.advance();
  };
  const depositOf = async (person: Person, id: string) => {
    await advance();
    return deposits.get(person, id);
  };

  return {
    'GET /wallet': async (person) => {
      await advance();
      return wallets.of(person).describe();
    },
    'POST /wallet/challenge': (person, request) => {
      rights.require(person, request, 'open');
      const signer = proofs.signerOf(person, request, fieldsOf(request), OPEN);
      return proofs.challenge(person, signer, OPEN, {});
    },
    'POST /wallet/open': async (person, request) => {
      rights.require(person, request, 'open');
      const fields = fieldsOf(request);
      const signer = proofs.signerOf(person, request, fields, OPEN);
      await proofs.check(person, signer, fields, OPEN, {});
      const { address, addressId } = signer;
      wallets.of(person).spender = { address, addressId };
      return { opened: true };
    },
    'GET /wallet/activities': async (person, request) => {
      await advance();
      return moneyPage('activities', wallets.of(person).list(), request);
    },
    'GET /wallet/deposits/config': () => ({
      chainId: 56,
      network: 'BSC',
      depositsEnabled: deposits.isOpen,
      withdrawalEnabled: false,
      custodyAddress: CUSTODY_ADDRESS,
      usdcKind: 'Binance-Peg USDC',
      assets: ASSETS.map((symbol) => ({ symbol, ...assetTerms(symbol) })),
    }),
    'GET /wallet/deposits/pending': async (person) => {
      await advance();
      const pending = deposits
        .listOf(person)
        .filter(({ status }) => status === 'created' || status === 'submitted');
      return { list: pending.map((deposit) => deposits.describe(deposit)) };
    },
    'GET /wallet/deposits/*': async (person, _request, id = '') =>
      deposits.describe(await depositOf(person, id)),
    'POST /wallet/deposits': (person, request) => {
      rights.require(person, request, 'deposit_create');
      const fields = fieldsOf(request);
      const { address: payer } = proofs.signerOf(person, request, fields);
      const [requestId, amount] = [textIn(fields, 'requestId', 96), textIn(fields, 'amount', 80)];
      const asked = { requestId, payer, asset: assetOf(fields.asset), amount };
      return deposits.describe(deposits.create(person, asked));
    },
    'POST /wallet/deposits/*/bind': async (person, request, id = '') => {
      const rawTransaction = textIn(fieldsOf(request), 'rawTransaction', 8192);
      return deposits.describe(await deposits.bind(await depositOf(person, id), rawTransaction));
    },
  };
}
