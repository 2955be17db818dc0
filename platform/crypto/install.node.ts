/** Node brings all of it along. */
export {};
