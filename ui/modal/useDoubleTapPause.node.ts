/** Tests press as soon as a dialog is drawn. */
export const useDoubleTapPause = () => false;
