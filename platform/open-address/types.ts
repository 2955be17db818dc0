/** Hands an address to the system: a browser, a mail program, another app. */
export type OpenAddress = (url: string) => Promise<void>;
