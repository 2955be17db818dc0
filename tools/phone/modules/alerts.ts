/*
 * Keeps the dialog that the app opens on the device, as its text and a press function, until a
 * button is pressed by its label.
 */
import type { Service } from '../NativeSide';

type Config = Partial<
  Record<'title' | 'message' | 'buttonPositive' | 'buttonNegative' | 'buttonNeutral', string>
>;
type Answer = (action: string, key?: number) => void;

const KEYS = { buttonPositive: -1, buttonNegative: -2, buttonNeutral: -3 } as const;
const CLICKED = 'buttonClicked';

/** The system's own dialogs, which lie over the app. */
export const alerts: Service = ({ device }) => ({
  turbo: {
    DialogManagerAndroid: {
      getConstants: () => ({ ...KEYS, buttonClicked: CLICKED, dismissed: 'dismissed' }),
      showAlert: (config: Config, _failed: unknown, answer: Answer) => {
        device.alert = {
          text: `${config.title}\n${config.message}`,
          press: (button) => {
            // From label to key: with buttonNegative "Cancel", pressing "Cancel" answers with -2.
            // If two buttons share a label, the first in KEYS wins.
            const key = Object.entries(KEYS).find(([name]) => config[name as never] === button);
            if (!key) throw new Error(`The dialog has no button "${button}"`);
            // Cleared before the answer, as the app may open its next dialog while handling it.
            device.alert = null;
            answer(CLICKED, key[1]);
          },
        };
      },
    },
  },
});
