import { isRecord, type StandinReply, type StandinRequest } from './http';

export type Fault = {
  /** A path, where "*" stands for any text. */
  path: string;
  /** The answer in place of the real one; 0 breaks the connection; without it the real one comes. */
  status?: number;
  body?: unknown;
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

  /** The answer that a fault puts in place of the real one, if any. */
  async meet(request: StandinRequest): Promise<StandinReply | null> {
    const fault = this.take(request.path);
    if (!fault) return null;
    if (fault.delay) await new Promise((resolve) => setTimeout(resolve, fault.delay));
    return fault.status === undefined ? null : { status: fault.status, body: fault.body };
  }

  private take(path: string): Fault | undefined {
    const fault = this.faults.find((item) => matches(item.path, path));
    if (fault?.times !== undefined) {
      fault.times -= 1;
      if (fault.times <= 0) this.faults = this.faults.filter((item) => item !== fault);
    }
    return fault;
  }
}

export function parseFault(value: unknown): Fault | null {
  if (!isRecord(value) || typeof value.path !== 'string') return null;
  const { path, status, body, delay, times } = value;
  const numbers = [status, delay, times];
  if (numbers.some((item) => item !== undefined && typeof item !== 'number')) return null;
  return { path, body, ...(value as Pick<Fault, 'status' | 'delay' | 'times'>) };
}

function matches(pattern: string, path: string): boolean {
  const parts = pattern.split('*').map((part) => part.replace(/[.+?^${}()|[\]\\]/g, '\\$&'));
  return new RegExp(`^${parts.join('.*')}$`).test(path);
}
