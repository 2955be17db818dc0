/**
 * Gives the partner's page the app's name, colours, label sizes and language. The page keeps theme
 * and language in a store of its own, which only its modules know: the one that exports such a
 * store is found among those that the page has loaded.
 */
export const APPEARANCE_SCRIPT = `(({ origin, style, appearance }) => {
  const root = document.documentElement;
  if (window.top !== window || window.location.origin !== origin || !root || !document.head) return;
  if (window.__zanthorelPelvastraAppearance) {
    window.__zanthorelPelvastraAppearance(appearance);
    return;
  }
  document.head.append(Object.assign(document.createElement('style'), { textContent: style }));

  const brandTitle = () => {
    const branded = document.title.replace(/^Pelv(astra)?(?=\\s*\\|)/i, 'Zanthorel');
    if (branded !== document.title) document.title = branded;
  };
  const title = document.querySelector('title');
  const asText = { childList: true, characterData: true, subtree: true };
  if (title) new MutationObserver(brandTitle).observe(title, asText);
  brandTitle();

  let desired = appearance;
  let store = null;
  let isQueued = false;
  let isChangingLanguage = false;
  let attemptedLanguage = null;

  const changeLanguage = async (language) => {
    isChangingLanguage = true;
    attemptedLanguage = language;
    try {
      await Promise.resolve();
      await store.getState().setLanguage(language);
    } catch {}
    isChangingLanguage = false;
    if (desired.language !== language) queueSync();
  };
  const sync = () => {
    isQueued = false;
    if (!store) return;
    const { themeMode, language, setThemeMode } = store.getState();
    if (themeMode !== desired.theme || root.getAttribute('data-theme') !== desired.theme) {
      setThemeMode(desired.theme);
    }
    if (language === desired.language) attemptedLanguage = null;
    else if (!isChangingLanguage && attemptedLanguage !== desired.language) {
      void changeLanguage(desired.language);
    }
  };
  const queueSync = () => {
    if (isQueued) return;
    isQueued = true;
    // Not a microtask: the page may need a turn of its own to apply what it was told.
    setTimeout(() => {
      try {
        sync();
      } catch {}
    }, 0);
  };

  window.__zanthorelPelvastraAppearance = (next) => {
    // A language that failed to load gets another try.
    attemptedLanguage = null;
    desired = next;
    const { theme, dockLabel } = next;
    if (next.nativeThemeMessage && root.getAttribute('data-theme') !== theme) {
      window.postMessage({ type: 'zanthorel:set-theme', theme }, origin);
    }
    root.setAttribute('data-zanthorel-theme', theme);
    root.style.setProperty('--zanthorel-dock-label-size', dockLabel.fontSize + 'px');
    root.style.setProperty('--zanthorel-dock-label-line-height', dockLabel.lineHeight + 'px');
    root.style.setProperty('--zanthorel-dock-label-weight', dockLabel.fontWeight);
    queueSync();
  };
  window.__zanthorelPelvastraAppearance(appearance);
  // The page sets a theme of its own once its settings have loaded.
  new MutationObserver(queueSync).observe(root, { attributeFilter: ['data-theme'] });

  const SETTINGS_CHUNK = /^\\/assets\\/(useAuthStore|useUpdateGateStore)-[\\w-]+\\.js$/;
  const ENTRY_MODULE = /^\\/assets\\/index-[\\w-]+\\.js$/;
  const inspected = new Set();
  const isSettingsStore = (value) => {
    try {
      const hasOperations = ['getState', 'getInitialState', 'subscribe'].every(
        (name) => typeof value[name] === 'function',
      );
      const initial = hasOperations && value.getInitialState();
      return Boolean(initial && initial.setThemeMode && initial.setLanguage);
    } catch {
      return false;
    }
  };
  const inspect = async (address, pattern) => {
    let url;
    try {
      url = new URL(address, window.location.href);
    } catch {
      return;
    }
    const isOwn = url.origin === origin && !url.search && !url.hash && pattern.test(url.pathname);
    if (store || !isOwn || inspected.has(url.href)) return;
    inspected.add(url.href);
    try {
      const exported = new Set(Object.values(await import(url.href)));
      const [found, ...others] = [...exported].filter(isSettingsStore);
      if (store || !found || others.length > 0) return;
      store = found;
      resources.disconnect();
      store.subscribe(queueSync);
      queueSync();
    } catch {}
  };
  const resources = new PerformanceObserver((list) => {
    for (const { name } of list.getEntries()) void inspect(name, SETTINGS_CHUNK);
  });
  // Includes what has loaded already.
  resources.observe({ type: 'resource', buffered: true });
  for (const link of document.querySelectorAll('link[rel="modulepreload"]')) {
    void inspect(link.href, SETTINGS_CHUNK);
  }
  for (const script of document.querySelectorAll('script[type="module"][src]')) {
    void inspect(script.src, ENTRY_MODULE);
  }
})`;
