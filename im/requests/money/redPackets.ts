/*
 * Offers the red packet and wallet calls of one user as a set of typed methods. Each sends its
 * request through the same scope and hands the reply to a parser or checks it on the spot, so
 * callers don't see raw data. Challenges are fetched before the proofs that open a wallet or send
 * a packet. The paged lists share one check of the page number and one of the reply's frame.
 */
import { isRecord } from '@/api/isRecord';
import type { SocialWalletDepositRecord } from '@/im/model/money/depositRecord';
import { parseSocialWalletDepositRecord } from '@/im/model/money/parseDepositRecord';
import {
  parseRedPacketChallenge,
  type RedPacketChallenge,
} from '@/im/model/money/redPacketChallenge';
import type {
  RedPacketConfig,
  RedPacketDetail,
  RedPacketDraftInput,
  RedPacketHistoryView,
  RedPacketPage,
  RedPacketSendingProof,
  SocialWalletActivityPage,
  SocialWalletDepositConfig,
  SocialWalletOpeningProof,
  SocialWalletState,
} from '@/im/model/money/redPacketRecords';
import {
  parseSocialWalletChallenge,
  type SocialWalletChallenge,
} from '@/im/model/money/socialWalletChallenge';
import type { SocialWalletAsset } from '@/im/model/money/socialWalletPolicy';
import { areDistinct } from './moneyFields';
import { type MoneyScope, requestMoney } from './moneyRequest';
import { packetInvalid, parseRedPacketConfig, parseRedPacketDetail } from './parseRedPacket';
import {
  parseDepositConfig,
  parseSocialWalletActivity,
  parseSocialWalletState,
  walletInvalid,
} from './parseSocialWallet';

/**
 * Posted as it stands by `createDeposit`; nothing here checks its values first.
 */
interface SocialWalletDepositOrder {
  readonly walletAddressId: number;
  readonly requestId: string;
  readonly asset: SocialWalletAsset;
  readonly amount: string;
}

export interface RedPacketApi {
  getConfig(): Promise<RedPacketConfig>;
  getWallet(): Promise<SocialWalletState>;
  openChallenge(walletAddressId: number): Promise<SocialWalletChallenge>;
  /**
   * Resolves with nothing; a wallet that wasn't opened shows as a rejection.
   */
  openWallet(proof: SocialWalletOpeningProof): Promise<void>;
  sendChallenge(
    request: RedPacketDraftInput & { readonly walletAddressId: number },
  ): Promise<RedPacketChallenge>;
  /** The newest first; pages count from 1. */
  listActivities(page?: number): Promise<SocialWalletActivityPage>;
  getDepositConfig(): Promise<SocialWalletDepositConfig>;
  createDeposit(order: SocialWalletDepositOrder): Promise<SocialWalletDepositRecord>;
  getDeposit(id: number): Promise<SocialWalletDepositRecord>;
  listPendingDeposits(): Promise<SocialWalletDepositRecord[]>;
  /** Names the transaction that pays, before it is sent. */
  bindDeposit(id: number, rawTransaction: string): Promise<SocialWalletDepositRecord>;
  getDetail(packetId: string): Promise<RedPacketDetail>;
  /** What a request has led to; status 404 where it never arrived. */
  getRequest(requestId: string): Promise<RedPacketDetail>;
  createPacket(proof: RedPacketSendingProof): Promise<RedPacketDetail>;
  /**
   * The password is passed on as given, also when there is none; judging it is left to the
   * service.
   */
  claimPacket(packetId: string, password?: string): Promise<RedPacketDetail>;
  cancelPacket(packetId: string): Promise<RedPacketDetail>;
  listPackets(view: RedPacketHistoryView, page?: number): Promise<RedPacketPage>;
}

const WALLET = 'wallet';
const PACKETS = 'red-packets';
const DEPOSITS = `${WALLET}/deposits`;
/**
 * The greatest page that may be asked for; `pageQuery` enforces it before anything is sent.
 */
const LAST_PAGE = 100_000;
/**
 * The most items accepted in one reply. It isn't sent along: the query names the page alone.
 */
const PAGE_SIZE = 20;

