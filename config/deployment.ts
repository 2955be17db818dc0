/**
 * Everything that differs from one deployment to the next: origins, hosts, addresses, public keys.
 * Each `process.env.EXPO_PUBLIC_…` is written out in full because the bundler replaces those words
 * with their values. They all end up in the app that users download: no secrets here.
 */

function settingList(value: string | undefined, fallback: string): readonly string[] {
  return (value?.trim() || fallback).split(',').map((item) => item.trim());
}

// What kind of build this is

export const TEST_PREVIEW_DEPLOYMENT =
  process.env.EXPO_PUBLIC_TEST_PREVIEW_DEPLOYMENT?.trim() || 'false';
export const PRODUCTION_MONOLITH_DEPLOYMENT =
  process.env.EXPO_PUBLIC_PRODUCTION_MONOLITH_DEPLOYMENT?.trim() || 'true';
export const PREVIEW_APPLICATION_ID =
  process.env.EXPO_PUBLIC_PREVIEW_APPLICATION_ID?.trim() || 'com.tovak515.zantwallet.preview';
/** Belongs to test builds only: a production build that carries one refuses to work. */
export const REALTIME_TEST_GATEWAY = process.env.EXPO_PUBLIC_REALTIME_TEST_GATEWAY?.trim() || '';
export const SWAP_ENTRY_SWITCH = process.env.EXPO_PUBLIC_SWAP_ENTRY_ENABLED?.trim() || 'true';
export const SOLANA_SWITCH = process.env.EXPO_PUBLIC_SOLANA_ENABLED?.trim() || 'false';
export const MAIN_NETWORK_LIST =
  process.env.EXPO_PUBLIC_MAIN_NETWORKS?.trim() ||
  'ETHEREUM,BSC,ROBINHOOD,BASE,ARBITRUM,OPTIMISM,POLYGON,AVALANCHE,LINEA,SEI,HYPER_EVM,MONAD,PLASMA,MANTLE,PI,TRON';

// The backend and the maker's web pages

export const PRODUCTION_WALLET_CORE_ORIGIN =
  process.env.EXPO_PUBLIC_WALLET_CORE_ORIGIN?.trim() || 'https://wallet-core.zanthorel.example';
export const TEST_WALLET_CORE_ORIGIN =
  process.env.EXPO_PUBLIC_TEST_WALLET_CORE_ORIGIN?.trim() ||
  'https://wallet-core.test.zanthorel.example';
/** The registrable domain of the maker's sites; pages on it may use the app's native methods. */
export const PRODUCT_DOMAIN = process.env.EXPO_PUBLIC_PRODUCT_DOMAIN?.trim() || 'zanthorel.example';
export const PRODUCT_WEB_ORIGIN =
  process.env.EXPO_PUBLIC_PRODUCT_WEB_ORIGIN?.trim() || 'https://www.zanthorel.example';
export const TEST_PRODUCT_WEB_ORIGIN =
  process.env.EXPO_PUBLIC_TEST_PRODUCT_WEB_ORIGIN?.trim() || 'https://www.test.zanthorel.example';
export const PRODUCTION_ACTIVITY_ORIGIN =
  process.env.EXPO_PUBLIC_ACTIVITY_ORIGIN?.trim() || 'https://activity.zanthorel.example';
export const TEST_ACTIVITY_ORIGIN =
  process.env.EXPO_PUBLIC_TEST_ACTIVITY_ORIGIN?.trim() || 'https://activity.test.zanthorel.example';
export const OUTSIDE_SWAP_ORIGIN =
  process.env.EXPO_PUBLIC_OUTSIDE_SWAP_ORIGIN?.trim() || 'https://swap.example';
/** The product's names on X and Telegram, and whom its users write to. */
export const PRODUCT_X_HANDLE = process.env.EXPO_PUBLIC_PRODUCT_X_HANDLE?.trim() || 'zanthorel';
export const PRODUCT_TELEGRAM_HANDLE =
  process.env.EXPO_PUBLIC_PRODUCT_TELEGRAM_HANDLE?.trim() || 'zanthorel';
export const TELEGRAM_ORIGIN =
  process.env.EXPO_PUBLIC_TELEGRAM_ORIGIN?.trim() || 'https://telegram.example';
export const SUPPORT_EMAIL =
  process.env.EXPO_PUBLIC_SUPPORT_EMAIL?.trim() || 'support@zanthorel.example';
/**
 * Opens the developer options, which lie in every package anyway: it only keeps users from ending up
 * there by accident. Unset, no password does.
 */
export const DEVELOPER_PASSWORD = process.env.EXPO_PUBLIC_DEVELOPER_PASSWORD?.trim() || '';
/** A development host of the mining service that no build may open. */
export const BLOCKED_TEST_HOST =
  process.env.EXPO_PUBLIC_BLOCKED_TEST_HOST?.trim() || 'marudo.dev.zanthorel.example';

// The mining service

