/*
 * Drives the confirmation hook through a small page, with the scene's activity supplied by
 * context. The tests hold two rules: one question is confirmed at most once, and a question
 * doesn't outlive its chat's time in front.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { NativeImSceneActivityContext } from '@/im/session/sceneFocus';
import { renderWithUi } from '@/ui/testing/renderWithUi';
import { Text } from '@/ui/text/Text';
import { useNativeImConfirmation } from './useNativeImConfirmation';

// Navigation focus stays true, so `selected` is all that changes between renders.
jest.mock('expo-router', () => ({ useIsFocused: () => true }));

const onConfirm = jest.fn();
const request = {
  title: 'Leave?',
  message: '',
  cancelLabel: 'Stay',
  confirmLabel: 'Leave',
  onConfirm,
};

function Page() {
  const { showNativeImConfirmation, confirmationDialog } = useNativeImConfirmation();
  return (
    <>
      <Text onPress={() => showNativeImConfirmation(request)}>Ask</Text>
      {confirmationDialog}
    </>
  );
}

const chat = (selected: boolean) => (
  <NativeImSceneActivityContext value={{ selected, visible: true }}>
    <Page />
  </NativeImSceneActivityContext>
);

beforeEach(() => onConfirm.mockClear());

test('two quick presses confirm once', () => {
  renderWithUi(chat(true));
  fireEvent.press(screen.getByText('Ask'));
  const button = screen.getByRole('button', { name: 'Leave' });
  // One `act` around both presses keeps the dialog from being redrawn between them, so the second
  // press meets the same question.
  act(() => {
    fireEvent.press(button);
    fireEvent.press(button);
  });
  expect(onConfirm).toHaveBeenCalledTimes(1);
  expect(screen.queryByText('Leave?')).toBeNull();

  // The same `request` object is asked again. It must count as a new question, or the guard
  // against double presses would swallow this one.
  fireEvent.press(screen.getByText('Ask'));
  fireEvent.press(screen.getByRole('button', { name: 'Leave' }));
  expect(onConfirm).toHaveBeenCalledTimes(2);
});

test('a chat that goes to the back takes its question along', () => {
  const { rerender } = renderWithUi(chat(true));
  fireEvent.press(screen.getByText('Ask'));
  rerender(chat(false));
  // Coming back to the front shows that the question was dropped, not just hidden.
  rerender(chat(true));
  expect(screen.queryByText('Leave?')).toBeNull();
  expect(onConfirm).not.toHaveBeenCalled();
});
