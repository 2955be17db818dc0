import { captureError } from '@/api/log/captureError';
import { nativeImErrorMessage } from '@/im/model/errorMessage';
import { NATIVE_IM_HISTORY_PAGE_SIZE } from '@/im/model/messageBudget';
import { resetImConnectionStatus } from '@/im/transport/connectionStatus';
import { isImReady } from '@/im/transport/engine';
import { isImConnectionError } from '@/im/transport/runtimeErrors';
import { clock } from '@/platform/clock/clock';
import { t } from '@/ui/i18n/t';
import { nativeImMessageNow } from '../messageClock';
import type { NativeImLoadOptions } from '../nativeImOperations';
import type { NativeImWriter } from '../nativeImWriter';
import { type HistoryLoad, mayMarkRead } from './historyLoad';
import { countShownMessages, nativeImWindowStart } from './historyWindow';
import { createJoinedMessages } from './joinedMessages';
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

/** Where much may be missing. */
const LARGE_PAGE_SIZE = 100;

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
  const joined = createJoinedMessages(writer, windows);

  const messagesOf = (key: string) => view.messagesOf(key) ?? [];

  function showLoading(key: string, isLoading: boolean): void {
    writer.write(({ loadingConversationKeys: held }) => {
      if (held.has(key) === isLoading) return {};
      const others = [...held].filter((other) => other !== key);
      return { loadingConversationKeys: new Set(isLoading ? [...others, key] : others) };
    });
  }

  function startOf(
    { key, options }: HistoryLoad,
    before: number,
    pageSize = options.recoverHead ? LARGE_PAGE_SIZE : NATIVE_IM_HISTORY_PAGE_SIZE,
  ): PageStart {
    const messages = messagesOf(key);
    return { messages, joined: joined.of(key), window: windows.get(key), before, pageSize };
  }

  /**
   * Where an open chat's next page begins, if it lacks one. Whoever reads far up keeps the messages there, and
   * those in between must follow the latest ones; and what shows nothing must not hide what lies before it.
   */
  function missingBefore({ key, options, isCurrent }: HistoryLoad): number | undefined {
    const { cursor = 0, hasMore = false } = windows.get(key) ?? {};
    if (!hasMore || options.prefetch || !isCurrent()) return undefined;
    const messages = messagesOf(key);
    const isShort = countShownMessages(messages) < NATIVE_IM_HISTORY_PAGE_SIZE;
    return isShort || nativeImWindowStart(messages) < cursor ? cursor : undefined;
  }

  async function readMissing(load: HistoryLoad): Promise<void> {
    const earlier = { ...load, options: { ...load.options, earlier: true } };
    let last: number | undefined;
    for (;;) {
      const before = missingBefore(load);
      if (!before || before === last) return;
      await runHistoryPage(earlier, startOf(load, before, LARGE_PAGE_SIZE), ports);
      last = before;
    }
  }

  async function read(load: HistoryLoad, before: number): Promise<void> {
    const { key, options, isCurrent } = load;
    let result = await runHistoryPage(load, startOf(load, before), ports);
    // Whoever asks for the group would take the first changes for all of them.
    while (result === 'changes' && windows.get(key)?.deltaPending && !options.prefetch) {
      result = await runHistoryPage(load, startOf(load, 0), ports);
    }
    await readMissing(load);
    if (options.earlier || !isCurrent() || !mayMarkRead(options)) return;
    await (result === 'page' ? marks.readAtOpen(load) : marks.findMentions(load));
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

  function fly(flightKey: string, load: HistoryLoad, run: () => Promise<void>): Promise<void> {
    const { key, options, isCurrent } = load;
    if (!options.background || messagesOf(key).length === 0) showLoading(key, true);
    if (!options.prefetch) writer.write({ error: null });
    const done = run()
      .catch((error) => {
        if (isCurrent()) fail(load, error);
      })
      .finally(() => {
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
    // The store may tell of a connection before the transport does.
    joined.followConnection();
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
        if (missingBefore(asked)) await fly(flightKey, asked, () => readMissing(asked));
        return finishFresh(asked);
      case 'legacy':
        return legacy.read(kind, targetId, { earlier: true });
      case 'headFirst':
        return load({ ...asked, options: { ...options, earlier: false } });
      case 'beginning':
        return windows.tellHasMore(key, false);
      case 'read':
        return fly(flightKey, asked, () => read(asked, plan.before));
    }
  }

  return { load, onConnected: joined.followConnection };
}
