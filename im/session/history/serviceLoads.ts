import { captureError } from '@/api/log/captureError';
import { nativeImErrorMessage } from '@/im/model/errorMessage';
import type { NativeImMessageMap } from '@/im/model/messageBudget';
import { resetImConnectionStatus } from '@/im/transport/connectionStatus';
import { isImReady } from '@/im/transport/engine';
import { isImConnectionError } from '@/im/transport/runtimeErrors';
import { clock } from '@/platform/clock/clock';
import { t } from '@/ui/i18n/t';
import { nativeImMessageNow } from '../messageClock';
import type { NativeImLoadOptions } from '../nativeImOperations';
import type { NativeImWriter } from '../nativeImWriter';
import { type HistoryLoad, mayMarkRead } from './historyLoad';
import { nativeImWindowStart } from './historyWindow';
import { isSameLoad, planLoad } from './loadPlan';
import { runHistoryPage } from './pageRun';
import type { ReadMarks } from './readMarks';
import type { PageRunPorts, PageStart } from './serverPage';

interface ServiceLoadPorts extends PageRunPorts {
  readonly writer: NativeImWriter;
  readonly marks: ReadMarks;
  readonly getHistoryRevision: () => number;
  /** The conversation loads by itself once there is a connection again. */
  readonly loadLater: (key: string) => void;
}

export interface ServiceLoads {
  readonly load: (load: HistoryLoad) => Promise<void>;
  /** To be called for each connection before it brings anything. */
  readonly onConnected: () => void;
}

/** One run that reads a page, which others may join. */
interface Flight {
  readonly key: string;
  readonly options: NativeImLoadOptions;
  /** Never fails. */
  readonly done: Promise<void>;
}

/** Loads conversations from the service, one page at a time each, and only what isn't there yet. */
export function createServiceLoads(ports: ServiceLoadPorts): ServiceLoads {
  const { writer, marks, view, windows, legacy, getHistoryRevision, loadLater } = ports;
  const flights = new Map<string, Flight>();
  /** What was there by then may have a gap behind it. */
  let atConnect: NativeImMessageMap | undefined;

  const messagesOf = (key: string) => view.messagesOf(key) ?? [];

  function showLoading(key: string, isLoading: boolean): void {
    writer.write(({ loadingConversationKeys: held }) => {
      if (held.has(key) === isLoading) return {};
      const others = [...held].filter((other) => other !== key);
      return { loadingConversationKeys: new Set(isLoading ? [...others, key] : others) };
    });
  }

  function startOf({ key, connectionRevision }: HistoryLoad, before: number): PageStart {
    const messages = messagesOf(key);
    const window = windows.get(key);
    const isFollowed = !atConnect || window?.connectionRevision === connectionRevision;
    const joined = isFollowed ? messages : (atConnect?.get(key) ?? []);
    return { messages, joined, window, before };
  }

  /** Whoever reads far up keeps the messages there; then those in between must follow the latest ones. */
  async function closeGap(load: HistoryLoad): Promise<void> {
    const earlier = { ...load, options: { ...load.options, earlier: true } };
    for (;;) {
      const { cursor = 0, hasMore = false } = windows.get(load.key) ?? {};
      const hasGap = hasMore && nativeImWindowStart(messagesOf(load.key)) < cursor;
      if (!hasGap || load.options.prefetch || !load.isCurrent()) return;
      await runHistoryPage(earlier, startOf(load, cursor), ports);
      if (windows.get(load.key)?.cursor === cursor) return;
    }
  }

  async function read(load: HistoryLoad, before: number): Promise<void> {
    const { key, options, isCurrent } = load;
    try {
      let result = await runHistoryPage(load, startOf(load, before), ports);
      // Whoever looks at the group would take the first changes for all of them.
      while (result === 'changes' && windows.get(key)?.deltaPending && mayMarkRead(options)) {
        result = await runHistoryPage(load, startOf(load, 0), ports);
      }
      if (result === 'page') await closeGap(load);
      if (options.earlier || !isCurrent() || !mayMarkRead(options)) return;
      await (result === 'page' ? marks.readAtOpen(load) : marks.findMentions(load));
    } catch (error) {
      if (isCurrent()) fail(load, error);
    }
  }

  function fail({ kind, targetId, key, options, owner }: HistoryLoad, error: unknown): void {
    if (options.prefetch) {
      captureError(error, { operation: 'native_im_history_prefetch', kind, targetId });
    } else if (isImConnectionError(error) || !isImReady(owner.userId)) {
      if (!options.markRead) loadLater(key);
      resetImConnectionStatus();
      writer.write({ connection: 'reconnecting' });
      void writer.getState().refresh();
    } else {
      captureError(error, { operation: 'native_im_history', kind, targetId });
      const text = nativeImErrorMessage(error, t('social.messageHistoryLoadFailed'));
      writer.write({ error: text });
    }
  }

  function fly(flightKey: string, load: HistoryLoad, before: number): Promise<void> {
    const { key, options } = load;
    if (!options.background || messagesOf(key).length === 0) showLoading(key, true);
    if (!options.prefetch) writer.write({ error: null });
    const done = read(load, before).finally(() => {
      if (flights.get(flightKey)?.done === done) flights.delete(flightKey);
      const isLoading = [...flights.values()].some((flight) => flight.key === key);
      if (!isLoading) showLoading(key, false);
    });
    flights.set(flightKey, { key, options, done });
    return done;
  }

  /** Of the latest messages nothing is new; the user may not have read them yet. */
  async function finishFresh(load: HistoryLoad): Promise<void> {
    const { kind, targetId, key, options } = load;
    if (!mayMarkRead(options)) return;
    if (kind === 'group') return marks.findMentions(load);
    const readAt = nativeImMessageNow(messagesOf(key));
    await marks.markConversationRead(kind, targetId, readAt, () => mayMarkRead(options));
  }

  async function load(asked: HistoryLoad): Promise<void> {
    const { kind, targetId, key, options, owner, connectionRevision } = asked;
    const scope = [owner.generation, owner.userId, getHistoryRevision()].join(':');
    windows.enter(scope);
    const flightKey = [scope, connectionRevision, key].join(':');
    const running = flights.get(flightKey);
    // One that nobody wants any more may hang, and brings nothing.
    if (running && running.options.isCurrent?.() !== false) {
      await running.done;
      const isServed = isSameLoad(running.options, options);
      return isServed || !asked.isCurrent() ? undefined : load(asked);
    }
    const plan = planLoad(options, {
      messages: messagesOf(key),
      window: windows.get(key),
      connectionRevision,
      hasLegacyCursor: legacy.hasCursor(key),
      now: clock.now(),
    });
    switch (plan.step) {
      case 'fresh':
        return finishFresh(asked);
      case 'legacy':
        return legacy.read(kind, targetId, { earlier: true });
      case 'headFirst':
        return load({ ...asked, options: { ...options, earlier: false } });
      case 'beginning':
        return windows.tellHasMore(key, false);
      case 'read':
        return fly(flightKey, asked, plan.before);
    }
  }

  return {
    load,
    onConnected: () => {
      atConnect = writer.getState().messages;
    },
  };
}
