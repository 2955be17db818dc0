/** Hears the links that others open in the running app, until the returned function is called. */
export type SubscribeIncomingLinks = (listener: (url: string) => void) => () => void;
