import type { Page } from 'playwright-core';

export type Authenticator = {
  /** Whether the next prompts recognise the person. */
  recognise(person: boolean): Promise<void>;
};

/** The fingerprint reader of this page's phone: answers passkey prompts by itself. */
export async function addAuthenticator(page: Page): Promise<Authenticator> {
  const browser = await page.context().newCDPSession(page);
  await browser.send('WebAuthn.enable');
  const { authenticatorId } = await browser.send('WebAuthn.addVirtualAuthenticator', {
    options: {
      protocol: 'ctap2',
      transport: 'internal',
      hasResidentKey: true,
      hasUserVerification: true,
      isUserVerified: true,
      automaticPresenceSimulation: true,
    },
  });
  return {
    async recognise(person) {
      await browser.send('WebAuthn.setUserVerified', { authenticatorId, isUserVerified: person });
    },
  };
}
