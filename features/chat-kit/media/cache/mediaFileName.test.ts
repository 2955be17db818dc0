import { mediaFileName } from './mediaFileName';

const URL = 'https://media.example/files/';
const bytes = (text: string) => new TextEncoder().encode(text).length;

test.each([
  ['../../x', 'video/mp4', 'media-_.._x.mp4'],
  ['report.PDF', 'text/html', 'media-report.PDF'],
  ['...', 'image/png', 'media-attachment.png'],
  [undefined, 'text/html', 'media-attachment.bin'],
])('%s', (name, type, expected) => {
  expect(mediaFileName(name, URL, type)).toBe(expected);
});

test('the longest names fit a phone’s files, and end with a whole character', () => {
  const chinese = mediaFileName(`${'报'.repeat(110)}.pdf`, URL, '');
  expect(chinese).toBe(`media-${'报'.repeat(79)}.pdf`);
  expect(bytes(chinese)).toBeLessThanOrEqual(255);
  expect(mediaFileName(`a${'𠀀'.repeat(130)}`, URL, '')).toBe(`media-a${'𠀀'.repeat(59)}.bin`);
});
