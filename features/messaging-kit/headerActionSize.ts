import { MIN_TOUCH_TARGET_SIZE } from '@/ui/theme/layout';

/** A button in the header of messaging's home pages. */
export const APP_HEADER_ACTION_SIZE = MIN_TOUCH_TARGET_SIZE;
/** Between the last of them and the edge. */
export const APP_HEADER_ACTION_INSET = 9;
