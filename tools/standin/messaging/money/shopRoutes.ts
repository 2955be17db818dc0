import {
  getSocialWalletNetworkPolicy,
  SOCIAL_WALLET_ASSETS,
} from '@/im/model/money/socialWalletPolicy';
import type { StandinRequest } from '../../http';
import { invalidRequest } from '../../wallet-core/envelope';
import { choiceIn, type Fields, fieldsOf, flagIn, noteIn, queryOf, textIn } from '../fields';
import type { People, Person } from '../people/People';
import type { Routes } from '../routes/route';
import type { InvitationCodes } from './InvitationCodes';
import type { MoneyProofs } from './MoneyProofs';
import { refuseMoney } from './refuseMoney';
import type { Shop, Topup } from './Shop';
import { assetOf } from './SocialWallets';

const PAGE = 20;
const MOST_OWNERS = 50;
const TOP_UP = 'social-shop-topup';

/** What people buy and wear, and how others see it. */
export function createShopRoutes(shop: Shop, proofs: MoneyProofs, people: People): Routes {
  /** What a top-up's buyer signs. */
  const signedFor = (topup: Topup) => {
    const { tokenAddress, packetDecimals } = SOCIAL_WALLET_ASSETS[topup.asset];
    const { policyVersion, registryHash } = getSocialWalletNetworkPolicy();
    return {
      ...topup,
      assetToken: tokenAddress,
      assetScale: packetDecimals,
      tokenUnits: shop.priceOf(topup),
      policyVersion,
      registryHash,
    };
  };

  return {
    'GET /shop/config': () => shop.describe(),
    'GET /shop/points': (person) => shop.accountOf(person).describe(),
    'GET /shop/inventory': (person) => shop.describeThingsOf(person),
    'POST /shop/purchases': (person, request) => {
      const fields = fieldsOf(request);
      const [productId, version] = [textIn(fields, 'productId'), textIn(fields, 'version')];
      return shop.buy(person, productId, version, textIn(fields, 'requestId', 80));
    },
    'PUT /shop/equipment': (person, request) => {
      const productId = textIn(fieldsOf(request), 'productId');
      if (!shop.owns(person, productId)) refuseMoney('SHOP_INVALID', 400);
      shop.wear(person, productId);
      return {};
    },
    'GET /shop/orders/*': (person, request, requestId = '') => {
      const operation = choiceIn(queryOf(request), 'operation', ['purchase', 'topup']);
      const order = shop.accountOf(person).findOrder(requestId);
      return order?.operation === operation ? order : refuseUnknown();
    },
    'POST /shop/topups/challenge': (person, request) => {
      const fields = fieldsOf(request);
      const signer = proofs.signerOf(person, request, fields);
      return proofs.challenge(person, signer, TOP_UP, signedFor(topupIn(fields)));
    },
    'POST /shop/topups': async (person, request) => {
      const fields = fieldsOf(request);
      const topup = topupIn(fields);
      const known = shop.accountOf(person).findOrder(topup.requestId);
      if (known) return known;
      const signer = proofs.signerOf(person, request, fields);
      await proofs.check(person, signer, fields, TOP_UP, signedFor(topup));
      return shop.topUp(person, topup);
    },
    'GET /shop/activities': (person, request) => {
      const start = Number(noteIn(queryOf(request), 'cursor'));
      const { entries } = shop.accountOf(person);
      const hasMore = start + PAGE < entries.length;
      const items = entries.slice(start, start + PAGE);
      return { items, hasMore, nextCursor: hasMore ? String(start + PAGE) : '' };
    },
    'GET /shop/appearance': (_person, request) => ({
      items: ownersIn(request).flatMap((userId) => {
        const owner = people.list().find((each) => isNamed(each, userId));
        const assets = owner ? shop.appearanceOf(owner) : {};
        return Object.keys(assets).length > 0 ? [{ userId, assets }] : [];
      }),
    }),
  };
}

/** The public codes that are for sale. */
export function createInvitationRoutes(codes: InvitationCodes): Routes {
  return {
    'GET /shop/invitation/state': (person) => codes.describe(person),
    'POST /shop/invitation/candidates': (person, request) => {
      const fields = fieldsOf(request);
      const query = textIn(fields, 'query', 6);
      if (!/^\d{2,6}$/.test(query)) throw invalidRequest('No such ending');
      return codes.search(person, query, flagIn(fields, 'refresh'));
    },
    'POST /shop/invitation/lock': (person, request) =>
      codes.lock(person, textIn(fieldsOf(request), 'code')),
    'POST /shop/invitation/purchase': (person, request) => {
      const fields = fieldsOf(request);
      if (fields.acknowledgedOldCodeInvalidation !== true) {
        refuseMoney('SHOP_INVITATION_ACK_REQUIRED', 400);
      }
      return codes.buy(person, textIn(fields, 'token', 2047), textIn(fields, 'requestId', 80));
    },
    'GET /shop/invitation/orders/*': (person, _request, requestId = '') =>
      codes.find(person, requestId) ?? refuseUnknown(),
  };
}

function topupIn(fields: Fields): Topup {
  return {
    requestId: textIn(fields, 'requestId', 80),
    asset: assetOf(fields.asset),
    points: textIn(fields, 'points', 31),
    ratioVersion: textIn(fields, 'ratioVersion', 80),
  };
}

function ownersIn(request: StandinRequest): string[] {
  const owners = textIn(queryOf(request), 'owners', 4096).split(',');
  if (owners.length > MOST_OWNERS) throw invalidRequest('Too many owners');
  return owners;
}

/** Chats know people by another id than their accounts do. */
function isNamed({ userId, socialUid }: Person, id: string): boolean {
  return id === userId || id === socialUid;
}

function refuseUnknown(): never {
  return refuseMoney('SHOP_NOT_FOUND', 404);
}
