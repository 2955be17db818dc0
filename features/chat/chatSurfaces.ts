import type { NavigationProp, ParamListBase, RouteProp } from 'expo-router/react-navigation';
import type { EdgeInsets } from 'react-native-safe-area-context';
import type { ImConversationKind } from '@/im/model/conversationKey';

/** What a chat is opened with. */
export interface NativeImChatProps {
  readonly kind: ImConversationKind;
  readonly targetId: string;
  readonly topicId?: string;
  /** Where the chat opens, with the time at which that message was sent, in milliseconds. */
  readonly messageId?: string;
  readonly messageSentTime?: string;
  /** Somebody to be mentioned in the first message. */
  readonly mentionUserId?: string;
  readonly mentionName?: string;
  readonly openChannels?: boolean;
}

interface ChatRoute {
  readonly route: RouteProp<ParamListBase>;
  readonly navigation: NavigationProp<ParamListBase>;
}

/** What a route lends to its chat. */
interface ChatBinding {
  readonly routeKey: string;
  readonly context: ChatRoute;
  readonly insets: EdgeInsets;
  /** The route is the one in front. */
  readonly selected: boolean;
}

/** One chat that is mounted, seen or not. */
export interface NativeImChatSurface {
  readonly key: string;
  readonly props: NativeImChatProps;
  /** Both stay when the route has gone: the chat outlives it. */
  readonly context: ChatRoute;
  readonly insets: EdgeInsets;
  readonly binding?: Pick<ChatBinding, 'routeKey' | 'selected'>;
  /** Another one is another chat screen. */
  readonly revision: number;
  readonly ready: boolean;
  /** It took too long to get ready. */
  readonly expired: boolean;
}

type Surfaces = readonly NativeImChatSurface[];

const MAX_SURFACES = 2;
const READY_MS = 3000;

export type NativeImChatSurfaceStore = ReturnType<typeof createNativeImChatSurfaceStore>;

/** The same chat, opened at one of its messages, is another surface. */
export function nativeImChatSurfaceKey(props: NativeImChatProps): string {
  const { kind, targetId, topicId, messageId, messageSentTime, mentionUserId, mentionName } = props;
  const place = [topicId, messageId, messageSentTime, mentionUserId, mentionName];
  return JSON.stringify([kind, targetId, ...place, props.openChannels === true]);
}

/** The chats that stay mounted for one messaging user, the one opened last on top. */
export function createNativeImChatSurfaceStore(scope: string) {
  const listeners = new Set<() => void>();
  const deadlines = new Map<string, Deadline>();
  let surfaces: Surfaces = [];
  let latestRevision = 0;
  let isForeground = true;

  const find = (key: string) => surfaces.find((surface) => surface.key === key);

  function publish(next: Surfaces): void {
    surfaces = next;
    followDeadlines();
    for (const listener of [...listeners]) listener();
  }

  const replace = (next: NativeImChatSurface) =>
    publish(surfaces.map((surface) => (surface.key === next.key ? next : surface)));

  /** Puts it in front of the others, of which the oldest goes. */
  function bringToFront(next: NativeImChatSurface): void {
    const others = surfaces.filter(({ key }) => key !== next.key).map(deselect);
    publish([...others, next].slice(-MAX_SURFACES));
  }

  const place = (next: NativeImChatSurface) =>
    next.binding?.selected ? bringToFront(next) : replace(next);

  /** Time runs only for a chat that the user is waiting for. */
  function followDeadlines(): void {
    const awaited = isForeground ? surfaces.filter(isAwaited) : [];
    for (const [key, { revision, timer }] of deadlines) {
      if (awaited.some((surface) => surface.key === key && surface.revision === revision)) continue;
      clearTimeout(timer);
      deadlines.delete(key);
    }
    for (const { key, revision } of awaited) {
      if (deadlines.has(key)) continue;
      const timer = setTimeout(() => {
        const surface = find(key);
        if (surface) replace({ ...surface, expired: true });
      }, READY_MS);
      deadlines.set(key, { revision, timer });
    }
  }

  return {
    scope,
    getSnapshot: () => surfaces,
    subscribe: (listener: () => void) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },

    /** Also renews what the route lends. A chat that nobody has opened yet waits until its route is in front. */
    attach: (props: NativeImChatProps, binding: ChatBinding): void => {
      const key = nativeImChatSurfaceKey(props);
      const held = find(key);
      const { routeKey, selected, context, insets } = binding;
      if (!held && !selected) return;
      place({
        key,
        props,
        context,
        insets,
        binding: { routeKey, selected },
        revision: held?.revision ?? ++latestRevision,
        ready: held?.ready ?? false,
        expired: false,
      });
    },

    /** The chat stays mounted; a route that another one has followed changes nothing. */
    detach: (key: string, routeKey: string): void => {
      const surface = find(key);
      if (surface?.binding?.routeKey === routeKey) replace({ ...surface, binding: undefined });
    },

    select: (key: string, routeKey: string, selected: boolean): void => {
      const surface = find(key);
      const isBound = surface?.binding?.routeKey === routeKey;
      if (!isBound || surface.binding?.selected === selected) return;
      place({ ...surface, binding: { routeKey, selected } });
    },

    foreground: (isInFront: boolean): void => {
      isForeground = isInFront;
      followDeadlines();
    },

    /** Reports of a screen that has been replaced count for nothing. */
    ready: (key: string, revision: number): void => {
      const surface = find(key);
      if (surface?.revision !== revision || surface.ready) return;
      replace({ ...surface, ready: true, expired: false });
    },

    retry: (key: string): void => {
      const surface = find(key);
      if (!surface?.binding?.selected) return;
      replace({ ...surface, revision: ++latestRevision, ready: false, expired: false });
    },

    dispose: (): void => {
      listeners.clear();
      publish([]);
    },
  };
}

interface Deadline {
  readonly revision: number;
  readonly timer: ReturnType<typeof setTimeout>;
}

function isAwaited({ binding, ready, expired }: NativeImChatSurface): boolean {
  return binding?.selected === true && !ready && !expired;
}

/** While a chat gets ready, the one before stays to be seen behind it. */
export function findChatBackdrop(surfaces: Surfaces): NativeImChatSurface | undefined {
  const pending = surfaces.find(({ binding, ready }) => binding?.selected && !ready);
  return pending && surfaces.findLast((other) => other !== pending && other.ready && other.binding);
}

function deselect(surface: NativeImChatSurface): NativeImChatSurface {
  const { binding } = surface;
  return binding?.selected ? { ...surface, binding: { ...binding, selected: false } } : surface;
}
