import { randomUUID } from 'node:crypto';
import { setTimeout as wait } from 'node:timers/promises';
import initSqlJs from 'sql.js';
import type { AndroidBuild } from '../../../tools/phone/buildAndroid';
import { Device } from '../../../tools/phone/Device';
import { readText } from '../../../tools/phone/findViews';
import { openKeyValues } from '../../../tools/phone/modules/keyValue';
import type { Launch } from '../../../tools/phone/NativeSide';
import { Report } from '../../../tools/phone/Report';
import { SourcePlaces } from '../../../tools/phone/SourcePlaces';
import { type RunningApp, startApp } from '../../../tools/phone/startApp';
import { type Standin, startStandin } from '../../../tools/standin/startStandin';
import { STANDIN_PLACEHOLDER } from '../../../tools/web/buildWeb';
import type { TimedScreen } from '../../support/screen';
import { PhoneScreen } from './PhoneScreen';

/** What one `*.phone.ts` module exports. */
export type PhoneJourney = {
  name: string;
  /** Also what the production deployment refuses. */
  deployment?: 'open';
  /** Fails by throwing. */
  steps(phone: Phone): Promise<void>;
};

/** A fresh phone with the app on it, and a stand-in of its own. */
export class Phone {
  readonly page: TimedScreen = new PhoneScreen(this, () =>
    this.app.isCovered() ? [] : this.app.views.top,
  );
  private running: RunningApp | null = null;
  private inputs = 0;
  private readonly expected: string[] = [];

  private constructor(
    private readonly build: AndroidBuild,
    /** What it was asked, and the troubles it shall make: `faults` also loses answers. */
    readonly standin: Standin,
    /** Its owner's finger, permissions and clipboard. */
    readonly device: Device,
    private readonly report: Report,
  ) {}

  static async create(build: AndroidBuild): Promise<Phone> {
    const standin = await startStandin(0);
    const device = new Device(new URL(standin.origin), 'en-US', await initSqlJs());
    const code = build.code.replaceAll(STANDIN_PLACEHOLDER, standin.origin);
    const report = new Report(new SourcePlaces(code, build.readSourceMap));
    const phone = new Phone({ ...build, code }, standin, device, report);
    // The app speaks Chinese until its user has chosen.
    phone.prefer('kembry_language_preference_v1', 'en');
    return phone;
  }

  get app(): RunningApp {
    if (!this.running) throw new Error('The app isn’t running');
    return this.running;
  }

  /** What has gone wrong in the app so far; any of it fails the journey, unless it's expected. */
  get faults(): readonly string[] {
    return this.report.listFaults();
  }

  /** Ends the app, if it runs, and starts it anew; at a path other than the first by a link. */
  open = async (path = '/'): Promise<void> => {
    this.start({ link: path === '/' ? null : linkTo(path), tapped: null });
  };

  /** Sets a stored preference, as if its user had chosen it earlier. */
  prefer(name: string, value: string): void {
    openKeyValues(this.device, 'zanthorel').set(name, value);
  }

  /** Ends the app at once, as the system does. */
  end(): void {
    this.running?.end();
    this.running = null;
  }

  /** Another app comes to the front. */
  leave(): void {
    this.app.setStatus('background');
  }

  comeBack(): void {
    this.app.setStatus('active');
  }

  pressBack(): void {
    this.app.tell('hardwareBackPress');
  }

  /** Its owner taps a notification that carries this; it opens the app if that doesn't run. */
  tapNotification(data: object): void {
    const tapped = {
      actionIdentifier: 'expo.modules.notifications.actions.DEFAULT',
      notification: {
        date: this.device.now(),
        request: { identifier: randomUUID(), trigger: null, content: { data } },
      },
    };
    if (!this.running) {
      this.start({ link: null, tapped });
      return;
    }
    this.running.emit('ExpoNotificationsEmitter', 'onDidReceiveNotificationResponse', tapped);
    this.comeBack();
  }

  /** From light to dark, or back. */
  changeLook(): void {
    this.device.look = this.device.look === 'light' ? 'dark' : 'light';
    this.app.tell('appearanceChanged', { colorScheme: this.device.look });
  }

  /** A link leads to the running app. */
  followLink(path: string): void {
    this.app.tell('url', { url: linkTo(path) });
  }

  private start(launch: Launch): void {
    this.end();
    this.running = startApp(this.build, this.device, this.report, launch);
  }

  /** Throws what has gone wrong in the app, and where its user was. */
  checkFaults(place = ''): void {
    const [fault] = this.report.listFaults((message) =>
      this.expected.some((text) => message.includes(text)),
    );
    if (fault) throw new Error(`${place} ${fault}`.trim());
  }

  /** This exception belongs to the journey; the app must bear it. */
  expectFault(text: string): void {
    this.expected.push(text);
  }

  countInput(): number {
    this.inputs += 1;
    return this.inputs;
  }

  /** What a failed journey tells: also the texts on the screen and the app's last lines. */
  describe(error: unknown): string {
    const failure = error instanceof Error ? (error.stack ?? error.message) : String(error);
    const others = new Set(this.faults.filter((fault) => !failure.includes(fault)));
    const texts = this.running?.views.top.map(readText).join('\n').split('\n') ?? [];
    const screen = `On the screen: ${texts.join(' · ')}`;
    return [failure, ...others, screen, ...this.report.log.slice(-10)].join('\n');
  }

  noteFault(error: unknown): void {
    this.report.add(error);
  }

  async close(): Promise<void> {
    // What the last step set off may still fail.
    await wait(100);
    this.end();
    await this.standin.close();
    this.checkFaults();
  }
}

const linkTo = (path: string) => `zant-wallet:/${path}`;
