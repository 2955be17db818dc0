import type { HistoryProviderPage, NativeQnTx, TokenQnTx } from '../sources/types';
import { hashOfDigit, STRANGER, TOKEN_A, WALLET } from './txFixtures';

/** For tests: the wallet's payments of one coin unit each, one for each digit of a hash. */
export const coinPage = (digits: string, page = 1, hasMore = false) =>
  historyPage<NativeQnTx>(
    [...digits].map((digit) => ({
      ...describeTx(digit),
      blockTimestamp: timeOf(digit),
      transactionIndex: 0,
      value: '1',
      status: 'success',
    })),
    page,
    hasMore,
  );

/** For tests: the same for token A. */
export const tokenPage = (digits: string, page = 1, hasMore = false) => ({
  ...historyPage<TokenQnTx>(
    [...digits].map((digit) => ({
      ...describeTx(digit),
      timestamp: timeOf(digit),
      logIndex: 1,
      sentTokenContractAddress: TOKEN_A,
      sentAmount: '1',
    })),
    page,
    hasMore,
  ),
  fallbackContract: TOKEN_A,
});

function describeTx(digit: string) {
  return {
    transactionHash: hashOfDigit(digit),
    blockNumber: '1',
    fromAddress: WALLET,
    toAddress: STRANGER,
  };
}

/** The greater the digit, the later. */
function timeOf(digit: string): string {
  return new Date(Date.UTC(2026, 0, 1 + Number.parseInt(digit, 16))).toISOString();
}

function historyPage<Item>(items: Item[], page: number, hasMore: boolean) {
  const found: HistoryProviderPage<Item> = {
    items,
    page,
    totalPages: hasMore ? page + 1 : page,
    totalItems: items.length,
  };
  return found;
}
