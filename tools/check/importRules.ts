/** The table of ARCHITECTURE.md: the folders that each folder may import, besides itself. */
const BASE = ['config', 'platform'];
const LOGIC = [...BASE, 'api', 'wallet'];
const DRAWING = [...LOGIC, 'ui', 'wallet/sheets'];
const MAY_IMPORT: Readonly<Record<string, readonly string[]>> = {
  platform: [],
  config: ['platform'],
  api: [...BASE, 'wallet/store'],
  wallet: [...BASE, 'api'],
  ui: LOGIC,
  'wallet/sheets': [...LOGIC, 'ui'],
  im: [...LOGIC, 'ui/i18n'],
  frame: [...DRAWING, 'im'],
  payments: [...DRAWING, 'im', 'frame'],
  features: [...DRAWING, 'im', 'frame', 'payments'],
  shell: [...DRAWING, 'im', 'frame', 'payments', 'features'],
  app: [...DRAWING, 'im', 'frame', 'payments', 'features', 'shell'],
};

/** The floors of the messaging core; each may import those before it. */
const IM_FLOORS = ['model', 'requests', 'storage', 'transport', 'session', 'rtc'];

/** The features of messaging; each may import those before it, and no other feature any of them. */
const MESSAGING_FEATURES = [
  'messaging-kit',
  'chat-kit',
  'security',
  'groups',
  'communities',
  'social-wallet',
  'contacts',
  'calls',
  'live',
  'social',
  'chat',
  'messages',
];

const DEVICE_PACKAGES = new Set([
  'expo-application',
  'expo-audio',
  'expo-camera',
  'expo-clipboard',
  'expo-device',
  'expo-document-picker',
  'expo-file-system',
  'expo-image-manipulator',
  'expo-image-picker',
  'expo-intent-launcher',
  'expo-keep-awake',
  'expo-local-authentication',
  'expo-localization',
  'expo-media-library',
  'expo-notifications',
  'expo-screen-capture',
  'expo-screen-orientation',
  'expo-secure-store',
  'expo-sharing',
  'expo-sqlite',
  'expo-task-manager',
  'expo-updates',
  'expo-video',
  'expo-web-browser',
  'react-native-compressor',
  'react-native-incall-manager',
  'react-native-mmkv',
  'react-native-nitro-modules',
  'react-native-quick-crypto',
  'react-native-view-shot',
  'react-native-webrtc',
  'react-native-webview',
]);

/** What is wrong with one module importing another, as advice; null when nothing is. */
export function findPackageFault(importer: string, packageName: string): string | null {
  if (!DEVICE_PACKAGES.has(packageName) || folderOf(importer) === 'platform') return null;
  return `${importer} imports ${packageName}: use the service in platform/, or add one`;
}

export function findImportFault(importer: string, imported: string): string | null {
  const from = folderOf(importer);
  const to = folderOf(imported);
  if (to === 'tools' || to === 'e2e') {
    return isTest(importer) || from === to || from === 'e2e'
      ? null
      : `${importer} imports ${imported}: the app must not depend on its tools`;
  }
  const allowed = MAY_IMPORT[from];
  if (allowed && from !== to && !allowed.some((folder) => isInside(imported, folder, to))) {
    return `${importer} imports ${imported}: ${from}/ may import ${allowed.map((folder) => `${folder}/`).join(', ') || 'nothing of the rest'} only; hand the value in, or move the shared part down`;
  }
  if (isAbove(importer, imported)) {
    return `${importer} imports ${imported}, which lies above it: hand the value in, or move the shared part down`;
  }
  const owner = privateOwner(imported);
  const isTestKit = isTest(importer) && /\/testing\//.test(imported);
  if (owner && !isTestKit && !isInsideFolder(importer, owner)) {
    return `${importer} imports ${imported}, which is private to ${owner}/: use a module that lies directly in ${owner}/`;
  }
  return null;
}

/** The browser's start fetches each layout with all that the layout imports. */
export function findLayoutFault(importer: string, imported: string): string | null {
  return /^app\/(.*\/)?_layout\.tsx$/.test(importer) && imported.startsWith('features/')
    ? `${importer} imports ${imported}, so every start would load it: use lazy() and import()`
    : null;
}

export function folderOf(path: string): string {
  return path.startsWith('wallet/sheets/') ? 'wallet/sheets' : (path.split('/')[0] ?? '');
}

export function isTest(path: string): boolean {
  return /\.test\.tsx?$/.test(path);
}

/** The features, and the rooms of payments/: folders that must not need each other in circles. */
export function roomOf(path: string): string | null {
  return /^(?:features|payments)\/[^/]+(?=\/)/.exec(path)?.[0] ?? null;
}

/** Whether a floor or feature of messaging is needed by what it stands on. */
function isAbove(importer: string, imported: string): boolean {
  if (imported.startsWith('im/')) {
    const from = IM_FLOORS.indexOf(secondFolder(importer));
    const to = IM_FLOORS.indexOf(secondFolder(imported));
    return importer.startsWith('im/') && from !== -1 && (to === -1 || to > from);
  }
  if (!importer.startsWith('features/') || !imported.startsWith('features/')) return false;
  const from = MESSAGING_FEATURES.indexOf(secondFolder(importer));
  return MESSAGING_FEATURES.indexOf(secondFolder(imported)) > from;
}

function secondFolder(path: string): string {
  return path.split('/')[1] ?? '';
}

/** "wallet/store" lets in that part of wallet/ alone. */
function isInside(path: string, allowedFolder: string, folder: string): boolean {
  return (
    allowedFolder === folder || (allowedFolder.includes('/') && isInsideFolder(path, allowedFolder))
  );
}

function isInsideFolder(path: string, folder: string): boolean {
  return path.startsWith(`${folder}/`);
}

/** The feature whose sub-folder a module lies in; its direct modules are public. */
function privateOwner(path: string): string | null {
  return /^(features\/[^/]+)\/[^/]+\//.exec(path)?.[1] ?? null;
}
