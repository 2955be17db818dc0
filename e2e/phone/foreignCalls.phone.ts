import { rejects } from 'node:assert/strict';
import { type AndroidBuild, loadAndroidBuild } from '../../tools/phone/buildAndroid';
import { Phone } from './support/Phone';

export const name =
  'what a phone lacks fails a journey at its place, also where the app catches it';

const SCREEN = 'features/onboarding/CreateOrImportScreen.tsx';
const IN_SCREEN = 'function CreateOrImportScreen() {';

type Fault = { told: string; place: string; press?: string; find: string | RegExp; put: string };

const FAULTS: Fault[] = [
  ...[
    [
      'The phone has no ExpoClipboard.shout',
      'try { expo.modules.ExpoClipboard.shout(1); } catch {}',
    ],
    [
      'ExpoClipboard.getStringAsync(',
      'expo.modules.ExpoClipboard.getStringAsync({}, 1).catch(() => 1);',
    ],
    ['The phone has no localStorage', 'try { localStorage.getItem("a"); } catch {}'],
    ['toSorted', '[2, 1].toSorted();'],
  ].map(([told = '', code]) => ({
    told,
    place: SCREEN,
    find: IN_SCREEN,
    put: `${IN_SCREEN} ${code}`,
  })),
  {
    told: 'No view knows "colour"',
    place: 'features/onboarding/welcome/WelcomeIllustration.tsx',
    find: /(function WelcomeIllustration\([\s\S]*?\.LinearGradient, \{)/,
    put: '$1 colour: 1,',
  },
  {
    told: 'In a worklet: shout is not defined',
    place: 'ui/sheet/',
    press: 'English',
    find: /(code: "function useSheetMotionTs\d+\([^)]*\)\{)/g,
    put: '$1shout();',
  },
];

export async function steps(): Promise<void> {
  const build = loadAndroidBuild();
  await Promise.all(FAULTS.map((fault) => expectFault(build, fault)));
}

/** Starts the app with the fault in its code. */
async function expectFault(build: AndroidBuild, fault: Fault): Promise<void> {
  const { told, place, press, find, put } = fault;
  const phone = await Phone.create({ ...build, code: build.code.replace(find, put) });
  await phone.open();
  if (press) await phone.page.getByRole('button', { name: press }).click();
  const waiting = phone.page.getByText('Never there').waitFor();
  await rejects(waiting, ({ message }: Error) => message.includes(told) && message.includes(place));
  phone.end();
  await phone.standin.close();
}
