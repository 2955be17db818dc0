/*
 * Gives the app the link it was launched with and records what it opens elsewhere. Each start is
 * pushed onto device.started and then puts the app in the background.
 */
import type { Service } from '../NativeSide';

/** Addresses that open the app; other apps and pages of the settings that it opens. */
export const links: Service = ({ device, launch, setStatus, untilInFront }) => {
  const start = (intent: object) => {
    device.started.push(intent);
    setStatus('background');
  };
  return {
    turbo: {
      IntentAndroid: {
        getInitialURL: async () => launch.link,
        openURL: async (data: string) => start({ action: 'android.intent.action.VIEW', data }),
        openSettings: async () =>
          start({ action: 'android.settings.APPLICATION_DETAILS_SETTINGS' }),
        sendIntent: async (action: string, extra: unknown) => start({ action, extra }),
      },
    },
    expo: {
      ExpoLinking: { getLinkingURL: () => launch.link, clearInitialURL: () => undefined },
      ExpoIntentLauncher: {
        startActivity: async (action: string, intent: object) => {
          start({ action, ...intent });
          // Settles only when the app is in front again, unlike the IntentAndroid calls, which
          // resolve without waiting for that.
          await untilInFront();
          return { resultCode: 0 };
        },
      },
    },
  };
};
