/*
 * Checks what the browser menu calls and in which order. `openMenu` hands out callbacks that write
 * their names into one shared list, so a single comparison covers both. `isOpen` stays true
 * whatever is called, which lets a test press several buttons in a row.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { clipboard } from '@/platform/clipboard/clipboard';
import { changeLanguage, initI18n } from '../i18n/i18n';
import { renderWithUi } from '../testing/renderWithUi';
import { BrowserActionSheet } from './BrowserActionSheet';

/**
 * The async `act` lets promises started by the press, such as a clipboard write, settle before the
 * next line looks.
 */
const press = (name: string) =>
  act(async () => void fireEvent.press(screen.getByRole('button', { name })));

function openMenu(connectedAddress?: string) {
  const calls: string[] = [];
  const call = (name: string) => () => void calls.push(name);
  renderWithUi(
    <BrowserActionSheet
      isOpen
      onCancel={call('cancel')}
      onClose={call('close')}
      connectedAddress={connectedAddress}
      onSelectAccount={call('account')}
      selectedDapp={{ url: 'https://swap.example.com' }}
      webviewRef={{
        current: { injectJavaScript: call('clear storage'), reload: call('reload') },
      }}
    />,
  );
  // Later presses still add to this same array.
  return calls;
}

beforeAll(async () => {
  initI18n();
  await changeLanguage('en');
});

test('the menu is closed before another sheet opens, and after the page has been cleared', async () => {
  const calls = openMenu('0x52908400098527886E0F7030069857D2E4169EE7');
  await press('Switch account');
  await press('Clear site data');
  // Switching gives the first two entries and clearing the other three, with its own "close" at
  // the end.
  expect(calls).toEqual(['close', 'account', 'clear storage', 'reload', 'close']);
});

test('a site that is not connected has no connection to change', () => {
  openMenu();
  expect(screen.queryByRole('button', { name: 'Switch account' })).toBeNull();
});

test('the menu stays open when a link could not be copied', async () => {
  const calls = openMenu();
  // Only the first write fails, so the second press shows that the menu does close after a
  // successful copy.
  jest.spyOn(clipboard, 'write').mockRejectedValueOnce(new Error('CLIPBOARD_BUSY'));
  await press('Copy link');
  expect(calls).toEqual([]);
  await press('Copy link');
  expect(calls).toEqual(['close']);
});
