/*
 * Checks that the card words device and address to suit whoever caused the record. Each case
 * changes a few fields of one base record and names the messages that must and must not appear.
 */
import { screen } from '@testing-library/react-native';
import { initI18n } from '@/ui/i18n/i18n';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';
import { renderWithUi } from '@/ui/testing/renderWithUi';
import type { SecurityEvent } from '../records/securityEvent';
import { SecurityEventCard } from './SecurityEventCard';

/**
 * The device flag is set for all cases, so a missing mark is due to the role and not to the flag.
 * The reason is a code that the card has to show unchanged.
 */
const event: SecurityEvent = {
  id: 5,
  kind: 'login',
  result: 'success',
  reason: 'SOMETHING_NEW',
  deviceId: '1',
  sessionId: '2',
  at: '2026-03-01T10:00:00Z',
  ip: '10.0.0.1',
  ipSource: 'direct',
  os: 'Android 16',
  model: 'Phone',
  appVersion: '2.6.0',
  authMethod: 'wallet',
  metadataSource: 'client_reported',
  location: 'Hanoi',
  read: true,
  currentDevice: true,
};

const OWN_DEVICE = 'accountSecurity.currentDevice';
const MAYBE_OWN_DEVICE = 'accountSecurity.associatedCurrentDevice';

// The tests look for translated texts, so the translations must be ready first.
beforeAll(initI18n);

test.each<[string, Partial<SecurityEvent>, MessageKey[], MessageKey[]]>([
  [
    'the user’s own phone',
    {},
    [OWN_DEVICE, 'accountSecurity.ip'],
    ['accountSecurity.adminSourceNotice'],
  ],
  [
    'somebody who tried to sign in',
    { actorRole: 'credential_attempt' },
    [MAYBE_OWN_DEVICE],
    [OWN_DEVICE],
  ],
  [
    'an administrator, whose device is never the user’s',
    { actorRole: 'platform_admin', metadataSource: 'unavailable' },
    ['accountSecurity.adminSourceNotice', 'accountSecurity.adminIp'],
    [OWN_DEVICE, MAYBE_OWN_DEVICE, 'accountSecurity.ip'],
  ],
])('a record tells whose device and address it shows: %s', (_, change, shown, hidden) => {
  renderWithUi(<SecurityEventCard event={{ ...event, ...change }} busy={false} />);
  // getByText throws when there is no match, which makes it a check in itself; absence needs
  // queryByText, which gives null.
  for (const key of shown) screen.getByText(t(key));
  for (const key of hidden) expect(screen.queryByText(t(key))).toBeNull();
  screen.getByText('SOMETHING_NEW');
});
