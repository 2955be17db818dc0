/*
 * Renders the dialogs and works them by label, role and text, as a user would. The language is set
 * to English once for the whole file, because the lookups use the English texts. Tests that depend
 * on kept state rerender the same instance with another `isOpen`, since a fresh mount would start
 * empty anyway and prove nothing.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { captureTags } from '@/platform/screen-capture/screenCapture.node';
import { changeLanguage, initI18n } from '../i18n/i18n';
import { renderWithUi } from '../testing/renderWithUi';
import { AlertModal, shouldStackButtons } from './AlertModal';
import { MnemonicEducationGate } from './MnemonicEducationGate';
import { PasswordModal } from './PasswordModal';
import { UpdateModal } from './UpdateModal';

const noop = () => {};

beforeAll(async () => {
  initI18n();
  await changeLanguage('en');
});
// The education gate counts with `setTimeout`; fake timers let its test step through the seconds
// without waiting.
beforeEach(() => jest.useFakeTimers());

test('the password dialog takes no short password, hands a long one over once and forgets it', async () => {
  const onConfirm = jest.fn();
  const dialog = (isOpen: boolean) => (
    <PasswordModal title="Passcode" isOpen={isOpen} onClose={noop} onConfirm={onConfirm} />
  );
  const { rerender } = renderWithUi(dialog(true));
  const field = () => screen.getByLabelText('Passcode');
  // One character short. Both the keyboard's submit and the button are tried, as they reach
  // `confirm` by different ways.
  fireEvent.changeText(field(), '12345');
  fireEvent(field(), 'submitEditing');
  fireEvent.press(screen.getByText('Confirm'));
  expect(onConfirm).not.toHaveBeenCalled();
  fireEvent.changeText(field(), '123456');
  fireEvent(field(), 'submitEditing');
  // Compares the whole call list, so a second hand-over would fail as well.
  expect(onConfirm.mock.calls).toEqual([['123456']]);
  expect(field().props.value).toBe('');

  // Typed but not submitted, so that closing has something to clear.
  fireEvent.changeText(field(), '999999');
  // An empty async `act` lets pending effects and promises settle before the tags are counted.
  await act(async () => {});
  expect(captureTags.size).toBe(1);
  rerender(dialog(false));
  await act(async () => {});
  expect(captureTags.size).toBe(0);
  rerender(dialog(true));
  expect(field().props.value).toBe('');
});

test('the education gate opens after the countdown and all three ticks, and starts afresh', () => {
  const onConfirm = jest.fn();
  const gate = (isOpen: boolean) => (
    <MnemonicEducationGate isOpen={isOpen} onClose={noop} onConfirm={onConfirm} countdownSec={2} />
  );
  const { rerender } = renderWithUi(gate(true));
  const tickAll = () => screen.getAllByRole('checkbox').forEach((row) => void fireEvent.press(row));
  // With every row ticked first, only the countdown can hold back the press that follows.
  tickAll();
  fireEvent.press(screen.getByText('Please read (2s)'));
  // One `act` for each second: the hook sets its next timer in an effect, after the previous tick
  // has rendered.
  for (let second = 0; second < 2; second += 1) act(() => jest.advanceTimersByTime(1000));
  fireEvent.press(screen.getByText('I understand, show my phrase'));
  // A single call in total also proves that the early press did nothing.
  expect(onConfirm).toHaveBeenCalledTimes(1);

  rerender(gate(false));
  rerender(gate(true));
  expect(screen.getByText('Please read (2s)')).toBeOnTheScreen();
  expect(screen.queryAllByRole('checkbox', { checked: true })).toHaveLength(0);
});

test('an alert runs its action and then closes, and shows known texts in the language', () => {
  // One shared list records the order across all three callbacks.
  const calls: string[] = [];
  renderWithUi(
    <AlertModal
      isOpen
      onClose={() => calls.push('close')}
      title="系统繁忙"
      onConfirm={() => calls.push('confirm')}
      onCancel={() => calls.push('cancel')}
    />,
  );
  expect(screen.getByText('System busy')).toBeOnTheScreen();
  // `isOpen` is fixed, so the alert stays after the first press and the second button can be tried
  // too.
  fireEvent.press(screen.getByText('Confirm'));
  fireEvent.press(screen.getByText('Cancel'));
  expect(calls).toEqual(['confirm', 'close', 'cancel', 'close']);
  // 2 + 2 characters stay within the limit of 8; 7 + 6 go over it.
  expect([shouldStackButtons('确认', '取消'), shouldStackButtons('Confirm', 'Cancel')]).toEqual([
    false,
    true,
  ]);
});

describe('the update dialog', () => {
  // 1.0 to 1.1 keeps the same major number, so the titles follow the update type.
  const versionInfo = {
    updateType: 'force',
    currentVersion: '1.0',
    latestVersion: '1.1',
    downloadUrl: 'https://example.com/app.apk',
  } as const;

  test('a forced update cannot be put off', () => {
    const onClose = jest.fn();
    renderWithUi(
      <UpdateModal
        visible
        versionInfo={versionInfo}
        onPackageUpdate={async () => {}}
        onClose={onClose}
      />,
    );
    expect(screen.queryByText('Later')).toBeNull();
    // The option lets the query find the backdrop even if it is hidden from accessibility.
    fireEvent.press(screen.getByTestId('dialog-backdrop', { includeHiddenElements: true }));
    expect(onClose).not.toHaveBeenCalled();
  });

  test('a failed download says why and can be tried again', async () => {
    // Reports a fraction above 1 before it fails, so the run also covers an out-of-range progress.
    const fail = jest.fn(async (_url: string, onProgress: (fraction: number) => void) => {
      onProgress(1.5);
      throw new Error('No space left');
    });
    renderWithUi(
      <UpdateModal
        visible
        versionInfo={versionInfo}
        onPackageUpdate={fail}
        showsDownloadProgress
      />,
    );
    // The async `act` waits until the rejection has been caught and the alert drawn.
    await act(async () => void fireEvent.press(screen.getByText('Update now')));
    expect(screen.getByText('No space left')).toBeOnTheScreen();
    // This "Confirm" belongs to the failure alert; the button behind it must be back at its idle
    // text.
    fireEvent.press(screen.getByText('Confirm'));
    expect(screen.getByText('Update now')).toBeOnTheScreen();
  });
});
