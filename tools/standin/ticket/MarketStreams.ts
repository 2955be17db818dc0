import type { Conditions } from '../conditions';
import type { TicketMarket } from './TicketMarket';

const LOOK_MS = 250;
/** Also without a change, so that nobody takes the line for dead. */
const LONGEST_PAUSE = 5000;

/** Tells of the market as it moves: at once, then at each change. */
export class MarketStreams {
  open = 0;

  constructor(
    private readonly conditions: Conditions,
    private readonly market: TicketMarket,
    /** Brings the orders up to date. */
    private readonly advance: () => void,
  ) {}

  /** Gives pieces of the reply, empty ones while there is nothing to say. */
  async *read(interval: string): AsyncGenerator<string> {
    this.open += 1;
    try {
      let told = { revision: -1, time: 0 };
      while (true) {
        this.advance();
        const revision = this.market.readRevision();
        const { stream } = this.conditions.ticket;
        const isDue = revision !== told.revision || Date.now() - told.time >= LONGEST_PAUSE;
        if (isDue && (stream !== 'silent' || told.time === 0)) {
          told = { revision, time: Date.now() };
          yield toEvent('snapshot', {
            revision: String(revision),
            candles: this.market.candles(interval, 60),
            market: this.market.snapshot(),
          });
        } else yield '';
        if (stream === 'fails') yield toEvent('error', {});
        if (stream === 'fails' || stream === 'ends') return;
        await new Promise((resolve) => setTimeout(resolve, LOOK_MS));
      }
    } finally {
      this.open -= 1;
    }
  }
}

function toEvent(name: string, data: unknown): string {
  return `event: ${name}\ndata: ${JSON.stringify(data)}\n\n`;
}
