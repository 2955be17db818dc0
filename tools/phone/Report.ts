import type { SourcePlaces } from './SourcePlaces';
import { type Asked, usesName } from './usesName';

const BUNDLE_FRAME = /^\s+at .*index\.android\.bundle:\d+:\d+\)?$/gm;

type Fault = { message: string; stack: string; told?: string };

/** What goes wrong in the app, told with its place in the app's own source. */
export class Report {
  private readonly added: Fault[] = [];
  /** What the app writes, the oldest first. */
  readonly log: string[] = [];

  constructor(private readonly places: SourcePlaces) {}

  /** Any of these fails a journey, unless its message is expected: finding the places takes seconds. */
  listFaults(isExpected: (message: string) => boolean = () => false): string[] {
    return this.added
      .filter(({ message }) => !isExpected(message))
      .map((fault) => {
        fault.told ??= this.describe(fault.message, fault.stack);
        return fault.told;
      });
  }

  /** Errors of the app's world are no instances of Node's. */
  add(error: unknown, title = ''): void {
    const { message, stack, componentStack } = Object(error) as Record<string, unknown>;
    this.added.push({
      message: `${title}${message ?? error}`,
      stack: `${stack ?? ''}\n${componentStack ?? ''}`,
    });
  }

  write(text: string): void {
    this.log.push(this.describe(text.replace(BUNDLE_FRAME, '').trim(), text));
  }

  /** Whether the code that made this error went on to use what it asked for. */
  isUse(asked: Asked, { stack = '' }: Error): boolean {
    return usesName(asked, ...this.places.readAround(stack));
  }

  private describe(text: string, stack: string): string {
    return [text, ...this.places.find(stack).map((place) => `    at ${place}`)].join('\n');
  }
}
