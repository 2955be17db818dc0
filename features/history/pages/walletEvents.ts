import {
  type EventLog,
  readApprovalLog,
  readTransferLog,
  type TokenTransfer,
} from '@/wallet/evm/tokenEvents';

export interface ReceiptLog extends EventLog {
  logIndex: number | null;
}

export interface LoggedTransfer extends TokenTransfer {
  logIndex: number;
}

/** The ERC-20 transfers from or to the wallet, whose address is in lower case. */
export function readWalletTransfers(logs: readonly ReceiptLog[], wallet: string): LoggedTransfer[] {
  return logs.flatMap((log, position) => {
    const transfer = readTransferLog(log);
    const isOwn = transfer?.from === wallet || transfer?.to === wallet;
    if (!transfer || transfer.amount === 0n || !isOwn) return [];
    return [{ ...transfer, logIndex: log.logIndex ?? position }];
  });
}

/** The first allowance that the wallet gave. */
export function readWalletApproval(logs: readonly ReceiptLog[], wallet: string) {
  return logs.map(readApprovalLog).find((approval) => approval?.holder === wallet);
}
