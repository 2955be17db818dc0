/**
 * Hears the phone's back key until the returned function is called. The newest listener comes first;
 * one that answers true consumes the press, else the others and the app's navigation get it.
 */
export type SubscribeBackKey = (listener: () => boolean) => () => void;
