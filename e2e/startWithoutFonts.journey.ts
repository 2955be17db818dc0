import type { AppUnderTest } from './support/journey';

export const name = 'fonts that never load hold the start up for eight seconds at most';

export async function steps({ page, context }: AppUnderTest): Promise<void> {
  await context.route('**/*.ttf*', () => new Promise(() => {}));
  await page.clock.install();
  await page.goto('/');
  await page.clock.runFor(8_500);
  await page.getByTestId('welcome-create').waitFor();
}
