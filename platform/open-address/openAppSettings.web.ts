/** A browser keeps the settings of a page behind its address bar, out of reach of the page. */
export const openAppSettings = async (): Promise<void> => {};
