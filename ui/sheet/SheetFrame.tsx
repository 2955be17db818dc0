export { AnimatedSheetFrame as SheetFrame } from './AnimatedSheetFrame';
