/** The partner's own names for what the app restyles; they can change with its page. */
const PARTNER = {
  poweredBy: '.partner-powered-by',
  tabBar: '.tab-bar',
  tabBarInset: '.tab-bar.safe-area-bottom',
  tabLabel: '.tab-bar__label',
  activeTabLabel: '.tab-bar__item--active .tab-bar__label',
  pages: ['#root', '.app-shell', '.market-page'],
  heatTabs: '.market-heat__tabs',
  panels: ['.tab-bar', '.profile-panel', '.market-panel', '.account-panel'],
  texts: [
    '.tab-bar__item--active .tab-bar__label',
    '.profile-nickname',
    '.market-tab--active',
    '.section-title',
    '.market-index__name',
    '.market-bubble__name',
    '.market-heat__tab--active',
    '.ipo-card__name',
    '.ipo-card__figure',
    '.market-index__price:not(.is-up):not(.is-down)',
    '.market-index__change:not(.is-up):not(.is-down)',
  ],
  secondaryTexts: [
    '.tab-bar__item:not(.tab-bar__item--active) .tab-bar__label',
    '.profile-subtitle',
    '.market-tab:not(.market-tab--active)',
    '.market-index__code',
    '.ai-card__text',
    '.section-more',
    '.market-heat__tab:not(.market-heat__tab--active)',
    '::placeholder',
  ],
};

/**
 * Matches only while the page's root element says it is a mobile device and carries a theme
 * attribute, whatever the theme. Until both attributes are there, no rule below takes effect.
 */
const MOBILE = ':root[data-device="mobile"][data-zanthorel-theme]';
/**
 * A dark page matches this scope and the one above, so it gets the layout rules as well as the
 * colours.
 */
const DARK = ':root[data-device="mobile"][data-zanthorel-theme="dark"]';

/** Fits the partner's page to the app around it. */
export const PARTNER_PAGE_STYLE = [
  rule(MOBILE, ['*'], 'scrollbar-width: none'),
  rule(MOBILE, ['*::-webkit-scrollbar'], 'display: none'),
  rule(MOBILE, [PARTNER.poweredBy], 'display: none'),
  rule(MOBILE, [PARTNER.tabBarInset], 'padding-bottom: 0'),
  rule(
    MOBILE,
    [PARTNER.tabLabel],
    'font-size: var(--zanthorel-dock-label-size)',
    'line-height: var(--zanthorel-dock-label-line-height)',
    'font-weight: var(--zanthorel-dock-label-weight)',
  ),
  `${DARK} { ${declare(
    'color-scheme: dark',
    '--color-bg: #0b0e11',
    '--color-bg-page: var(--color-bg)',
    '--color-panel: #0f141a',
    '--color-panel-alt: #141c2e',
    '--color-bg-secondary: var(--color-panel-alt)',
    '--color-text: #f3f5f8',
    '--color-text-secondary: #a7b1bf',
    '--color-text-tertiary: #9ca3af',
    '--color-border: #29333f',
    '--adm-color-background: var(--color-panel)',
    '--adm-color-text: var(--color-text)',
    '--adm-color-text-secondary: var(--color-text-secondary)',
    '--adm-color-border: var(--color-border)',
  )} }`,
  rule(DARK, PARTNER.pages, 'background-color: var(--color-bg-page)'),
  rule(DARK, [PARTNER.heatTabs], 'background-color: var(--color-bg-secondary)'),
  rule(
    DARK,
    PARTNER.panels,
    'background-color: var(--color-panel)',
    'border-color: var(--color-border)',
  ),
  rule(DARK, PARTNER.texts, 'color: var(--color-text)'),
  rule(DARK, PARTNER.secondaryTexts, 'color: var(--color-text-secondary)'),
].join('\n');

/**
 * Builds one CSS rule in which each part is looked for below the scope. The space makes it a
 * descendant, so a part can't match the root element itself; the block of dark variables has to
 * sit on the root and is therefore put together without this function.
 */
function rule(scope: string, parts: readonly string[], ...declarations: string[]): string {
  // A comma separates whole selectors, so the scope is repeated before each part; written once, it
  // would hold for the first part only. Parts 'a' and 'b' become 'scope a, scope b'. One selector
  // the browser can't parse makes it drop the whole rule.
  return `${parts.map((part) => `${scope} ${part}`).join(', ')} { ${declare(...declarations)} }`;
}

/** The partner's own rules come later and are as strong. */
function declare(...declarations: string[]): string {
  // CSS takes the mark for one declaration at a time, so each gets its own: 'x: 1' and 'y: 2'
  // become 'x: 1 !important; y: 2 !important'. Pass declarations without a semicolon or a mark of
  // their own.
  return declarations.map((declaration) => `${declaration} !important`).join('; ');
}
