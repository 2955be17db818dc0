/*
 * Receives the tree that React builds and plays the screen for it. Nodes are made or cloned,
 * gathered in a set, and `completeRoot` makes that set the content of a root. A timer then records
 * which views are mounted, notes what a screen reader would say, and sends the new ones their
 * events through the handler that React has registered.
 */
import { createPropertyCheck } from './checkProperties';
import { frameOf } from './frames';
import { LiveRegions } from './LiveRegions';
import type { AppRun } from './NativeSide';
import type { Callback } from './Realm';
import { SCREEN } from './screen';
import { speakView } from './spokenText';
import type { View } from './View';

const FRAME = { x: 0, y: 0, width: SCREEN.width, height: SCREEN.height };

/** What React builds on the phone; it tells each view its place. */
export class ViewTree {
  private readonly roots = new Map<number, View[]>();
  private readonly mounted = new Map<number, View>();
  private readonly liveRegions = new LiveRegions();
  /**
   * Until React registers its handler, events go nowhere.
   */
  private sendEvent: Callback = () => undefined;

  private readonly checkProperties;

  constructor(private readonly run: AppRun) {
    this.checkProperties = createPropertyCheck(run);
  }

  /** The functions by which React builds the tree. */
  readonly functions: Readonly<Record<string, unknown>> = {
    createNode: (tag: number, kind: string, _root: number, props: object, instance: unknown) => {
      this.checkProperties(kind, instance);
      // The props are copied because `setNativeProps` later writes into them.
      return this.hold({ tag, kind, props: { ...props }, instance, children: [] });
    },
    cloneNodeWithNewChildren: (view: View, children: View[] = []) =>
      this.hold({ ...view, children: this.viewsOf(children) }),
    // Props that the update doesn't name keep their values: `{a: 1, b: 2}` with `{b: 3}` becomes
    // `{a: 1, b: 3}`. Tag and instance stay too, so events still reach the same component.
    cloneNodeWithNewProps: (view: View, props: object) =>
      this.hold({ ...view, props: { ...view.props, ...props } }),
    cloneNodeWithNewChildrenAndProps: (view: View, props: object, children: View[] = []) =>
      this.hold({
        ...view,
        props: { ...view.props, ...props },
        children: this.viewsOf(children),
      }),
    appendChild: (parent: View, child: View) => {
      parent.children.push(child);
      return parent;
    },
    // Made in the app's world, so that `give` passes the array itself and doesn't copy it as it
    // would one of Node's.
    createChildSet: () => this.run.realm.make('Array'),
    appendChildToSet: (set: unknown[], child: View) => {
      set.push(child);
    },
    completeRoot: (root: number, children: unknown[]) => {
      this.roots.set(root, this.viewsOf(children));
      // Put off to a timer, so the events reach React after this call has returned, and not at all
      // once the run's timers are stopped.
      this.run.timers.start(() => this.tellPlaces());
    },
    registerEventHandler: (handler: Callback) => {
      this.sendEvent = handler;
    },
    // The others scroll or draw.
    dispatchCommand: (view: View, command: string) => {
      if (command === 'focus') this.dispatch(view, 'topFocus');
      if (command === 'blur') this.dispatch(view, 'topBlur');
    },
    setNativeProps: (view: View, props: object) => {
      Object.assign(view.props, props);
    },
    // The app leads the reader to a view.
    sendAccessibilityEvent: (view: View, event: string) => {
      // The app may hold an older clone; the tag leads to the one that is on the screen now.
      const current = this.mounted.get(view.tag);
      if (event === 'focus' && current) this.run.device.spoken.push(speakView(current));
    },
    setIsJSResponder: () => undefined,
    findShadowNodeByTag_DEPRECATED: (tag: number) => this.mounted.get(tag) ?? null,
    unstable_getCurrentEventPriority: () => 16,
    unstable_DefaultEventPriority: 16,
    unstable_DiscreteEventPriority: 1,
    unstable_ContinuousEventPriority: 4,
    unstable_IdleEventPriority: 536870912,
  };

  /** The views of the top level, as they are now. */
  get top(): View[] {
    return Array.from(this.roots.values()).flat();
  }

  dispatch(view: View, event: string, payload: object = {}): void {
    this.sendEvent(view.instance, event, { target: view.tag, ...payload });
  }

  /** For React a view is an object without any field. */
  private hold(view: View): View {
    // Each clone needs this anew: the realm finds a handle by the view object, not by its tag.
    this.run.realm.bind(this.run.realm.make('Object'), view);
    return view;
  }

  private viewsOf(handles: readonly unknown[]): View[] {
    // `take` turns handles into their views and leaves alone what already is a view, so both kinds
    // of list work.
    return Array.from(handles, (handle) => this.run.realm.take(handle) as View);
  }

  /** After views have appeared, a phone tells their places and the insets of the screen. */
  private tellPlaces(): void {
    // Must be read before the map is cleared. Clones keep their tags, so with 1 and 2 mounted
    // before and 1, 2 and 3 now, only 3 is told its place.
    const before = new Set(this.mounted.keys());
    this.mounted.clear();
    const visit = (view: View) => {
      this.mounted.set(view.tag, view);
      view.children.forEach(visit);
    };
    this.top.forEach(visit);
    // Called once per round, also when no view is new, since `follow` compares with the texts of
    // its last call.
    this.run.device.spoken.push(...this.liveRegions.follow(this.top));
    for (const view of [...this.mounted.values()].filter(({ tag }) => !before.has(tag))) {
      if (view.kind === 'RNCSafeAreaProvider') {
        this.dispatch(view, 'topInsetsChange', { insets: SCREEN.insets, frame: FRAME });
      }
      if (view.props.onLayout)
        this.dispatch(view, 'topLayout', {
          layout: frameOf(view, this.run.device.heights),
        });
    }
  }
}
