/*
 * Tests the button together with its dialog, through what a user can press and read. The target's
 * text serves as the sign that the dialog is open. Opening and confirming are the same press,
 * since both buttons bear the action's name.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { renderWithUi } from '@/ui/testing/renderWithUi';
import { SecurityActionButton } from './SecurityActionButton';

const onConfirm = jest.fn();
const button = (props: Partial<ComponentProps<typeof SecurityActionButton>> = {}) => (
  <SecurityActionButton
    action="revoke_device"
    scopeKey="7:1"
    allowed
    target="Device: 12"
    busy={false}
    onConfirm={onConfirm}
    {...props}
  />
);
/** The button, or the dialog's of the same name while that lies over it. */
const press = () =>
  fireEvent.press(screen.getByRole('button', { name: t('accountSecurity.action_revoke_device') }));
const reason = () => screen.getByLabelText(t('accountSecurity.reasonInput'));

beforeAll(initI18n);
// The mock is shared by the tests, so calls from one would otherwise count in the next.
beforeEach(() => onConfirm.mockClear());

// The first press opens the dialog, the second confirms. The spaces around " lost " must survive,
// so nothing on the way may trim.
test('the reason goes along as it was typed', () => {
  renderWithUi(button());
  press();
  fireEvent.changeText(reason(), ' lost ');
  press();
  expect(onConfirm.mock.calls).toEqual([[' lost ']]);
  expect(screen.queryByText('Device: 12')).toBeNull();
});

test('a question about an account that has changed since is withdrawn, with what was typed', () => {
  const { rerender } = renderWithUi(button());
  press();
  fireEvent.changeText(reason(), 'lost');
  // Only the scope differs, 7:1 against 7:2, which is enough to make it another question.
  rerender(button({ scopeKey: '7:2' }));
  expect(screen.queryByText('Device: 12')).toBeNull();
  press();
  expect(reason().props.value).toBe('');
});

test('what is not known to be allowed, or comes while something runs, is not done', () => {
  const { rerender } = renderWithUi(button({ allowed: undefined }));
  press();
  expect(screen.queryByText('Device: 12')).toBeNull();

  // Now the dialog opens, and work starts while it is up: neither confirming nor closing may have
  // an effect, so the target is still there at the end.
  rerender(button());
  press();
  rerender(button({ busy: true }));
  press();
  for (const close of screen.getAllByRole('button', { name: t('common.close') })) {
    fireEvent.press(close);
  }
  expect(onConfirm).not.toHaveBeenCalled();
  screen.getByText('Device: 12');
});
