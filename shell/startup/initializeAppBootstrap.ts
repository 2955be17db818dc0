import '@/ui/i18n/messages/appRecovery';
import '@/ui/i18n/messages/common';
import '@/ui/i18n/messages/startup';
import '@/ui/i18n/messages/systemMessages';
// In the browser the fonts begin to load with this module.
import '@/ui/text/useFontFaces';
import { connectAppLinks } from '@/api/http/appLinks';
import { configureRuntimeConsole } from '@/api/log/developmentLog';
import { hydrateApiEnvOverride } from '@/config/apiEnvOverride';
import { getRuntimeEnv } from '@/config/environment';
import { initializeAmplitude } from '@/features/client-platform/analytics';
import { splashScreen } from '@/platform/splash-screen/splashScreen';
import { reportRecoverableError } from '@/ui/errors/reportRecoverableError';
import { changeLanguage, i18n, initI18n } from '@/ui/i18n/i18n';
import { getSelectedActivityToken } from '@/wallet/signing/getActivityToken';
import { useAppStore } from '@/wallet/store/appStore';
import { configureAnimationLog } from './configureAnimationLog';
import { connectSwapsToGuard } from './connectSwapsToGuard';

const SPLASH_FADE_MS = 100;

/** Everything that must stand before the first component draws. Nothing here holds the start up. */
export function initializeAppBootstrap(): void {
  hydrateApiEnvOverride();
  configureRuntimeConsole(getRuntimeEnv());
  initializeAmplitude().catch(reportStartupFailure);
  configureAnimationLog();
  splashScreen.hold().catch(reportStartupFailure);
  splashScreen.setFade(SPLASH_FADE_MS);
  initI18n();
  // Here already, or the first texts would appear in another language for a moment.
  void changeLanguage(useAppStore.getState().language ?? '');
  connectSwapsToGuard();
  connectAppLinks({ translate: (key) => i18n.t(key), getActivityToken: getSelectedActivityToken });
}

function reportStartupFailure(error: unknown): void {
  reportRecoverableError(error, 'APP-STARTUP-001');
}
