import { deepEqual, equal, ok } from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { until } from './support/until';
import { createWallet } from './support/wallet';

export const name =
  'pictures, films, voice messages and documents of a chat are looked at, heard, saved and opened';

const FILM = readFileSync('tools/standin/ticket/media/daily.webm');
const STRANGER = 'https://stranger.example/who-looks.png';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors } = app;
  const { messaging, faults, requests } = standin;
  const { friend, store } = messaging;
  const button = (label: string | RegExp) => page.getByRole('button', { name: label });
  const countDownloads = (variant: string) =>
    requests.filter(({ path }) => path.startsWith('/im-media/') && path.includes(variant)).length;
  const waitForFilm = () =>
    page.waitForFunction(() => {
      const film = document.querySelector('video');
      return film !== null && !film.paused && film.currentTime > 0;
    });
  const asked: string[] = [];
  page.on('request', (request) => asked.push(request.url()));

  await createWallet(app);
  await openMessages(app);
  const picture = await paintPicture(app);
  friend.send('RC:ImgMsg', { remote: STRANGER, name: 'who-looks.png' });
  await button(/^Mei/).click();
  await button('View picture').waitFor();

  friend.sendFile('image', 'hills.png', 'image/png', picture);
  const hills = button('View picture').filter({ has: page.locator('img') });
  await hills.waitFor();
  // Its sender isn't told that the message was seen.
  ok(asked.every((url) => !url.includes('who-looks')));

  store.expireAddresses();
  await hills.click();
  await button('View original').click();
  await until(() => countDownloads('/original/') === 1);
  const savedPicture = page.waitForEvent('download');
  await button('Save picture').click();
  deepEqual(readFileSync(await (await savedPicture).path()), picture);
  await page.getByText('Saved to your photos').waitFor();
  await button('Close').click();

  friend.sendFile('video', 'film.webm', 'video/webm', FILM);
  await button('Play video').click();
  await waitForFilm();
  const savedFilm = page.waitForEvent('download');
  await button('Save video').click();
  deepEqual(readFileSync(await (await savedFilm).path()), FILM);
  await page.getByText('Saved to your photos').waitFor();
  await waitForFilm();
  await button('Close').click();

  friend.sendFile('file', '报告.pdf', 'application/pdf', Buffer.from('%PDF-1.4'));
  faults.add({ path: '/im-media/*.pdf/*', delay: 60_000 });
  await button('报告.pdf').click();
  await button('Cancel download').click();
  await button('报告.pdf').waitFor();
  faults.clear();
  await button('报告.pdf').click();
  await waitForOpened(app, 1);
  const downloads = countDownloads('.pdf/original/');
  await page.reload();
  await button('报告.pdf').click();
  await waitForOpened(app, 1);
  equal(countDownloads('.pdf/original/'), downloads);
  // The address that had lapsed.
  deepEqual(
    errors.filter((error) => !error.includes('403')),
    [],
  );
}

async function paintPicture({ context }: AppUnderTest): Promise<Buffer> {
  const painter = await context.newPage();
  await painter.setContent('<body style="background: linear-gradient(45deg, teal, orange)">');
  const picture = await painter.screenshot();
  await painter.close();
  return picture;
}

/** Other apps, of which a browser has none, were asked so often to show a document. */
async function waitForOpened({ page }: AppUnderTest, times: number): Promise<void> {
  await page.waitForFunction((wanted) => {
    const { zantIntents = [] } = globalThis as { zantIntents?: { type: string }[] };
    return zantIntents.filter(({ type }) => type === 'application/pdf').length === wanted;
  }, times);
}
