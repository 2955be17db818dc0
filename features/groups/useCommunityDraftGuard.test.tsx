/*
 * Checks when the guard lets a user out of a form, asks first, or holds them. The navigation hooks
 * are mocked: `usePreventRemove` stores the callback that the guard hands over, and `leave` calls
 * it as a navigator would on a back action. Whether the user got out is read from the mocked
 * dispatch.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { usePreventRemove } from 'expo-router/react-navigation';
import { pressAlertButton, shownAlerts } from '@/platform/system-alert/systemAlert.node';
import { i18n, initI18n } from '@/ui/i18n/i18n';
import { Text } from '@/ui/text/Text';
import { UiKitProvider } from '@/ui/toolkit/UiKitProvider';
import { useCommunityDraftGuard } from './useCommunityDraftGuard';

type Hold = Parameters<typeof usePreventRemove>[1];

const mockGo = jest.fn();
/**
 * Stays undefined while the guard holds nothing; `leave` then calls no callback.
 */
let mockHold: Hold | undefined;

jest.mock('expo-router', () => ({
  useIsFocused: () => true,
  useNavigation: () => ({ dispatch: mockGo }),
}));
jest.mock('expo-router/react-navigation', () => ({
  usePreventRemove: (isHeld: boolean, hold: Hold) => {
    mockHold = isHeld ? hold : undefined;
  },
}));

const action = { type: 'GO_BACK' };

/** Opens a form and tries to leave it. */
function leave(state: Parameters<typeof useCommunityDraftGuard>, isSaved = false) {
  // One test may leave several times, so calls from the previous attempt are dropped.
  mockGo.mockReset();
  function Form() {
    const { dialog, allowLeave } = useCommunityDraftGuard(...state);
    return (
      <>
        <Text onPress={allowLeave}>Save</Text>
        {dialog}
      </>
    );
  }
  render(<Form />, { wrapper: UiKitProvider });
  if (isSaved) fireEvent.press(screen.getByText('Save'));
  act(() => mockHold?.({ data: { action } }));
}

beforeAll(async () => {
  initI18n();
  await i18n.changeLanguage('en');
});

test('edits are given up only after a question, and without one once they were saved', () => {
  leave([true]);
  expect(mockGo).not.toHaveBeenCalled();
  fireEvent.press(screen.getByText('Discard'));
  expect(mockGo).toHaveBeenCalledWith(action);
  // The form is still dirty here, so the hold is called, yet it dispatches at once because Save
  // has run `allowLeave`.
  leave([true], true);
  expect(mockGo).toHaveBeenCalledWith(action);
});

test('a write without an outcome holds the user, until a repeat of it has failed', () => {
  // The arguments are dirty, pending and mayLeave. Without the third the alert has only the button
  // to stay; with it, a second one leads out.
  leave([false, true]);
  expect(shownAlerts.at(-1)?.buttons).toHaveLength(1);
  leave([false, true, true]);
  expect(mockGo).not.toHaveBeenCalled();
  pressAlertButton('Leave for now');
  expect(mockGo).toHaveBeenCalledWith(action);
});
