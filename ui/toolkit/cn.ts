import { type ClassValue, clsx } from 'clsx';
import { extendTailwindMerge } from 'tailwind-merge';

const mergeClasses = extendTailwindMerge({
  extend: {
    classGroups: { 'font-size': [{ text: ['2xs'] }], 'font-family': ['font-body', 'font-heading'] },
  },
});

/** Joins class lists; of two classes that set the same property, the later one wins. */
export function cn(...classes: ClassValue[]): string {
  return mergeClasses(clsx(classes));
}
