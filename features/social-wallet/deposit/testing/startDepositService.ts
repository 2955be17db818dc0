/*
 * Plays the deposit service in memory, so that tests can run the flow without a backend. Records
 * move from created through bindDeposit to submitted, and through settle to credited; every change
 * goes through write, which parses the record before keeping it. The service object, its records
 * and the switches for refusals and altered orders share the state of one startDepositService
 * call, so separate calls don't influence each other.
 */
import { encodeFunctionData, erc20Abi, type Hex, keccak256, parseTransaction } from 'viem';
import type { SocialWalletDepositRecord } from '@/im/model/money/depositRecord';
import { parseSocialWalletDepositRecord } from '@/im/model/money/parseDepositRecord';
import { SOCIAL_WALLET_ASSETS } from '@/im/model/money/socialWalletPolicy';
import { parseSocialWalletUnits } from '@/im/model/money/socialWalletUnits';
import { RedPacketApiError } from '@/im/requests/money/moneyRequest';
import { clock } from '@/platform/clock/clock';
import type { DepositService } from '../depositPorts';

export const CUSTODY = '0x70997970C51812dc3A010C7d01b50e0d17dc79C8';
export const DEPOSIT_LIFE_MS = 600_000;

/** The wallet's service: it orders transfers and takes each one's bytes before they are sent. */
export function startDepositService(payer: string) {
  const records = new Map<number, SocialWalletDepositRecord>();
  /** All signed bytes that it ever saw, taken or not. */
  const seen: Hex[] = [];
  let isRefusing = false;
  // Leaves orders as they are until orderAs replaces it.
  let changeOrder = (record: object): object => record;

  const read = (id: number) => {
    const record = records.get(id);
    if (!record) throw new RedPacketApiError('SOCIAL_WALLET_DEPOSIT_NOT_FOUND', 404);
    return record;
  };
  // Parsing comes before storing, so a malformed record, such as one spoilt by orderAs, throws and
  // leaves the map untouched.
  const write = (record: object) => {
    const parsed = parseSocialWalletDepositRecord(record);
    records.set(parsed.id, parsed);
    return parsed;
  };

  const service: DepositService = {
    getDepositConfig: async () => ({
      chainId: 56,
      network: 'BSC',
      depositsEnabled: true,
      withdrawalEnabled: false,
      custodyAddress: CUSTODY,
      usdcKind: 'Binance-Peg USDC',
      assets: [],
    }),
    createDeposit: async ({ requestId, asset, amount }) => {
      const { tokenAddress, chainDecimals, packetDecimals } = SOCIAL_WALLET_ASSETS[asset];
      const units = parseSocialWalletUnits(amount, asset) ?? 0n;
      const atomic = units * 10n ** BigInt(chainDecimals - packetDecimals);
      const args = [CUSTODY, atomic] as const;
      const transfer = { abi: erc20Abi, functionName: 'transfer', args } as const;
      const now = clock.now();
      const time = (at: number) => new Date(at).toISOString();
      // Ids count up from 1, which stays unique because records are replaced but never removed.
      const order = {
        id: records.size + 1,
        requestId,
        payer,
        asset,
        amount,
        amountAtomic: `${atomic}`,
        chainId: 56,
        tokenAddress,
        recipient: CUSTODY,
        reference: 'ab'.repeat(16),
        status: 'created',
        txHash: null,
        nonce: null,
        createdAt: time(now),
        expiresAt: time(now + DEPOSIT_LIFE_MS),
        updatedAt: time(now),
        receiptBlock: 0,
        receiptBlockHash: '',
        logIndex: 0,
        transaction: tokenAddress
          ? { chainId: 56, to: tokenAddress, value: '0', data: encodeFunctionData(transfer) }
          : { chainId: 56, to: CUSTODY, value: `${atomic}`, data: '0x' },
      };
      return write(changeOrder(order));
    },
    getDeposit: async (id) => read(id),
    listPendingDeposits: async () =>
      [...records.values()].filter(({ status }) => status === 'created' || status === 'submitted'),
    bindDeposit: async (id, rawTransaction) => {
      const record = read(id);
      // Noted before any check, so refused bytes show up in seen as well, and repeated ones show
      // up twice.
      seen.push(rawTransaction as Hex);
      const txHash = keccak256(rawTransaction as Hex);
      // Binding the same bytes again gives the stored record, even while refusing or after expiry.
      // A caller whose first answer got lost can therefore repeat the request.
      if (record.txHash === txHash) return record;
      // A record is expired at the very millisecond of expiresAt, in line with isDepositOpen,
      // which wants a later time.
      const isExpired = Date.parse(record.expiresAt) <= clock.now();
      if (isRefusing || isExpired || record.status !== 'created') {
        throw new RedPacketApiError('SOCIAL_WALLET_DEPOSIT_REFUSED', 409);
      }
      // The transaction encoding writes a zero nonce as an empty value, so the parser may leave it
      // out; the default restores 0.
      const { nonce = 0 } = parseTransaction(rawTransaction as Hex);
      return write({ ...record, status: 'submitted', txHash, nonce });
    },
  };

  return {
    service,
    seen,
    refuse: (refusing: boolean) => {
      isRefusing = refusing;
    },
    /** Orders something else than it was asked for. */
    orderAs: (change: typeof changeOrder) => {
      changeOrder = change;
    },
    /** Looks at the chain: what was mined is credited. */
    settle: async (isMined: (hash: Hex) => Promise<boolean>) => {
      for (const record of records.values()) {
        const { status, txHash } = record;
        // The chain is asked about submitted records only, so a second settle passes over what is
        // credited already.
        if (status !== 'submitted' || !(await isMined(txHash as Hex))) continue;
        write({ ...record, status: 'credited', receiptBlock: 1, receiptBlockHash: txHash });
      }
    },
  };
}
