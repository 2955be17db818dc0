import type { Address } from 'viem';

/** A box that its owner gives away. The request id lets the service do it once. */
export interface BoxTransferIntent {
  boxNo: string;
  requestId: string;
  recipientAddress: Address;
  ticketCount: number;
}

export const BOX_TRANSFER_OBSTACLES = ['opened', 'self', 'recipient_unregistered'] as const;

/** What the service says of a transfer before it is asked for. */
export interface BoxTransferPreview {
  boxNo: string;
  recipientAddress: Address;
  ticketCount: number;
  /** Why the box can't go there; null when it can. */
  obstacle: (typeof BOX_TRANSFER_OBSTACLES)[number] | null;
}

/** A transfer that has taken place. */
export interface BoxTransferReceipt extends BoxTransferIntent {
  ptsAmount: string;
  transferredAt: string;
}

export interface BoxTransferRecord extends BoxTransferReceipt {
  id: string;
  direction: 'sent' | 'received';
}

export interface BoxTransferPage {
  page: number;
  nextPage: number | null;
  items: BoxTransferRecord[];
}
