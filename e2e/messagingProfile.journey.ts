import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { until } from './support/until';
import { createWallet } from './support/wallet';

export const name = 'people change their name and picture, and show and scan codes';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors, open } = app;
  const { people } = standin.messaging;
  const button = (label: string | RegExp) => page.getByRole('button', { name: label });
  /** What the system's picker gives after the press. */
  const choose = async (label: string, buffer: Buffer) => {
    const chooser = page.waitForEvent('filechooser');
    await button(label).click();
    await (await chooser).setFiles({ name: 'picture.png', mimeType: 'image/png', buffer });
  };

  await createWallet(app);
  const me = await openMessages(app);
  await open('/config');
  await button('My profile').first().click();
  await button('Edit Name').click();
  await page.getByRole('textbox', { name: 'Name' }).fill('  Nora ');
  await button('Save').click();
  await button('Edit Name').waitFor();
  equal(me.nickname, 'Nora');

  await button('My QR code').click();
  await button(`Copy UID: ${me.publicUid}`).waitFor();
  const download = page.waitForEvent('download');
  await button('Save picture').click();
  const code = await readAll(await (await download).createReadStream());
  await page.goBack();

  await choose('Change picture', code);
  await button('Save').click();
  await until(() => me.portraitUri !== '');
  await button('Save').waitFor({ state: 'hidden' });

  // The scanner is messaging's: the way back leads to its tabs, not to a second copy of the wallet's.
  await open('/config');
  await button('My profile').first().click();
  await button('My QR code').click();
  await button('Scan').last().click();
  await page.waitForURL((url) => url.pathname === '/im/scan');
  await button('Back').last().click();
  await page.waitForURL((url) => url.pathname === '/im');

  // Somebody else's code is needed only where it leads: the user's own opens their own profile.
  await open('/im/scan');
  await choose('Photos', code);
  await page.waitForURL(`**/im/social/user/${me.userId}`);
  await page.getByText('Nora').first().waitFor();

  const ana = people.add('Ana Costa');
  standin.faults.add({ path: '*/social/qr-user', status: 503, times: 1 });
  await open(`/im/social/qr-user?uid=${ana.publicUid}`);
  await button('Try again').click();
  await page.getByText('Ana Costa').first().waitFor();
  deepEqual(
    errors.filter((error) => !error.includes('503')),
    [],
  );
}

async function readAll(stream: NodeJS.ReadableStream): Promise<Buffer> {
  const chunks: Buffer[] = [];
  for await (const chunk of stream) chunks.push(Buffer.from(chunk));
  return Buffer.concat(chunks);
}
