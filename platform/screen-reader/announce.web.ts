/** Readers notice only what changes in a region that they know already. */
const REGION_SETTLES_MS = 100;
const SPOKEN_MS = 5000;

let region: HTMLElement | null = null;

/** Screen readers say this as soon as they have finished what they are reading. */
export function announce(text: string): void {
  region ??= createRegion();
  const line = document.createElement('div');
  line.textContent = text;
  setTimeout(() => region?.append(line), REGION_SETTLES_MS);
  setTimeout(() => line.remove(), REGION_SETTLES_MS + SPOKEN_MS);
}

/** Its root is closed: whatever looks for a text on the page finds only the one that is seen. */
function createRegion(): HTMLElement {
  const host = document.createElement('div');
  host.style.cssText = 'position:fixed;width:1px;height:1px;overflow:hidden;clip-path:inset(50%)';
  const created = document.createElement('div');
  created.ariaLive = 'polite';
  host.attachShadow({ mode: 'closed' }).append(created);
  document.body.append(host);
  return created;
}
