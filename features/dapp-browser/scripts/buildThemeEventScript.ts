/*
 * Builds the script that hands a theme and its palette to the page that is open. The page's script
 * first sets the state (bridge object, root element, CSS variables, Jumper's storage) and only
 * then calls the page's handler and sends the event, so both find the new colours in place.
 */
import { clock } from '@/platform/clock/clock';
import { buildJumperThemeStorageSnippet, normalizeSwapTheme } from './jumperTheme';
import { literal, pageScript } from './pageScript';

interface ThemeEvent {
  theme: string;
  /** Colours by name; the page gets "textPrimary" as "--zant-app-text-primary". */
  palette?: Readonly<Record<string, string>>;
}

/** Shows a page in the app's colours. */
export function buildThemeEventScript({ theme, palette }: ThemeEvent): string {
  // Without a palette JSON drops the key, so the page skips the colour step and the variables set
  // earlier stay.
  const detail = {
    theme: normalizeSwapTheme(theme),
    palette,
    timestamp: clock.now(),
    reason: 'appearance-change',
  };
  // The storage snippet gets the name `theme`, not a value, so it must come after the line that
  // declares that constant.
  return pageScript(
    `const detail = ${literal(detail)};
    const { theme, palette } = detail;
    const app = window.zantApp;
    if (app) app.theme = theme;
    const root = document.documentElement;
    root.dataset.appearance = theme;
    root.classList.toggle('dark', theme === 'dark');
    root.style.colorScheme = theme;
    if (palette) {
      if (app) app.themePalette = palette;
      for (const name of Object.keys(palette)) {
        const variable = name.replace(/[A-Z]/g, (letter) => '-' + letter.toLowerCase());
        root.style.setProperty('--zant-app-' + variable, palette[name]);
      }
    }
    ${buildJumperThemeStorageSnippet('theme')}
    if (app && typeof app.onAppTheme === 'function') app.onAppTheme(detail);
    window.dispatchEvent(new CustomEvent('zantApp:theme', { detail }));`,
    { label: 'sendThemeEventToWebView error' },
  );
}
