/*
 * Checks how a favourite's kind, extension, MIME type and name follow from its address and its
 * content. The cases cover an address with a usable ending, which wins over the content, an
 * address without one, and a percent sign that can't be decoded.
 */
import { nativeImFavoriteAttachmentDetails } from './attachmentDetails';

test.each([
  ['https://a.example/report%20final.pdf?x=1', '', 'file pdf application/pdf report final.pdf'],
  ['https://a.example/f/1', 'clip.MOV', 'video mov video/quicktime clip.MOV'],
  ['https://a.example/f/1', '', 'file bin application/octet-stream saved'],
  ['https://a.example/f/1', 'notes', 'file bin application/octet-stream notes'],
  ['a/100%.png#x', 'other.pdf', 'image png image/png 100%.png'],
  // No file may end in these letters.
  ['https://a.example/f/1', 'план.план', 'file bin application/octet-stream план.план'],
])('%s with "%s" is %s', (url, content, expected) => {
  const { kind, extension, mimeType, name } = nativeImFavoriteAttachmentDetails(
    url,
    content,
    'saved',
  );
  expect([kind, extension, mimeType, name].join(' ')).toBe(expected);
});
