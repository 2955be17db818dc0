import type { Database, SqlJsStatic } from 'sql.js';
import type { Height } from './frames';
import { Permissions } from './Permissions';

type ChosenFile = {
  name: string;
  type: string;
  content: Buffer;
  width?: number;
  height?: number;
  /** Of a film, in milliseconds. */
  duration?: number;
};

/** What outlives the app: its files, the phone's settings, and who holds it. */
export class Device {
  /** What its sensor makes of a finger; null when the phone knows none. */
  finger: 'owner' | 'stranger' | null = 'owner';
  readonly permissions = new Permissions();
  clipboard = '';
  /** The system's dialog over the app. */
  alert: { text: string; press(button: string): void } | null = null;
  look: 'light' | 'dark' = 'light';
  /** Its ringtone sounds, for a call. */
  isRinging = false;
  /** What its microphone and cameras record for a call, by id. */
  readonly captures = new Map<string, 'audio' | 'video'>();
  /** What its owner takes in the next picker; nothing when null. */
  chosen: ChosenFile | null = null;
  /** Those that stand in the system's list, by id. */
  readonly notifications = new Map<string, object>();
  /** Of the views that don't fill the screen: long lists draw more than their first row. */
  readonly heights: Height[] = [];
  /** What a screen reader would have said, without being asked for it. */
  readonly spoken: string[] = [];
  /** Other apps and pages of the settings that the app has opened. */
  readonly started: object[] = [];
  /** Whether its small store can't be opened, as after a full or damaged disk. */
  isKeyValueBroken = false;
  /** Whether its secure storage has no room for changes: they are forgotten when the app ends. */
  isSecureStoreFull = false;
  /** So many more writes to its databases, secure storage and preferences; the next one ends the app. */
  writesLeft = Number.POSITIVE_INFINITY;
  private clockAhead = 0;
  private readonly kept = new Map<string, unknown>();

  constructor(
    /** Where everything outside the phone is. */
    readonly standin: URL,
    readonly language: string,
    private readonly sql: SqlJsStatic,
  ) {}

  now(): number {
    return performance.timeOrigin + this.uptime();
  }

  /** Milliseconds by the clock that animations and measurements follow. */
  uptime(): number {
    return performance.now() + this.clockAhead;
  }

  /** Time never runs back. */
  moveClockTo(time: number): void {
    this.clockAhead += Math.max(0, time - this.now());
  }

  /** What one service has stored under this name. */
  keep<T>(name: string, create: () => T): T {
    if (!this.kept.has(name)) this.kept.set(name, create());
    return this.kept.get(name) as T;
  }

  openDatabase(path: string): Database {
    return this.keep(`database ${path}`, () => new this.sql.Database());
  }

  /** Puts another file in its place, while the app doesn't run. */
  replaceDatabase(path: string, content: Uint8Array): void {
    this.kept.set(`database ${path}`, new this.sql.Database(content));
  }

  /** Whether there was one. */
  removeDatabase(path: string): boolean {
    return this.kept.delete(`database ${path}`);
  }
}
