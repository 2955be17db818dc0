/*
 * Checks through the rendered icons when a remote picture is shown and when the fallback or a
 * bundled drawing takes its place.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { TESSAMUND_SITES } from '@/config/deployment';
import { advanceClock } from '@/platform/clock/clock.node';
import { renderWithUi } from '@/ui/testing/renderWithUi';
import { DappIcon } from './DappIcon';

/**
 * The tiles are aria-hidden, so text queries need this to find the letter in them.
 */
const hidden = { includeHiddenElements: true };
const pictures = () => screen.UNSAFE_queryAllByType(Image);
/**
 * These codes have no bundled drawing, and the icon address is the same for all, with spaces
 * around it.
 */
const dapp = (name: string, launchUrl = 'https://dapp.example/') => ({
  code: name,
  name,
  iconUrl: ' https://dapp.example/icon.png ',
  launchUrl,
});

test('a picture that fails is given up by all icons, and tried again later', () => {
  const icons = () => (
    <>
      <DappIcon dapp={dapp('One')} size={31} />
      <DappIcon dapp={dapp('Two')} size={48} />
    </>
  );
  const { rerender } = renderWithUi(icons());
  expect(pictures()).toHaveLength(2);
  // Only the first picture reports an error, yet both must go, as they share the address.
  for (const picture of pictures().slice(0, 1)) fireEvent(picture, 'error');
  expect(pictures()).toHaveLength(0);
  expect(screen.getByText('O', hidden)).toBeTruthy();
  advanceClock(180_000);
  rerender(icons());
  expect(pictures()).toHaveLength(2);
});

test("the sibling service's site has the app's own picture, other sites of its domain have not", () => {
  const site = TESSAMUND_SITES[0]?.origin ?? '';
  renderWithUi(<DappIcon dapp={dapp('Tessamund', `${site}/markets`)} size={31} />);
  expect(pictures()).toHaveLength(0);
  // Only the first double slash is replaced, which puts "other." before the host and so makes
  // another origin.
  renderWithUi(<DappIcon dapp={dapp('Other', site.replace('//', '//other.'))} size={31} />);
  expect(pictures()).toHaveLength(1);
});
