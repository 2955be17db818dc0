/*
 * Types into the e-mail form's hook as a user would, one letter per render, and checks which
 * allowed domain the address lands on and whether a code may be sent.
 */
import { act, renderHook } from '@testing-library/react-native';
import { initI18n } from '@/ui/i18n/i18n';
import { useEmailVerification } from './useEmailVerification';

beforeAll(initI18n);

test('an address can be typed letter by letter, with its domain or with a chosen one', () => {
  const scope = { allowedDomains: ['mail.example', 'mail.example.uk'] };
  const props = { scope, requireCurrent: () => {}, onReload: () => {} } as never;
  const { result } = renderHook(() => useEmailVerification(props));
  const type = (text: string) => {
    for (const letter of text)
      act(() => result.current.changeAddress(result.current.address + letter));
  };
  type('me@mail.example.uk');
  expect(result.current).toMatchObject({ domain: 'mail.example.uk', canSend: true });
  // Choosing a domain cuts the typed one off, which leaves "me"; the @ typed afterwards outweighs
  // the choice again.
  act(() => result.current.chooseDomain('mail.example'));
  expect(result.current).toMatchObject({ address: 'me', domain: 'mail.example', canSend: true });
  type('@elsewhere.example');
  expect(result.current).toMatchObject({ domain: null, canSend: false });
});
