import {
  PELVASTRA_PRODUCTION_ORIGIN,
  PELVASTRA_TEST_API_ORIGIN,
  PELVASTRA_TEST_H5_ORIGIN,
} from '@/config/deployment';
import type { AppLanguage } from '@/config/preferences';
import type { TabLabelMetrics } from '@/frame/tabs/floatingTabBarLabel';
import type { PelvastraLaunch } from '../launch/types';
import { APPEARANCE_SCRIPT } from './scripts/appearanceScript';
import { callScript } from './scripts/callScript';
import { FIRST_PAINT_SCRIPT } from './scripts/firstPaintScript';
import { PARTNER_PAGE_STYLE } from './scripts/partnerPageStyle';
import { SSO_FAILURE_SCRIPT } from './scripts/ssoFailureScript';

export type StockTheme = 'light' | 'dark';

/** The partner's names for the app's languages: in the launch address, and in its page's settings. */
const PARTNER_LANGUAGES: Record<AppLanguage, { launch: string; page: string }> = {
  'zh-Hans': { launch: 'zh_CN', page: 'zh-CN' },
  'zh-Hant': { launch: 'zh_TW', page: 'zh-TW' },
  en: { launch: 'en', page: 'en' },
  vi: { launch: 'vi', page: 'vi' },
  th: { launch: 'en', page: 'en' },
};

/** The launch with the app's theme and language in its address. */
export function withPelvastraLaunchAppearance(
  launch: PelvastraLaunch,
  theme: StockTheme,
  language: AppLanguage,
): PelvastraLaunch {
  const queryStart = launch.uri.indexOf('?') + 1;
  const items = launch.uri.slice(queryStart).split('&');
  const kept = items.filter((item) => {
    const [name = ''] = new URLSearchParams(item).keys();
    return !/^(theme|lang)$/i.test(name);
  });
  const query = [...kept, `theme=${theme}`, `lang=${PARTNER_LANGUAGES[language].launch}`];
  return { ...launch, uri: launch.uri.slice(0, queryStart) + query.join('&') };
}

/** Gives the page the app's colours, language and label sizes; run again when they change. */
export function buildPelvastraAppearanceScript({
  origin,
  language,
  ...look
}: {
  origin: string;
  theme: StockTheme;
  language: AppLanguage;
  dockLabel: TabLabelMetrics;
}): string {
  return callScript(APPEARANCE_SCRIPT, {
    origin,
    style: PARTNER_PAGE_STYLE,
    appearance: {
      ...look,
      nativeThemeMessage: origin === PELVASTRA_PRODUCTION_ORIGIN,
      language: PARTNER_LANGUAGES[language].page,
    },
  });
}

interface CoverCopy {
  origin: string;
  background: string;
  foreground: string;
  loading: string;
}

/** Covers the page until it has drawn; undefined for all but the test pages. */
export function buildPelvastraFirstPaintScript(
  copy: CoverCopy & {
    failed: string;
    /** The native view tells by itself that the page doesn't come. */
    managed: boolean;
  },
): string | undefined {
  if (copy.origin !== PELVASTRA_TEST_H5_ORIGIN) return undefined;
  return callScript(FIRST_PAINT_SCRIPT, { ...copy, apiOrigin: PELVASTRA_TEST_API_ORIGIN });
}

/** Asks the app for a new ticket where the test pages would show that theirs was refused. */
export function buildPelvastraSsoFailureScript(copy: CoverCopy): string | undefined {
  return copy.origin === PELVASTRA_TEST_H5_ORIGIN
    ? callScript(SSO_FAILURE_SCRIPT, copy)
    : undefined;
}
