import type { Context } from 'react';
import { FontScaleContext, FontSizeOffsetContext, FontWeightContext } from '@/ui/text/fontContexts';
import { ThemeContext } from '@/ui/theme/themeContext';

const carried: Context<unknown>[] = [];

/** Read by each layer where it is opened, and given to what it draws. */
export const carriedContexts: readonly Context<unknown>[] = carried;

/**
 * Lets dialogs and sheets read a context of the screen that opens them. To be called while modules
 * load: another context would rebuild what is open.
 */
export function carryIntoLayers<T>(context: Context<T>): void {
  carried.push(context as Context<unknown>);
}

carryIntoLayers(ThemeContext);
carryIntoLayers(FontScaleContext);
carryIntoLayers(FontWeightContext);
carryIntoLayers(FontSizeOffsetContext);
