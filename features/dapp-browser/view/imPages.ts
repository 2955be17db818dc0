import { parseUrl } from '@/config/parseUrl';

/** The messaging pages among the maker's pages. */
export function isImActivityUrl(url: string): boolean {
  return /^\/(im|rongcloud-im)(\/|$)/.test(parseUrl(url)?.pathname ?? '');
}

/** A group's own page handles the back key itself. */
export function shouldHandleImHardwareBack(path: string): boolean {
  const [first, second, ...rest] = (path.split(/[?#]/)[0] ?? '').split('/').filter(Boolean);
  return (first === 'im' || first === 'rongcloud-im') && second === 'groups' && rest.length === 1;
}

export type HardwareBackMode = 'native' | 'history' | 'im';

interface HardwareBackInput {
  canGoBack: boolean;
  isImWebview: boolean;
  /** As the messaging page last told it. */
  pathname: string;
}

/** Who handles the back key: the app's navigation, the page's history or the messaging page. */
export function resolveDappHardwareBackMode(input: HardwareBackInput): HardwareBackMode {
  if (input.isImWebview && shouldHandleImHardwareBack(input.pathname)) return 'im';
  return input.canGoBack ? 'history' : 'native';
}

/** Keeps the page's text at the size and weight that the user chose in the app. */
export function buildImFontScript(scale: number, weight: 'standard' | 'bold'): string {
  return `(function () {
  try {
    var id = '__zanthorel-font-scale__';
    var style = document.getElementById(id);
    if (!style) {
      style = document.createElement('style');
      style.id = id;
      (document.head || document.documentElement).appendChild(style);
    }
    style.textContent = 'html, body, .im-screen, .im-home-screen { -webkit-text-size-adjust: 100% !important; text-size-adjust: 100% !important; }';
    var root = document.documentElement.style;
    root.setProperty('--zanthorel-font-scale', '${scale}');
    root.setProperty('--zanthorel-font-weight', '${weight === 'bold' ? 500 : 400}');
    if (window.zantApp) {
      window.zantApp.fontScale = ${scale};
      window.zantApp.fontWeight = '${weight}';
    }
    var tell = function (name, detail) {
      window.dispatchEvent(new CustomEvent('zantApp:' + name, { detail: detail }));
    };
    tell('font-scale', { scale: ${scale}, reason: 'bootstrap' });
    tell('font-weight', { weight: '${weight}', reason: 'bootstrap' });
  } catch (error) {
    console.error(error);
  }
})();`;
}
