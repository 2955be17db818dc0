/*
 * Runs the built scripts in a test page of Jumper's origin and reads back what that page then
 * holds. Timers fire only when `passTime` moves the page's clock.
 */
import { JUMPER_ORIGIN } from '@/config/deployment';
import { openPage } from '../testing/openPage';
import { buildEnsureProviderConnectedScript } from './buildEnsureProviderConnectedScript';
import { buildInjectedProviderScript } from './buildInjectedProviderScript';
import { buildThemeEventScript } from './buildThemeEventScript';

const ADDRESS = `0x${'a'.repeat(40)}`;

function openJumper() {
  const page = openPage(JUMPER_ORIGIN);
  // The auto-connect and theme steps are added because `autoConnectOrigin` is set, and they run
  // because it equals the page's origin.
  page.begin(
    buildInjectedProviderScript({
      providerAddress: ADDRESS,
      providerOrigin: JUMPER_ORIGIN,
      autoConnectOrigin: JUMPER_ORIGIN,
      currentChainId: '0x1',
      walletUuid: '',
      walletIcon: '',
      zantAppBridgeOrigin: null,
      activityToken: '',
      currentAddress: '',
      chainAddresses: [],
      colorMode: 'dark',
      themePalette: {},
      language: 'en',
      developmentLoggingEnabled: true,
    }),
  );
  return page;
}

test('a listener that comes late hears of the connection once', () => {
  const page = openJumper();
  page.run(`heard = 0; ethereum.on('connect', () => { heard += 1; })`);
  page.passTime(0);
  expect(page.run('heard')).toBe(1);
  // The repeat is already done, so this listener schedules nothing, and a sync of the same account
  // must not emit again either.
  page.run(`ethereum.on('connect', () => { heard += 1; })`);
  page.passTime(0);
  page.run(buildEnsureProviderConnectedScript({ address: ADDRESS, chainId: '0x1' }));
  expect(page.run('heard')).toBe(1);
});

test('the site cannot leave the colours of the app', async () => {
  const page = openJumper();
  const mode = () => page.run(`localStorage.getItem('jumper-mode')`);
  // The lock turns the first write into 'dark' and ignores the second; the last two reach the
  // original `setItem`.
  page.run(`localStorage.setItem('jumper-mode', 'light');
    localStorage.setItem('jumper-theme-store', 'own');
    localStorage.setItem('other', 'kept');
    sessionStorage.setItem('jumper-mode', 'light');`);
  expect(mode()).toBe('dark');
  page.run(`localStorage.removeItem('jumper-mode')`);
  expect(mode()).toBe('dark');
  // `join` writes null as nothing, so the leading comma stands for a theme store without an item.
  expect(
    page.run(`[localStorage.getItem('jumper-theme-store'), localStorage.getItem('other'),
      sessionStorage.getItem('jumper-mode')].join()`),
  ).toBe(',kept,light');

  page.run(`document.documentElement.setAttribute('data-mui-color-scheme', 'light')`);
  // A MutationObserver reports after the script that made the change, so the test waits before it
  // reads the class.
  await new Promise((resolve) => setImmediate(resolve));
  expect(page.run('document.documentElement.className')).toBe('dark');
  // The lock is in place by now, so this run only changes its value. The 400 ms let the last
  // timers of both runs fire, and those of the first must apply 'light' too.
  page.run(buildThemeEventScript({ theme: 'light', palette: { textPrimary: 'red' } }));
  page.passTime(400);
  expect(mode()).toBe('light');
  expect(
    page.run(`document.documentElement.style.getPropertyValue('--zant-app-text-primary')`),
  ).toBe('red');
});
