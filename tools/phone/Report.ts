import type { SourcePlaces } from './SourcePlaces';
import { type Asked, usesName } from './usesName';

const BUNDLE_FRAME = /^\s+at .*index\.android\.bundle:\d+:\d+\)?$/gm;

/** What goes wrong in the app, told with its place in the app's own source. */
export class Report {
  /** Any of these fails a journey. */
  readonly faults: string[] = [];
  /** What the app writes, the oldest first. */
  readonly log: string[] = [];

  constructor(private readonly places: SourcePlaces) {}

  /** Errors of the app's world are no instances of Node's. */
  add(error: unknown, title = ''): void {
    const { message, stack, componentStack } = Object(error) as Record<string, unknown>;
    const text = `${title}${message ?? error}`;
    this.faults.push(this.describe(text, `${stack ?? ''}\n${componentStack ?? ''}`));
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
