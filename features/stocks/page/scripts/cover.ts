/** Makes an element that lies over the whole page and says what goes on. */
export const COVER = `(({ background, foreground, loading }) => {
  const cover = document.createElement('div');
  cover.setAttribute('role', 'status');
  cover.textContent = loading;
  Object.assign(cover.style, {
    position: 'fixed',
    inset: '0',
    zIndex: '2147483647',
    display: 'flex',
    alignItems: 'center',
    justifyContent: 'center',
    padding: '24px',
    font: '14px/1.5 system-ui, sans-serif',
    textAlign: 'center',
    background,
    color: foreground,
  });
  return cover;
})`;
