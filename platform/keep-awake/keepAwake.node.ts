/*
 * Keeps tags in a set, so one deactivation undoes repeated activations of a tag.
 */
import type { KeepAwake } from './types';

export const awakeTags = new Set<string>();

export const keepAwake: KeepAwake = {
  activate: async (tag) => {
    awakeTags.add(tag);
  },
  deactivate: async (tag) => {
    awakeTags.delete(tag);
  },
};
