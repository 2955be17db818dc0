/*
 * Builds all parts of the money service around one set of wallets and returns them together with
 * their routes. Deposits, packets and the shop work on that same set, so money credited by one can
 * be spent through another at once. The proofs and rights are made once and handed to the groups
 * of routes that need them. In the end every route is wrapped in a check of the path, so that
 * requests outside the money version get a refusal before any handler runs.
 */
import type { EvmChains } from '../../chain/EvmChains';
import type { Conditions } from '../../conditions';
import type { StandinRequest } from '../../http';
import type { Sessions } from '../../wallet-core/sessions';
import type { WalletRegistry } from '../../wallet-core/wallets';
import type { Chats } from '../chats/Chats';
import type { Messenger } from '../chats/Messenger';
import type { People } from '../people/People';
import type { Routes } from '../routes/route';
import type { SecurityCenter } from '../security/SecurityCenter';
import type { Talk } from '../topics/Talk';
import { Deposits } from './Deposits';
import { InvitationCodes } from './InvitationCodes';
import { MoneyProofs } from './MoneyProofs';
import { MoneyRights } from './MoneyRights';
import { PacketChats } from './PacketChats';
import { createPacketRoutes } from './packetRoutes';
import { RedPackets } from './RedPackets';
import { refuseMoney } from './refuseMoney';
import { Shop } from './Shop';
import { SocialWallets } from './SocialWallets';
import { createInvitationRoutes, createShopRoutes } from './shopRoutes';
import { createWalletRoutes } from './walletRoutes';

type MoneyWorld = {
  conditions: Conditions;
  sessions: Sessions;
  registry: WalletRegistry;
  chains: EvmChains;
  people: People;
  chats: Chats;
  messenger: Messenger;
  security: SecurityCenter;
  talkOf: (id: string) => Talk | undefined;
};

/** The shipped app asks another version of the service, which knows no money. */
export const hasMoney = ({ path }: StandinRequest) => path.startsWith('/wallet-app/v1/');

/** People's wallets at the service, the packets they give each other, and the shop. */
export function createMoney(world: MoneyWorld) {
  const { conditions, sessions, registry, chains, people, chats, messenger, security } = world;
  /** What is open to phones. */
  const offers = {
    wallet: true,
    redPackets: true,
    shop: true,
    paidInvitation: true,
    shopAppearance: true,
  };
  // Has to come first, as deposits, packets, the shop and the proofs all receive it.
  const wallets = new SocialWallets(conditions);
  const deposits = new Deposits(conditions, chains, wallets);
  const packetChats = new PacketChats(chats, messenger, world.talkOf);
  const packets = new RedPackets(conditions, wallets, packetChats);
  const shop = new Shop(conditions, wallets);
  const codes = new InvitationCodes(conditions, people, shop);
  const proofs = new MoneyProofs(conditions, sessions, registry, wallets);
  const rights = new MoneyRights(security, sessions);
  // The groups are merged by their keys; if two of them had the same method and path, the later
  // one would win without a word.
  const routes: Routes = {
    ...createWalletRoutes({ wallets, deposits, packets, proofs, rights }),
    ...createPacketRoutes(packets, proofs, rights),
    ...createShopRoutes(shop, proofs, people),
    ...createInvitationRoutes(codes),
  };
  // Wrapping the merged routes in one place means that a new route is covered without doing
  // anything itself. The tuple type is spelled out because the pair would otherwise be inferred as
  // an array of mixed values.
  const guarded = Object.entries(routes).map(([name, route]): [string, Routes[string]] => [
    name,
    (person, request, ...parts) =>
      hasMoney(request)
        ? route(person, request, ...parts)
        : refuseMoney('SOCIAL_WALLET_UNKNOWN', 404),
  ]);
  return { offers, wallets, deposits, packets, shop, codes, routes: Object.fromEntries(guarded) };
}
