import type { BrowserContext } from 'playwright-core';

/** The phone's clock is wrong by so many milliseconds. */
export async function setClockAhead(context: BrowserContext, by: number): Promise<void> {
  await context.addInitScript((ahead) => {
    const RealDate = Date;
    const now = () => RealDate.now() + ahead;
    window.Date = new Proxy(RealDate, {
      construct: (target, given) => Reflect.construct(target, given.length ? given : [now()]),
      get: (target, name) => (name === 'now' ? now : Reflect.get(target, name)),
    });
  }, by);
}
