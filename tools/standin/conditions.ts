/** How swaps go. Shares are in hundredths of a per cent. */
export type SwapConditions = {
  /** How long a quote holds, in seconds. */
  quoteLife: number;
  /** What the provider pays, of the usual price. */
  price: number;
  /** What the router keeps back of a quoted payout; below the agreed minimum the swap reverts. */
  shortfall: number;
  /** Whom the calldata pays in place of the wallet; "" for nobody. */
  stranger: string;
  /** Whether the market of meme tokens is open. */
  memeMarket: boolean;
};

/** How EVM nodes treat their callers. */
export type NodeConditions = {
  /** Whether they show the transactions that wait for a block. */
  showPool: boolean;
  /** Whether they count these where they are asked for the next nonce. */
  countPool: boolean;
  /** Whether they know by its hash what waits for a block; another node may have taken it. */
  knowPool: boolean;
  /** Whether they run several calls in a row. */
  simulate: boolean;
  /** Whether they take a second transaction with the nonce of a waiting one. */
  takeReplacements: boolean;
};

/** The newest version of the app that can be installed. */
export type PackageConditions = {
  offer: 'none' | 'optional' | 'force';
  version: string;
  /** What the server says of the package's content. */
  digest: 'right' | 'wrong' | 'missing';
};

/** How the Ticket services treat people. Prices are texts; "" leaves one to the market. */
export type TicketConditions = {
  /** Whether people have a funds account. */
  account: boolean;
  /** How long the funds sessions of new logins last, in seconds. */
  sessionLife: number;
  session: 'open' | 'closed' | 'break' | 'suspended' | 'preopen';
  /** The last price, which then stands still. */
  price: string;
  lowerLimit: string;
  upperLimit: string;
  /**
   * What becomes of new and waiting orders: "usual" goes by the book, "wait" leaves limit orders
   * alone, "partial" fills the half of each.
   */
  orders: 'usual' | 'wait' | 'partial' | 'fill' | 'expire' | 'reject';
  /** So many orders of a batch can't be found. */
  lostOrders: number;
  /** Whether Tickets bought with points arrive at once or a day later. */
  exchanges: 'usual' | 'frozen';
  /** Whether packages can be asked for by "inactive", which older services don't know. */
  inactiveFilter: boolean;
  /** Whether the day's video is out. */
  video: boolean;
  /** The version of the agreement in force. */
  agreement: string;
  /** What a market stream does after its first words. */
  stream: 'live' | 'ends' | 'fails' | 'silent';
  /** Whether USDT may come in, and go out, and how much must go out at once. */
  deposits: boolean;
  withdrawals: boolean;
  withdrawMinimum: string;
  /** Whether Tickets and boxes are on sale, and how many units a buyer can still get. */
  saleOpen: boolean;
  unitsLeft: number;
  /** From when on the whole platform is closed for good, as an ISO time; "" for never. */
  closesAt: string;
};

/** How the card service treats people. */
export type CardConditions = {
  salesOpen: boolean;
  launchCardsLeft: number;
  /** Whether people may have a virtual card for nothing. */
  freeCard: 'ineligible' | 'eligible' | 'pending_review';
  /** Whether a reservation takes the word of a verified device. */
  proofRequired: boolean;
  /** An old service knows neither payment options nor groups nor designs. */
  oldService: boolean;
  /** Whether names and backgrounds may be chosen. */
  customDesign: boolean;
};

/** How the stock service treats people. */
export type StockConditions = {
  /** What a launch brings. */
  launch: 'page' | 'account_required' | 'partner_unavailable';
  deposits: boolean;
  /** What becomes of withdrawals. */
  payouts: 'pay' | 'wait' | 'fail';
  /** Of the stock pages; another one makes the app open them anew. */
  pageRevision: string;
};

/** What a test may change about the world around the phone, at any time. */
export class Conditions {
  /** Addresses that nobody asked about before hold test coins. */
  gifts = true;
  /** Since then chains take transactions, but make no blocks. */
  miningHeldSince: number | null = null;
  readonly swap: SwapConditions = {
    quoteLife: 30,
    price: 10_000,
    shortfall: 0,
    stranger: '',
    memeMarket: true,
  };
  readonly nodes: NodeConditions = {
    showPool: true,
    countPool: true,
    knowPool: true,
    simulate: true,
    takeReplacements: true,
  };
  readonly package: PackageConditions = { offer: 'none', version: '9.0.0', digest: 'right' };
  readonly ticket: TicketConditions = {
    account: true,
    sessionLife: 24 * 60 * 60,
    session: 'open',
    price: '',
    lowerLimit: '',
    upperLimit: '',
    orders: 'usual',
    lostOrders: 0,
    exchanges: 'usual',
    inactiveFilter: true,
    video: true,
    agreement: '2026.1',
    stream: 'live',
    deposits: true,
    withdrawals: true,
    withdrawMinimum: '10',
    saleOpen: true,
    unitsLeft: 10,
    closesAt: '',
  };
  readonly cards: CardConditions = {
    salesOpen: true,
    launchCardsLeft: 88,
    freeCard: 'ineligible',
    proofRequired: true,
    oldService: false,
    customDesign: true,
  };
  readonly stocks: StockConditions = {
    launch: 'page',
    deposits: true,
    payouts: 'pay',
    pageRevision: '1',
  };
  /** How often nodes had to forget the transactions that were mined until then. */
  timesForgotten = 0;
  private clockAhead = 0;

  holdMining(): void {
    this.miningHeldSince ??= Date.now();
  }

  releaseMining(): void {
    this.miningHeldSince = null;
  }

  /** As nodes do after some weeks. Counts and balances stay. */
  forgetMined(): void {
    this.timesForgotten += 1;
  }

  /** The time by which the services live; chains keep to the real one. */
  now(): number {
    return Date.now() + this.clockAhead;
  }

  /** The clock goes on from there. */
  setClock(time: number | string): void {
    this.clockAhead = new Date(time).getTime() - Date.now();
  }
}

/** For changes from outside the process; false when a name or a kind of value is unknown. */
export function changeConditions(conditions: object, changes: Record<string, unknown>): boolean {
  const known: Record<string, unknown> = { ...conditions };
  const isValid = Object.entries(changes).every(
    ([name, value]) => typeof value === typeof known[name],
  );
  if (isValid) Object.assign(conditions, changes);
  return isValid;
}
