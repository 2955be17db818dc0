/*
 * Checks that the error sheet keeps its words while it closes and takes new ones when it opens
 * again. It renders the sheet three times with a changing error and compares the texts found on
 * the screen.
 */
import { screen } from '@testing-library/react-native';
import { renderWithUi } from '@/ui/testing/renderWithUi';
import type { UCardController } from '../controller/ucardController';
import { initialUCardState } from '../controller/ucardState';
import { UCardErrorSheet } from './UCardErrorSheet';

test('a sheet that slides out still tells of the failure that it was closed with', () => {
  // One argument drives both props, so null clears the error and closes the sheet in the same
  // render.
  const sheet = (error: string | null) => {
    const recovery = { readDiagnostics: () => null };
    const state = { ...initialUCardState, selectedAddress: '', recovery, error };
    const controller = state as unknown as UCardController;
    return (
      <UCardErrorSheet controller={controller} isOpen={error !== null} onVerifyWallet={jest.fn()} />
    );
  };
  const { rerender } = renderWithUi(sheet('WRONG_PIN'));
  const shown = JSON.stringify(readTexts());
  rerender(sheet(null));
  expect(JSON.stringify(readTexts())).toBe(shown);
  // Proves that the comparison above can fail: another error has to change the texts.
  rerender(sheet('UCARD_NOT_OPEN'));
  expect(JSON.stringify(readTexts())).not.toBe(shown);
});

/**
 * Hidden elements count too, since a closing sheet may already be hidden from accessibility.
 */
function readTexts() {
  return screen
    .getAllByText(/./, { includeHiddenElements: true })
    .map(({ props }) => props.children);
}
