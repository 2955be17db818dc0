/** Browsers bring all of it along. */
export {};
