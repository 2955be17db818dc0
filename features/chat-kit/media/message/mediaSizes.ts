/** Of pictures, films and files in their bubbles, in points. */
export const MAX_MEDIA_WIDTH = 220;
/** As long as anywhere else on a message. */
export const LONG_PRESS_MS = 420;
