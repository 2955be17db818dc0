/*
 * Gives findForeignNames snippets as text, which are never run, and expects the names that the
 * engine lacks. The last rows are look-alikes that must yield nothing.
 */
import { findForeignNames } from './findEngineFaults';

test.each([
  ['[2, 1].toSorted()', ['toSorted']],
  ['Object.groupBy(items, kindOf)', ['Object.groupBy']],
  ['await Array.fromAsync(pages)', ['Array.fromAsync']],
  ['map.values().filter(isNew)', ['filter']],
  ['new Intl.Segmenter()', ['Intl.Segmenter']],
  ['new FinalizationRegistry(forget)', ['FinalizationRegistry']],
  ['Object.values().map(String)', []],
  ['map.values().next()', []],
  ['Uint8Array.from([1]), Promise.withResolvers(), items.toReversed()', []],
  ['Notice.groupBy(items)', []],
])('%s uses what the phone lacks: %j', (code, names) => {
  expect(findForeignNames(code)).toEqual(names);
});
