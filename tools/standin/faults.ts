import { isRecord, type StandinReply, type StandinRequest } from './http';

export type Fault = {
  /** A path, where "*" stands for any text. */
  path: string;
  method?: string;
  /** A text in the request's body, such as a chain node's "eth_sendRawTransaction". */
  asking?: string;
  /** The answer in place of the real one; 0 breaks the connection; without it the real one comes. */
  status?: number;
  body?: unknown;
  /** Of the answer, such as "Retry-After". */
  headers?: Record<string, string>;
  /** The server acts before its answer is replaced, by a broken connection if there is no status. */
  loseAnswer?: boolean;
  /** Milliseconds before anything happens. */
  delay?: number;
  /** How many requests it hits; all of them when absent. */
  times?: number;
};

/** Troubles that a test asks for. */
export class Faults {
  private faults: Fault[] = [];

  add(fault: Fault): void {
    this.faults.push({ ...fault });
  }

  clear(): void {
    this.faults = [];
  }

  /** Gives the real answer or what a fault puts in its place. */
  async meet(request: StandinRequest, act: () => Promise<StandinReply>): Promise<StandinReply> {
    const fault = this.take(request);
    if (!fault) return act();
    const { delay, loseAnswer, body, headers } = fault;
    if (delay) await new Promise((resolve) => setTimeout(resolve, delay));
    const status = fault.status ?? (loseAnswer ? 0 : undefined);
    if (status === undefined) return act();
    if (loseAnswer) await act();
    return { status, body, headers };
  }

  private take(request: StandinRequest): Fault | undefined {
    const fault = this.faults.find((item) => hits(item, request));
    if (fault?.times !== undefined) {
      fault.times -= 1;
      if (fault.times <= 0) this.faults = this.faults.filter((item) => item !== fault);
    }
    return fault;
  }
}

export function parseFault(value: unknown): Fault | null {
  if (!isRecord(value) || typeof value.path !== 'string') return null;
  const { status, delay, times, method, asking, loseAnswer, headers = {} } = value;
  const isFault =
    [status, delay, times].every((item) => item === undefined || typeof item === 'number') &&
    [method, asking].every((item) => item === undefined || typeof item === 'string') &&
    (loseAnswer === undefined || typeof loseAnswer === 'boolean') &&
    isRecord(headers) &&
    Object.values(headers).every((text) => typeof text === 'string');
  return isFault ? (value as Fault) : null;
}

function hits({ path, method, asking }: Fault, request: StandinRequest): boolean {
  const parts = path.split('*').map((part) => part.replace(/[.+?^${}()|[\]\\]/g, '\\$&'));
  return (
    new RegExp(`^${parts.join('.*')}$`).test(request.path) &&
    (method === undefined || method === request.method) &&
    (asking === undefined || request.body.includes(asking))
  );
}
