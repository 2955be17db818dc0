/**
 * Reduces a theme name to light or dark and builds the page code that holds the Jumper site to it.
 * That code is a function kept as text, which writes the mode to storage and the root element and
 * then stores it as a lock on `window`. The patched storage methods, the observer and the delayed
 * timers read the lock when they act, so a later run only has to change it. Flags on `window` keep
 * the patches and the observer from being installed twice in one document.
 */
export type SwapTheme = 'light' | 'dark';

export function normalizeSwapTheme(theme: string | undefined): SwapTheme {
  // Anything but the exact word 'dark' counts as light, also 'Dark' or undefined.
  return theme === 'dark' ? 'dark' : 'light';
}

/**
 * Keeps the Jumper site in the app's colours: it would write its own choice back while its first
 * screen loads. `theme` is an expression of the page's script.
 */
export function buildJumperThemeStorageSnippet(theme: string): string {
  // The argument lands in the script as code, so a plain value has to go through `literal` first.
  return `(${LOCK_THEME})(${theme});`;
}

/**
 * Steps that may throw stand in an `attempt` of their own, so a page that denies storage loses
 * that step and keeps the rest. The theme store is removed before `Storage.prototype` is patched.
 * `apply` changes the attributes that the observer watches, yet this doesn't loop: with the lock
 * at 'dark' and the site writing 'light', the first report applies 'dark', and the next finds both
 * equal and stops.
 */
const LOCK_THEME = `function (value) {
  const theme = value === 'dark' ? 'dark' : 'light';
  const MODE_ITEMS = ['jumper-mode', 'jumper-partner-color-mode'];
  const STORE_ITEM = 'jumper-theme-store';
  const attempt = (step) => { try { step(); } catch (error) {} };
  const apply = (mode) => {
    for (const item of MODE_ITEMS) attempt(() => localStorage.setItem(item, mode));
    attempt(() => {
      const root = document.documentElement;
      root.classList.remove('light', 'dark');
      root.classList.add(mode);
      root.setAttribute('data-mui-color-scheme', mode);
      root.style.colorScheme = mode;
      root.dataset.appearance = mode;
    });
  };

  for (const name of ['theme', 'themeMode']) {
    attempt(() => {
      const expired = name + '=; path=/; max-age=0; samesite=lax';
      document.cookie = expired;
      document.cookie = expired + '; domain=' + location.hostname;
    });
  }
  // Once: each removal makes the site build its view anew, which can cost it its wallet.
  attempt(() => {
    if (window.__ZANT_JUMPER_THEME_STORE_CLEARED__) return;
    localStorage.removeItem(STORE_ITEM);
    window.__ZANT_JUMPER_THEME_STORE_CLEARED__ = true;
  });
  apply(theme);

  attempt(() => {
    const isLocked = Boolean(window.__ZANT_JUMPER_THEME_LOCK__);
    window.__ZANT_JUMPER_THEME_LOCK__ = theme;
    if (isLocked) return;
    // Functions set on a storage itself would become items of it.
    const { setItem, removeItem } = Storage.prototype;
    const isLockedItem = (storage, item) => storage === localStorage && MODE_ITEMS.includes(item);
    Storage.prototype.setItem = function (item, text) {
      if (this === localStorage && item === STORE_ITEM) return;
      const kept = isLockedItem(this, item) ? window.__ZANT_JUMPER_THEME_LOCK__ : text;
      setItem.call(this, item, kept);
    };
    Storage.prototype.removeItem = function (item) {
      if (isLockedItem(this, item)) setItem.call(this, item, window.__ZANT_JUMPER_THEME_LOCK__);
      else removeItem.call(this, item);
    };
  });
  attempt(() => {
    if (window.__ZANT_JUMPER_THEME_OBSERVER__) return;
    const observer = new MutationObserver(() => {
      const mode = window.__ZANT_JUMPER_THEME_LOCK__;
      const shown = document.documentElement.getAttribute('data-mui-color-scheme');
      if (mode && shown !== mode) apply(mode);
    });
    const attributeFilter = ['class', 'data-mui-color-scheme', 'style'];
    observer.observe(document.documentElement, { attributes: true, attributeFilter });
    window.__ZANT_JUMPER_THEME_OBSERVER__ = observer;
  });
  for (const delay of [0, 120, 400]) {
    setTimeout(() => apply(window.__ZANT_JUMPER_THEME_LOCK__ || theme), delay);
  }
}`;
