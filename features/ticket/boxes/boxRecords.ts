/** How a Ticket turned out when its box was opened. */
export type BoxTicketTier = 'T1' | 'T2' | 'T3';

export interface BoxTicket {
  id: string;
  status: 'sealed' | 'revealed' | 'consumed';
  /** False once somebody else has it. */
  owned: boolean;
  serialNo: number | null;
  /** Null while the box is sealed. */
  tier: BoxTicketTier | null;
  /** The share of each day: "0.0125" is 1.25 %. */
  dailyRate: string;
}

/** Three or five Tickets that are bought, given away and opened together. Times are texts as sent. */
export interface TicketBox {
  boxNo: string;
  /** The purchase that brought the box. */
  orderNo: string;
  channel: 'app' | 'dapp';
  status: 'sealed' | 'opened';
  createdAt: string;
  openedAt: string | null;
  tickets: BoxTicket[];
}

export interface TicketBoxLookup {
  box: TicketBox;
  canOpen: boolean;
}

/** "" stands for boxes of every status. */
export type TicketBoxFilter = '' | TicketBox['status'];

export interface TicketBoxPage {
  page: number;
  nextPage: number | null;
  total: number;
  items: TicketBox[];
}
