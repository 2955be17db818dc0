/** Runs the journey whose file it is given, and tells its parent what went wrong. */
import { DEPLOYMENT_PLACEHOLDER, loadAndroidBuild } from '../../tools/phone/buildAndroid';
import { Phone, type PhoneJourney } from './support/Phone';

async function run(): Promise<string | null> {
  const { steps, deployment }: PhoneJourney = await import(process.argv[2] ?? '');
  const build = loadAndroidBuild();
  if (deployment === 'open') build.code = build.code.replaceAll(DEPLOYMENT_PLACEHOLDER, 'false');
  const phone = await Phone.create(build);
  process.on('unhandledRejection', (error) => phone.noteFault(error));
  process.on('uncaughtException', (error) => phone.noteFault(error));
  try {
    await steps(phone);
    await phone.close();
    return null;
  } catch (error) {
    return phone.describe(error);
  }
}

run().then((failure) => {
  process.send?.(failure, () => process.exit());
});
