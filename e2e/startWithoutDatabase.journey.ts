import type { AppUnderTest } from './support/journey';

export const name = 'a database that fails or comes late never leaves the user stuck';

const ENGINE = '**/*.wasm';

export async function steps({ page, context, open }: AppUnderTest): Promise<void> {
  // A page that was left in the middle of its work goes on holding the database for a moment.
  const left = await context.newPage();
  await left.goto('/');
  await left.waitForURL('**/create-or-import');
  await page.goto('/');
  await page.getByText('Getting your wallet ready').waitFor();
  await left.close();
  await page.waitForURL('**/create-or-import');

  await context.route(ENGINE, (route) => route.abort());
  await open();
  await page.getByText('APP-ROOT-001').waitFor();
  await context.unroute(ENGINE);
  await page.getByRole('button', { name: 'Try again' }).click();
  await page.waitForURL('**/create-or-import');

  // The engine loads longer than the app is willing to wait in silence.
  const held: (() => void)[] = [];
  await context.route(ENGINE, async (route) => {
    await new Promise<void>((release) => held.push(release));
    await route.continue();
  });
  await page.clock.install();
  await page.goto('/');
  await page.getByText('Getting your wallet ready').waitFor();
  await page.clock.runFor(31_000);
  await page.getByText('APP-ROOT-001').waitFor();
  for (const release of held) release();
  await page.waitForURL('**/create-or-import');
}
