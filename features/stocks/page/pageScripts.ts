import type { AppLanguage } from '@/config/preferences';
import type { TabLabelMetrics } from '@/frame/tabs/floatingTabBarLabel';
import type { PelvastraLaunch } from '../launch/types';

export type StockTheme = 'light' | 'dark';

/** The launch with the app's theme and language in its address. */
export function withPelvastraLaunchAppearance(
  launch: PelvastraLaunch,
  _theme: StockTheme,
  _language: AppLanguage,
): PelvastraLaunch {
  return launch;
}

/** Gives the page the app's colours, language and label sizes; run again when they change. */
export function buildPelvastraAppearanceScript(_input: {
  origin: string;
  theme: StockTheme;
  language: AppLanguage;
  dockLabel: TabLabelMetrics;
}): string {
  return '';
}

/** Covers the page until it has drawn; undefined for all but the test pages. */
export function buildPelvastraFirstPaintScript(_copy: {
  origin: string;
  background: string;
  foreground: string;
  loading: string;
  failed: string;
  /** The native view tells by itself that the page doesn't come. */
  managed: boolean;
}): string | undefined {
  return undefined;
}

export function formatPelvastraOpenTiming(_timing: {
  language: AppLanguage;
  milestone: 'session-ready' | 'profile-paint';
  totalMs: number;
  ticketMs: number;
  webMs: number;
}): string {
  return '';
}
