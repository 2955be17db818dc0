import { standinSettings } from './settings';

export const APP_ORIGIN = 'http://localhost:1';

// The app reads its settings when it loads, and parts of the stand-in load the app's settings.
Object.assign(process.env, standinSettings(APP_ORIGIN));
