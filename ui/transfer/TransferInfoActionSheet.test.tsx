/*
 * Renders the transfer sheet and presses its buttons by their English labels, to pin down when a
 * confirmation reaches the caller: not while the analysis runs, not once the sheet is closed, and
 * for a blocked transfer only after a second dialog. The last test skips rendering and checks the
 * function that picks the confirm button's tone. All start from one base confirmation without a
 * verdict and override single fields of it.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { changeLanguage, initI18n } from '../i18n/i18n';
import { renderWithUi } from '../testing/renderWithUi';
import type { SecurityAnalysis } from './securityAnalysis';
import { TransferInfoActionSheet } from './TransferInfoActionSheet';
import { getVerdictTone, type TransferConfirmation } from './transferSummary';

const verdict = (
  riskLevel: SecurityAnalysis['riskLevel'],
  action: SecurityAnalysis['action'],
): SecurityAnalysis => ({ riskLevel, action, summary: '', txType: '', display: {} });

const confirmation: TransferConfirmation = {
  securityAnalysisEnabled: true,
  securityAnalysisLoading: false,
  transferSummary: {
    tokenSymbol: 'ETH',
    amount: '1',
    fromAddress: '0xa',
    toAddress: '0xb',
    signingAccount: null,
  },
};

/**
 * The callbacks are bare mocks, so no press changes isOpen. A test closes or reopens the same
 * mounted sheet through show, which keeps the component's state between renders.
 */
function open(changes: Partial<TransferConfirmation>) {
  const onConfirm = jest.fn();
  const onCancel = jest.fn();
  const sheet = (isOpen: boolean) => (
    <TransferInfoActionSheet
      {...confirmation}
      {...changes}
      isOpen={isOpen}
      onConfirm={onConfirm}
      onCancel={onCancel}
    />
  );
  const { rerender } = renderWithUi(sheet(true));
  return { onConfirm, onCancel, show: (isOpen: boolean) => rerender(sheet(isOpen)) };
}
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

beforeAll(async () => {
  initI18n();
  await changeLanguage('en');
});

test.each([true, false])(
  'a blocked transfer needs a second confirmation (analysis shown: %s)',
  (securityAnalysisEnabled) => {
    const securityAnalysis = verdict('high', 'block');
    const { onConfirm, onCancel } = open({ securityAnalysis, securityAnalysisEnabled });
    press('Confirm');
    // This Cancel belongs to the warning: it closes the warning and leaves the sheet, so neither
    // callback runs.
    press('Cancel');
    expect(onConfirm).not.toHaveBeenCalled();
    expect(onCancel).not.toHaveBeenCalled();

    press('Confirm');
    press('Continue anyway');
    expect(onConfirm).toHaveBeenCalledTimes(1);
    // isOpen is still true here, so the warning has to go away without the sheet being closed.
    expect(screen.queryByText('Continue anyway')).toBeNull();
  },
);

test('a warning ends with its transfer, and a closing sheet confirms nothing', () => {
  const { show } = open({ securityAnalysis: verdict('high', 'block') });
  press('Confirm');
  show(false);
  show(true);
  expect(screen.queryByText('Continue anyway')).toBeNull();

  const { onConfirm, show: showNext } = open({});
  showNext(false);
  // getByRole throws when nothing matches, so the button is still there after closing; pressing it
  // must do nothing.
  press('Confirm');
  expect(onConfirm).not.toHaveBeenCalled();
});

test('nothing can be confirmed while the analysis runs', () => {
  const { onConfirm } = open({ securityAnalysisLoading: true });
  press('Confirm');
  expect(onConfirm).not.toHaveBeenCalled();
});

test('only a settled verdict colours the confirm button', () => {
  const tone = (changes: Partial<TransferConfirmation>) =>
    getVerdictTone({ ...confirmation, ...changes });
  expect(tone({ securityAnalysis: verdict('low', 'block') })).toBe('block');
  expect(tone({ securityAnalysis: verdict('high', 'caution') })).toBe('high');
  expect(tone({ securityAnalysis: verdict('unknown', 'caution') })).toBe('none');
  const securityAnalysis = verdict('high', 'block');
  expect(tone({ securityAnalysis, securityAnalysisLoading: true })).toBe('none');
  expect(tone({ securityAnalysis, securityAnalysisEnabled: false })).toBe('none');
});
