/*
 * Adds up what is unread from the store's lists, the announcements and the counts told by the
 * service, and writes the sum back to the store. Each store change runs follow, which first makes
 * sure the course belongs to the live session, then asks the service if a new notice has come, and
 * then counts. Requests pass through a delay that joins them, and an answer is used just while its
 * course is still the current one.
 */
import { shallow } from 'zustand/vanilla/shallow';
import { captureError } from '@/api/log/captureError';
import { isProductionSelfHostedDeployment } from '@/config/deploymentSwitches';
import { getImUnreadSummary } from '@/im/requests/unreadSummary';
import { appState } from '@/platform/app-state/appState';
import { NOTHING_UNREAD } from '../nativeImState';
import type { NativeImStore } from '../nativeImStore';
import type { NativeImWriter } from '../nativeImWriter';
import { captureNativeImScope, type NativeImScope } from '../sessionScope';
import { coalesce } from './coalesce';
import { type ServerUnreadCounts, updateServerUnreadCounts } from './serverUnreadCounts';
import { createNativeImUnreadSummary } from './unreadSummary';

/** Keeps the store's `unreadSummary`. */
export interface NativeImUnreadCounter {
  /** Asks the service what waits beside the chats. */
  readonly refreshUnreadSummary: () => Promise<void>;
  /** What is unread in the app's message center, which lies outside messaging. */
  readonly setAnnouncements: (count: number) => void;
  /** Gives the function that ends it. */
  readonly start: () => () => void;
}

/** What the service has told for one user in one session. */
interface Course {
  readonly scope: NativeImScope;
  /**
   * Replaced by a new object at each answer, never changed in place, since count finds changes by
   * reference.
   */
  server: ServerUnreadCounts;
  /**
   * Set while a request for this course is under way.
   */
  reading?: Promise<void>;
}

const REFRESH_DELAY_MS = 250;
const NOTHING_TOLD: ServerUnreadCounts = {};

export function createNativeImUnreadCounter(
  store: NativeImStore,
  writer: Pick<NativeImWriter, 'write'>,
): NativeImUnreadCounter {
  const { session } = store.getSnapshot();
  const refresh = coalesce(request, REFRESH_DELAY_MS);
  let announcements = 0;
  let course: Course | undefined;
  let counted: readonly unknown[] = [];
  // A notice that was there before the counter was made is not news and asks for nothing.
  let notice = store.getSnapshot().businessNotification;

  function count(): void {
    const state = store.getSnapshot();
    const { conversations, friendApplications, groupInvites } = state;
    // Where the feed's pages are closed nobody could read its notices.
    const social = isProductionSelfHostedDeployment() ? 0 : state.businessNotificationUnreadCount;
    const server = course?.server ?? NOTHING_TOLD;
    const items = {
      conversations,
      friendApplications,
      groupInvites,
      social,
      announcements,
      server,
    };
    // The write below comes back here through the store's subscription; as counted is set before
    // it, that second call ends at this line.
    if (shallow(counted, Object.values(items))) return;
    counted = Object.values(items);
    const unreadSummary = createNativeImUnreadSummary(items);
    // An equal summary isn't written, so those who compare it by reference see no change.
    if (!shallow(state.unreadSummary, unreadSummary)) writer.write({ unreadSummary });
  }

  async function read(mine: Course): Promise<void> {
    // Checked after the wait, since the user may have changed meanwhile; errors of a past course
    // are dropped too.
    const isCurrent = () => course === mine && mine.scope.isLive();
    try {
      const answer = await getImUnreadSummary();
      if (!isCurrent()) return;
      mine.server = updateServerUnreadCounts(mine.server, answer);
      count();
    } catch (error) {
      if (isCurrent()) captureError(error, { operation: 'native_im_unread_summary' });
    }
  }

  async function request(): Promise<void> {
    const mine = course;
    if (!mine) return;
    // A second request joins the one under way for the same course. Another user has a course of
    // their own, so a slow answer for the last one doesn't hold theirs up.
    mine.reading ??= read(mine).finally(() => {
      mine.reading = undefined;
    });
    await mine.reading;
  }

  const refreshUnreadSummary = async () => {
    if (course) await refresh.run();
  };

  function followUser(): void {
    if (course?.scope.isLive()) return;
    // Drops what was planned for the last user before the new course asks for itself.
    refresh.drop();
    const scope = captureNativeImScope(session);
    course = scope ? { scope, server: NOTHING_TOLD } : undefined;
    void refreshUnreadSummary();
  }

  function follow(): void {
    // Must precede count, which would otherwise add the last user's server counts to the new
    // user's lists.
    followUser();
    const { businessNotification } = store.getSnapshot();
    if (businessNotification && businessNotification !== notice) void refreshUnreadSummary();
    notice = businessNotification;
    count();
  }

  return {
    refreshUnreadSummary,
    setAnnouncements: (next) => {
      announcements = next;
      count();
    },
    start: () => {
      const ends = [
        store.subscribe(follow),
        appState.subscribe((status) => {
          if (status === 'active') void refreshUnreadSummary();
        }),
      ];
      follow();
      return () => {
        // Unsubscribes before the write below, which would otherwise run follow and open a new
        // course.
        for (const end of ends) end();
        refresh.drop();
        course = undefined;
        // Lets a later start count afresh even when no item has changed.
        counted = [];
        writer.write({ unreadSummary: NOTHING_UNREAD });
      };
    },
  };
}
