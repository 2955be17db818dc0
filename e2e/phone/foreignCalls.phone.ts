import { loadAndroidBuild } from '../../tools/phone/buildAndroid';
import { until } from '../support/until';
import { Phone } from './support/Phone';

export const name =
  'what a phone lacks is told with its place, also where the app catches the error';

const SCREEN = 'features/onboarding/CreateOrImportScreen.tsx';

/** Code of the first screen, and what becomes of it. */
const CALLS = {
  'try { expo.modules.ExpoClipboard.shout(1); } catch {}': 'The phone has no ExpoClipboard.shout',
  'expo.modules.ExpoClipboard.getStringAsync({}, 1).catch(() => 1);':
    'ExpoClipboard.getStringAsync(',
  'try { localStorage.getItem("a"); } catch {}': 'The phone has no localStorage',
  'setTimeout(() => [2, 1].toSorted());': 'toSorted is not a function',
};
const FAULTS = [
  ...Object.values(CALLS).map((told) => ({ told, place: SCREEN })),
  { told: 'No view knows "colour"', place: 'features/onboarding/welcome/WelcomeIllustration.tsx' },
  { told: 'In a worklet: shout is not defined', place: 'ui/sheet/' },
];

export async function steps(): Promise<void> {
  const build = loadAndroidBuild();
  const code = build.code
    .replace(/function CreateOrImportScreen\(\) \{/, `$& ${Object.keys(CALLS).join(' ')}`)
    .replace(/function WelcomeIllustration\([\s\S]*?\.LinearGradient, \{/, '$& colour: 1,')
    .replace(/code: "function useSheetMotionTs\d+\([^)]*\)\{/g, '$&shout();');
  const phone = await Phone.create({ ...build, code });
  for (const { told } of FAULTS) phone.expectFault(told);
  await phone.open();
  await phone.page.getByRole('button', { name: 'English' }).click();
  for (const { told, place } of FAULTS) {
    await until(() => phone.faults.some((text) => text.includes(told) && text.includes(place)));
  }
  await phone.close();
}
