import { alerts } from './modules/alerts';
import { animated } from './modules/animated';
import { appInfo } from './modules/appInfo';
import { appState } from './modules/appState';
import { assets } from './modules/assets';
import { audio } from './modules/audio';
import { callAudio } from './modules/callAudio';
import { camera } from './modules/camera';
import { clipboard } from './modules/clipboard';
import { crypto } from './modules/crypto';
import { deviceOwner } from './modules/deviceOwner';
import { fileHandles } from './modules/fileHandles';
import { files } from './modules/files';
import { films } from './modules/films';
import { gestures } from './modules/gestures';
import { http } from './modules/http';
import { keyboard } from './modules/keyboard';
import { keyValue } from './modules/keyValue';
import { layout } from './modules/layout';
import { links } from './modules/links';
import { notifications } from './modules/notifications';
import { pickers } from './modules/pickers';
import { pictures } from './modules/pictures';
import { reanimated } from './modules/reanimated';
import { screen } from './modules/screen';
import { secureStore } from './modules/secureStore';
import { sockets } from './modules/sockets';
import { splashScreen } from './modules/splashScreen';
import { sqlite } from './modules/sqlite';
import { system } from './modules/system';
import { updates } from './modules/updates';
import { webRtc } from './modules/webRtc';
import { worklets } from './modules/worklets';
import type { Service } from './NativeSide';

/** Everything that the app can ask of the phone. */
export const SERVICES: readonly Service[] = [
  alerts,
  animated,
  appInfo,
  appState,
  assets,
  audio,
  callAudio,
  camera,
  clipboard,
  crypto,
  deviceOwner,
  fileHandles,
  files,
  films,
  gestures,
  http,
  keyboard,
  keyValue,
  layout,
  links,
  notifications,
  pickers,
  pictures,
  reanimated,
  screen,
  secureStore,
  sockets,
  splashScreen,
  sqlite,
  system,
  updates,
  webRtc,
  worklets,
];
