/** A phone reaches every site by its own address. */
export const toLocalAddress = (url: string): string => url;
export const toPublicAddress = (url: string): string => url;
