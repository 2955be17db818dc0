/** What takes the key: a page, or what lies above all pages. */
export type BackKeyPlace = 'page' | 'above pages';

/**
 * Hears the phone's back key until the returned function is called. What lies above all pages comes before
 * them, however old it is; within either the newest listener comes first. One that answers true consumes the
 * press, else the others and the app's navigation get it.
 */
export type SubscribeBackKey = (listener: () => boolean, place?: BackKeyPlace) => () => void;
