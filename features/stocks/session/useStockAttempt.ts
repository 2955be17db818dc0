/*
 * Creates one stock attempt per mounted view and keeps it supplied with the latest props, look and
 * preload permission. Each render passes fresh input to the attempt, and its two stores feed state
 * and the open sheet back to the view.
 */
import { use, useEffect, useLayoutEffect, useState } from 'react';
import { useStore } from 'zustand';
import { isAppLanguage } from '@/config/preferences';
import { getFloatingTabBarLabelMetrics } from '@/frame/tabs/floatingTabBarLabel';
import { useLanguage } from '@/ui/i18n/t';
import { useFontScale } from '@/ui/text/fontContexts';
import { useBrandTokens, useTextTokens, useThemeTokenMode } from '@/ui/theme/themeContext';
import { PelvastraPreloadContext } from '../stockMode';
import type { StockAttemptInput } from './attemptInput';
import { createStockAttempt } from './createStockAttempt';

type Props = Omit<StockAttemptInput, 'look' | 'mayPreload'>;

/** Runs one attempt at the stock page for as long as its view is mounted. */
export function useStockAttempt(props: Props) {
  const look = usePageLook();
  const input = { ...props, look, mayPreload: use(PelvastraPreloadContext) };
  // The initializer runs on mount, so later input reaches the attempt through update and not by
  // creating it anew.
  const [attempt] = useState(() => createStockAttempt(input));
  // Has no dependency list, so it runs after each commit. Layout effects come before passive ones,
  // so connect below starts with the input already updated.
  useLayoutEffect(() => attempt.update(input));
  // What connect returns serves as the effect's cleanup on unmount.
  useEffect(() => attempt.connect(), [attempt]);
  const state = useStore(attempt.store);
  const { sheet } = useStore(attempt.requests.store);
  return { attempt, state, sheet, look };
}

/** How the page is to look: as the app around it does. */
function usePageLook(): StockAttemptInput['look'] {
  const { pageBg } = useBrandTokens();
  const { primary } = useTextTokens();
  const theme = useThemeTokenMode();
  const language = useLanguage();
  const dockLabel = getFloatingTabBarLabelMetrics(useFontScale());
  return {
    theme,
    language: isAppLanguage(language) ? language : 'en',
    dockLabel,
    background: pageBg,
    foreground: primary,
  };
}
