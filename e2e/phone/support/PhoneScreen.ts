import { setTimeout as wait } from 'node:timers/promises';
import { findViews, type Query, readText } from '../../../tools/phone/findViews';
import type { RunningApp } from '../../../tools/phone/startApp';
import type { View } from '../../../tools/phone/View';
import type { Found, Role, Screen } from '../../support/screen';

const PATIENCE = 20_000;

type Text = string | RegExp;
type Pick = (views: View[]) => View[];

/** The phone, as far as finding and touching needs it. */
type Driven = {
  app: RunningApp;
  checkFaults(): void;
  /** Numbers what is typed, as the phone does. */
  countInput(): number;
};

/** Finds views of the phone by the words that journeys use in the browser. */
export class PhoneScreen implements Screen {
  constructor(
    protected readonly phone: Driven,
    protected readonly find: () => View[],
  ) {}

  readonly clock = { runFor: (milliseconds: number) => this.phone.app.pass(milliseconds) };

  getByTestId(testId: Text): Found {
    return this.search({ testId, isExact: true });
  }
  getByLabel(label: Text, { exact }: { exact?: boolean } = {}): Found {
    return this.search({ label, isExact: exact });
  }
  getByText(text: Text, { exact }: { exact?: boolean } = {}): Found {
    return this.search({ text, isExact: exact });
  }
  getByRole(role: Role, { name, exact }: { name?: Text; exact?: boolean } = {}): Found {
    return this.search({ role, name, isExact: exact });
  }

  private search(query: Query): Found {
    const title = Object.values(query).filter((value) => typeof value !== 'boolean');
    return new FoundViews(this.phone, () => findViews(this.find(), query), title.join(' '));
  }
}

class FoundViews extends PhoneScreen implements Found {
  constructor(
    phone: Driven,
    find: () => View[],
    private readonly title: string,
  ) {
    super(phone, find);
  }

  first = () => this.pick((views) => views.slice(0, 1));
  last = () => this.pick((views) => views.slice(-1));
  nth = (index: number) => this.pick((views) => views.slice(index, index + 1));

  async all(): Promise<Found[]> {
    return this.find().map((_, index) => this.nth(index));
  }

  async click(): Promise<void> {
    const view = await this.findOne(({ props }) => !isDisabled(props));
    const { views } = this.phone.app;
    if (view.kind === 'AndroidSwitch') {
      views.dispatch(view, 'topChange', { value: !view.props.on });
      return;
    }
    const touch = { identifier: 0, target: view.tag, ...PLACE, timestamp: performance.now() };
    const touches = [touch];
    views.dispatch(view, 'topTouchStart', {
      touches,
      changedTouches: touches,
      targetTouches: touches,
    });
    await wait(20);
    views.dispatch(view, 'topTouchEnd', {
      touches: [],
      changedTouches: touches,
      targetTouches: [],
    });
    await wait(20);
  }

  async fill(text: string): Promise<void> {
    const view = await this.findOne(({ kind }) => kind.includes('TextInput'));
    const { views } = this.phone.app;
    views.dispatch(view, 'topFocus');
    views.dispatch(view, 'topChange', { text, eventCount: this.phone.countInput() });
    await wait(20);
  }

  async innerText(): Promise<string> {
    return readText(await this.findOne());
  }

  async allInnerTexts(): Promise<string[]> {
    return this.find().map(readText);
  }

  async waitFor({ state = 'visible' }: { state?: 'visible' | 'detached' } = {}): Promise<void> {
    await this.until((views) => views.length > 0 === (state === 'visible'), `be ${state}`);
  }

  private async findOne(isFit: (view: View) => boolean = () => true): Promise<View> {
    const [view, another] = await this.until((views) => views.some(isFit), 'be there');
    if (!view || another) throw new Error(`"${this.title}" fits several views`);
    return view;
  }

  private async until(isTrue: (views: View[]) => boolean, wish: string): Promise<View[]> {
    const end = performance.now() + PATIENCE;
    for (;;) {
      this.phone.checkFaults();
      const views = this.find();
      if (isTrue(views)) return views;
      if (performance.now() > end) throw new Error(`"${this.title}" should ${wish}`);
      await wait(50);
    }
  }

  private pick(choose: Pick): Found {
    return new FoundViews(this.phone, () => choose(this.find()), this.title);
  }
}

const PLACE = { pageX: 5, pageY: 5, locationX: 5, locationY: 5, force: 1 };

function isDisabled(props: View['props']): boolean {
  const state = Object(props.accessibilityState) as { disabled?: boolean };
  return state.disabled === true;
}