/** Red packets, and the wallet that pays them. */
export function redPacketApi(scope: MoneyScope): RedPacketApi {
  const get = (path: string) => requestMoney(scope, path);
  const post = (path: string, json: unknown) => requestMoney(scope, path, { method: 'POST', json });
  // Encoding keeps an id with a slash or a question mark within its own path segment, so "a/b"
  // becomes "a%2Fb".
  const packetPath = (id: string) => `${PACKETS}/${encodeURIComponent(id)}`;

  return {
    getConfig: async () => parseRedPacketConfig(await get(`${PACKETS}/config`)),
    getWallet: async () => parseSocialWalletState(await get(WALLET)),
    openChallenge: async (walletAddressId) =>
      parseSocialWalletChallenge(await post(`${WALLET}/challenge`, { walletAddressId })),
    openWallet: async (proof) => {
      const reply = await post(`${WALLET}/open`, proof);
      if (!isRecord(reply)) throw packetInvalid();
      // Only a literal true counts as opened; a missing flag or a 1 is refused.
      if (reply.opened !== true) throw walletInvalid();
    },
    sendChallenge: async (request) =>
      parseRedPacketChallenge(await post(`${PACKETS}/challenge`, request)),
    listActivities: async (page) => {
      // The query is built before the request, so a bad page number rejects the promise and sends
      // nothing.
      const reply = await get(`${WALLET}/activities?${pageQuery(page)}`);
      const { items, hasMore } = readPage(reply, 'activities', walletInvalid);
      const activities = items.map(parseSocialWalletActivity);
      // One repeated id spoils the whole page. Ids are compared after parsing, so 5 and "5" count
      // as the same. Repeats across different pages aren't noticed here.
      if (!areDistinct(activities.map(({ id }) => id))) throw walletInvalid();
      return { activities, hasMore };
    },
    getDepositConfig: async () => parseDepositConfig(await get(`${DEPOSITS}/config`)),
    createDeposit: async (order) => parseSocialWalletDepositRecord(await post(DEPOSITS, order)),
    getDeposit: async (id) => parseSocialWalletDepositRecord(await get(`${DEPOSITS}/${id}`)),
    // Comes whole: it has no pages, and the limit of `readPage` doesn't apply to it.
    listPendingDeposits: async () => {
      const reply = await get(`${DEPOSITS}/pending`);
      if (!isRecord(reply)) throw packetInvalid();
      if (!Array.isArray(reply.list)) throw walletInvalid();
      return reply.list.map(parseSocialWalletDepositRecord);
    },
    bindDeposit: async (id, rawTransaction) =>
      parseSocialWalletDepositRecord(await post(`${DEPOSITS}/${id}/bind`, { rawTransaction })),
    getDetail: async (id) => parseRedPacketDetail(await get(packetPath(id))),
    // Looks a packet up by the id of the request that made it, not by the packet's own, and reads
    // the answer with the same parser as `getDetail`.
    getRequest: async (requestId) =>
      parseRedPacketDetail(await get(`${PACKETS}/requests/${encodeURIComponent(requestId)}`)),
    createPacket: async (proof) => parseRedPacketDetail(await post(PACKETS, proof)),
    claimPacket: async (id, password) =>
      parseRedPacketDetail(await post(`${packetPath(id)}/claim`, { password })),
    cancelPacket: async (id) => parseRedPacketDetail(await post(`${packetPath(id)}/cancel`, {})),
    // The same steps as `listActivities`, with the packet error for a missing list and for
    // repeated ids.
    listPackets: async (view, page) => {
      const reply = await get(`${PACKETS}?view=${view}&${pageQuery(page)}`);
      const { items, hasMore } = readPage(reply, 'packets', packetInvalid);
      const packets = items.map(parseRedPacketDetail);
      if (!areDistinct(packets.map(({ id }) => id))) throw packetInvalid();
      return { packets, hasMore };
    },
  };
}

function pageQuery(page = 1): string {
  // Both 1 and 100000 pass; 0, 1.5 and 100001 throw. Leaving the page out asks for the first.
  if (!Number.isSafeInteger(page) || page < 1 || page > LAST_PAGE) {
    throw new Error('SOCIAL_WALLET_INVALID_HISTORY_PAGE');
  }
  return `page=${page}`;
}

/**
 * Checks the frame of a page and leaves its items to the caller, which is why they go out as
 * unknown. `invalid` is the error for a field that holds no list.
 */
function readPage(reply: unknown, field: string, invalid: () => Error) {
  if (!isRecord(reply)) throw packetInvalid();
  const { [field]: items, hasMore } = reply;
  if (!Array.isArray(items)) throw invalid();
  // A list of 20 items passes and one of 21 doesn't; an empty list is fine.
  if (typeof hasMore !== 'boolean' || items.length > PAGE_SIZE) throw walletInvalid();
  return { items: items as unknown[], hasMore };
}
