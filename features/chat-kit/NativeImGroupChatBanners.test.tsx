/*
 * Renders the group banners inside a route, with a live room and a short-lived announcement, and
 * checks that both show and that the announcement leaves by itself. The other controllers are
 * fixed objects with nothing to tell.
 */
import { act, screen } from '@testing-library/react-native';
import type { ImGroupGovernanceController } from '@/im/session/groups/useImGroupGovernance';
import { clock } from '@/platform/clock/clock';
import { i18n, initI18n } from '@/ui/i18n/i18n';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { NativeImGroupChatBanners } from './NativeImGroupChatBanners';

beforeAll(async () => {
  initI18n();
  await i18n.changeLanguage('en');
});

const nothing = async () => {};
/**
 * With `pin` null the pin banner renders nothing, so neither `refresh` nor `remove` is called.
 */
const PIN = {
  groupId: 'g1',
  pin: null,
  source: undefined,
  busy: false,
  canManage: false,
  error: false,
  errorMessage: null,
  refresh: nothing,
  remove: nothing,
};
/** The service knows nothing of handovers and closures. */
const GOVERNANCE = { state: null, knownLegacy: true } as ImGroupGovernanceController;
const MENTIONS = { pending: [], kind: 'me', openNext: () => {} } as const;

test('a broadcast can be watched, and an announcement goes when its time is over', async () => {
  // The expiry is counted from the app's `clock`, a minute ahead of it.
  const info = {
    liveRoom: { id: 'r1', name: 'On the summit', broadcastStatus: 'live' },
    announcement: 'Sunday at nine',
    announcementExpiresAt: new Date(clock.now() + 60_000).toISOString(),
  };
  const Banners = () => (
    <NativeImGroupChatBanners
      groupId="g1"
      governance={GOVERNANCE}
      info={info}
      pin={PIN}
      mentions={MENTIONS}
    />
  );
  renderRoutes({ chat: Banners }, '/chat');
  // Lets pending promises and effects finish before the first look at the screen.
  await act(async () => {});
  expect(screen.getByLabelText('On the summit · Watch')).toBeOnTheScreen();
  expect(screen.getByText('Sunday at nine')).toBeOnTheScreen();
  // 60,050 ms is just past the 60,000 ms the announcement lasts, so a timer set for the expiry has
  // run by then.
  await act(async () => jest.advanceTimersByTime(60_050));
  expect(screen.queryByText('Sunday at nine')).toBeNull();
});
