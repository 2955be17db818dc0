import { ctx } from 'expo-router/_ctx';
import { useEffect } from 'react';
import { scheduleIdleWork } from '@/platform/idle/scheduleIdleWork';

/** Loads the code of the other tabs while the first is looked at: they then open at once. */
export function useTabPagesInIdleTime(): void {
  useEffect(() => {
    const pages = ctx.keys().filter((path: string) => path.startsWith('./(app)/(tabs)/'));
    let cancel = () => {};
    const loadNext = () => {
      const path = pages.pop();
      if (path === undefined) return;
      // What could not be fetched now is fetched when it is opened.
      loadPage(path).catch(() => undefined);
      cancel = scheduleIdleWork(loadNext);
    };
    cancel = scheduleIdleWork(loadNext);
    return () => cancel();
  }, []);
}

async function loadPage(path: string): Promise<void> {
  const page = await ctx(path);
  // Modules run when something of theirs is first read.
  void page.default;
}