export const MARUDO_PRODUCTION_HOSTS = settingList(
  process.env.EXPO_PUBLIC_MARUDO_PRODUCTION_HOSTS,
  'marudo.example,www.marudo.example',
);
export const MARUDO_PRODUCTION_HOST = MARUDO_PRODUCTION_HOSTS[0] ?? '';
export const MARUDO_TEST_HOST =
  process.env.EXPO_PUBLIC_MARUDO_TEST_HOST?.trim() || 'test.marudo.example';
/** The service's page as a developer runs it; without it the preview tab stays hidden. */
export const MARUDO_PREVIEW_URL = process.env.EXPO_PUBLIC_MARUDO_PREVIEW_URL?.trim() || '';
/** Its token's contract on BSC, in lower case. */
export const MARUDO_TOKEN_ADDRESS =
  process.env.EXPO_PUBLIC_MARUDO_TOKEN_ADDRESS?.trim().toLowerCase() ||
  '0x0000000000000000000000000000000000007777';

// The stock service, run by a partner

/** The only origin whose stock pages production builds open. */
export const PELVASTRA_PRODUCTION_ORIGIN =
  process.env.EXPO_PUBLIC_PELVASTRA_ORIGIN?.trim() || 'https://pelvastra.example';
export const PELVASTRA_TEST_H5_ORIGIN =
  process.env.EXPO_PUBLIC_PELVASTRA_TEST_ORIGIN?.trim() || 'https://test.pelvastra.example';
/** What the test pages talk to. */
export const PELVASTRA_TEST_API_ORIGIN =
  process.env.EXPO_PUBLIC_PELVASTRA_TEST_API_ORIGIN?.trim() || 'https://api.test.pelvastra.example';
/** "1" runs stock trading against the test service, "0" doesn't; "dev" leaves it to development builds. */
export const STOCK_TEST_SWITCH = process.env.EXPO_PUBLIC_STOCK_TEST?.trim() || '0';
/** Production builds that offer stock trading to everybody, or to the users who get internal updates. */
export const STANDALONE_STOCK_SWITCH = process.env.EXPO_PUBLIC_STANDALONE_STOCKS?.trim() || 'false';
export const INTERNAL_STOCK_SWITCH = process.env.EXPO_PUBLIC_INTERNAL_STOCKS?.trim() || 'false';
/** The app stores' listings, which the stock page links to. */
export const GOOGLE_PLAY_HOST =
  process.env.EXPO_PUBLIC_GOOGLE_PLAY_HOST?.trim() || 'play.google.com';
export const APP_STORE_HOST = process.env.EXPO_PUBLIC_APP_STORE_HOST?.trim() || 'apps.apple.com';

// Messaging

/** The mining service's official groups, one in Chinese and one in English. */
export const CHINESE_COMMUNITY_GROUP_ID =
  process.env.EXPO_PUBLIC_CHINESE_COMMUNITY_GROUP_ID?.trim() || 'g4eb3b42198dca45d71dd94aa1148431b';
export const ENGLISH_COMMUNITY_GROUP_ID =
  process.env.EXPO_PUBLIC_ENGLISH_COMMUNITY_GROUP_ID?.trim() || 'g62c5e79eab5139cea42d3ba2ddc19d0e';
/** Accounts that the service has retired: their ids in messaging, their public ids, their wallets' ids. */
export const RETIRED_IM_USER_IDS = settingList(
  process.env.EXPO_PUBLIC_RETIRED_IM_USER_IDS,
  'uf7ca7098f01f3d96f4a66e6fe2a0cd3f',
);
export const RETIRED_SOCIAL_UIDS = settingList(
  process.env.EXPO_PUBLIC_RETIRED_SOCIAL_UIDS,
  'ZP48545515',
);
export const RETIRED_WALLET_ACCOUNT_IDS = settingList(
  process.env.EXPO_PUBLIC_RETIRED_WALLET_ACCOUNT_IDS,
  '514',
);
/** Where the originals of chat media are stored, and where their smaller copies come from. */
export const IM_MEDIA_STORAGE_HOST =
  process.env.EXPO_PUBLIC_IM_MEDIA_STORAGE_HOST?.trim() || 'media-storage.zanthorel.example';
export const IM_MEDIA_CDN_HOST =
  process.env.EXPO_PUBLIC_IM_MEDIA_CDN_HOST?.trim() || 'media.zanthorel.example';
/** Whether groups can be handed over and closed. */
export const GROUP_LIFECYCLE_SWITCH =
  process.env.EXPO_PUBLIC_GROUP_LIFECYCLE_ENABLED?.trim() || 'false';

// Outside services

/** The token icons' static files, by network and contract. */
export const TOKEN_ICON_CDN_BASE =
  process.env.EXPO_PUBLIC_TOKEN_ICON_CDN_BASE?.trim() || 'https://icons.zanthorel.example/network';
/** The swap provider's image hosts: token icons load from nowhere else. */
export const TOKEN_ICON_HOSTS = settingList(
  process.env.EXPO_PUBLIC_TOKEN_ICON_HOSTS,
  'icons-1.swap.example,icons-2.swap.example,icons-3.swap.example',
);

/** The contract that carries out swaps on BSC. Unset, nothing can be swapped. */
export const SWAP_ROUTER_ADDRESS =
  process.env.EXPO_PUBLIC_SWAP_ROUTER_ADDRESS?.trim().toLowerCase() || '';
/**
 * Its swap function, written as in Solidity. Parameters named `source`, `destination`, `amount`,
 * `minimum` and `recipient` tell the trade, wherever they stand.
 */
export const SWAP_ROUTER_FUNCTION = process.env.EXPO_PUBLIC_SWAP_ROUTER_FUNCTION?.trim() || '';

export const OFFICIAL_PI_WALLET_URL = process.env.EXPO_PUBLIC_OFFICIAL_PI_WALLET_URL?.trim() || '';
export const PRODUCTION_ANALYTICS_KEY =
  process.env.EXPO_PUBLIC_ANALYTICS_KEY?.trim() || '00000000000000000000000000000000';
export const TEST_ANALYTICS_KEY =
  process.env.EXPO_PUBLIC_TEST_ANALYTICS_KEY?.trim() || '00000000000000000000000000000000';
/** The analytics service; unset, nothing is sent to it. */
export const ANALYTICS_ORIGIN = process.env.EXPO_PUBLIC_ANALYTICS_ORIGIN?.trim() || '';
/** The server's RSA key for device reports: SubjectPublicKeyInfo, DER, base64 on one line. */
export const REPORT_PUBLIC_KEY = process.env.EXPO_PUBLIC_REPORT_PUBLIC_KEY?.trim() || '';

// Sites that the browser treats in their own way

const TESSAMUND_CALLBACK_PATH = '/api/v1/auth/x/callback';

/** The sibling service's pages, each with the address where its server hears of an X sign-in. */
export const TESSAMUND_SITES: readonly { origin: string; xCallbackUrl: string }[] = settingList(
  process.env.EXPO_PUBLIC_TESSAMUND_HOSTS,
  'tessamund.example,asia.tessamund.example,test.tessamund.example,test.asia.tessamund.example',
).map((host) => ({
  origin: `https://${host}`,
  xCallbackUrl: `https://api.${host}${TESSAMUND_CALLBACK_PATH}`,
}));
/** The current domain of X first, then the others that lead there. */
export const X_HOSTS = settingList(
  process.env.EXPO_PUBLIC_X_HOSTS,
  'x.example,www.x.example,former-x.example,www.former-x.example',
);
/** The scheme of links that open in the X app. */
export const X_APP_SCHEME = process.env.EXPO_PUBLIC_X_APP_SCHEME?.trim() || 'x-example';
export const TESSAMUND_X_HANDLE = process.env.EXPO_PUBLIC_TESSAMUND_X_HANDLE?.trim() || 'tessamund';
/** The one outside site that opens connected. */
export const JUMPER_ORIGIN =
  process.env.EXPO_PUBLIC_JUMPER_ORIGIN?.trim() || 'https://jumper.example';
/** The sibling service's picture for lists of dapps. */
export const TESSAMUND_ICON_URL =
  process.env.EXPO_PUBLIC_TESSAMUND_ICON_URL?.trim() ||
  'https://tessamund.example/brand-symbol.png';
/** The outside sites that the discover tab always offers. */
export const DISCOVER_SITE_DOMAIN =
  process.env.EXPO_PUBLIC_DISCOVER_SITE_DOMAIN?.trim() || 'market.example';
export const PANCAKESWAP_DOMAIN =
  process.env.EXPO_PUBLIC_PANCAKESWAP_DOMAIN?.trim() || 'pancakeswap.example';
/** Gives the icon of any site. */
export const FAVICON_ORIGIN =
  process.env.EXPO_PUBLIC_FAVICON_ORIGIN?.trim() || 'https://favicons.example';
/** The maker of the charts' drawing library, whose licence asks for a link to it. */
export const CHART_MAKER_HOST =
  process.env.EXPO_PUBLIC_CHART_MAKER_HOST?.trim() || 'www.tradingview.com';
/** Nine characters that the maker's dapps expect in the hash by which they know this app. */
export const THOREL_DAPP_PASS = process.env.EXPO_PUBLIC_THOREL_DAPP_PASS?.trim() || 'dapp-pass';

// Chain nodes and explorers

// By network, as in "BSC=https://one.example,TRON=https://two.example"; `chainAddresses.ts` reads them.
export const RPC_URLS = process.env.EXPO_PUBLIC_RPC_URLS;
export const SECOND_RPC_URLS = process.env.EXPO_PUBLIC_SECOND_RPC_URLS;
export const EXPLORER_ORIGINS = process.env.EXPO_PUBLIC_EXPLORER_ORIGINS;
export const BLOCKSCOUT_ORIGINS = process.env.EXPO_PUBLIC_BLOCKSCOUT_ORIGINS;

/** Another service with the history of some networks. */
export const ROUTESCAN_API_ROOT =
  process.env.EXPO_PUBLIC_ROUTESCAN_API_ROOT?.trim() || 'https://routescan.example/v2/network';

/** Solana's links for people open one explorer, those for transactions and accounts another. */
export const SOLANA_HOME_EXPLORER_ORIGIN =
  process.env.EXPO_PUBLIC_SOLANA_HOME_EXPLORER_ORIGIN?.trim() ||
  'https://solana-home.explorer.example';
