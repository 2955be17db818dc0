/*
 * Exercises the platform modules in a real browser and prints what each gives and how long it
 * takes. It first writes a short video of a QR code for a fake camera, then launches the browser,
 * serves a page that loads the probe bundle, and runs steps in that page through
 * `globalThis.probe`. Steps build on earlier ones: stored values, granted permissions and the
 * virtual authenticator carry over. A last step after a reload shows which values were kept.
 * Results are printed for reading, not compared with expected ones.
 */
import QR from 'qrcode';
import { launchBrowser } from '../tools/browser';
import { openContext } from '../tools/page';

/**
 * The bundle comes from a development server that must already be running on this machine.
 */
const URL_ =
  'http://localhost:8090/platform/probe.bundle?platform=web&dev=true&hot=false&lazy=true&transform.engine=hermes&transform.routerRoot=app&transform.reactCompiler=true&unstable_transformProfile=hermes-stable';

import { writeFileSync } from 'node:fs';
import { chromium } from 'playwright-core';

const { modules } = QR.create('ethereum:0xcam', {});
{
  // Each module is 12 pixels wide and the code is centred. With 21 modules a side it measures 252
  // pixels, so `ox` is 194 and `oy` is 114.
  const W = 640,
    H = 480,
    S = 12,
    n = modules.size,
    ox = (W - n * S) >> 1,
    oy = (H - n * S) >> 1;
  // One brightness byte per pixel, light everywhere; the loops below darken the QR modules. The
  // light border around the code helps a reader to find it.
  const y = Buffer.alloc(W * H, 235);
  for (let r = 0; r < n; r++)
    for (let c = 0; c < n; c++)
      if (modules.get(r, c))
        for (let i = 0; i < S; i++)
          y.fill(16, (oy + r * S + i) * W + ox + c * S, (oy + r * S + i) * W + ox + (c + 1) * S);
  // Two colour planes of a quarter of the picture each, together half of `W * H`. The middle value
  // 128 leaves the picture grey, without colour.
  const uv = Buffer.alloc((W * H) / 2, 128);
  const f = Buffer.concat([Buffer.from('FRAME\n'), y, uv]);
  // The header's size must match `W` and `H`, or the reader would split the frames in the wrong
  // places. The file has to exist before the fake camera opens it.
  writeFileSync(
    '/tmp/cam.y4m',
    Buffer.concat([Buffer.from('YUV4MPEG2 W640 H480 F10:1 Ip A1:1 C420jpeg\n'), f, f, f]),
  );
}
/**
 * Kept before the replacement below, which would otherwise call itself without end. Binding keeps
 * `this` intact.
 */
const plain = chromium.launch.bind(chromium);
// Adds the camera flags to launches that go through this `chromium` object, so it must be in place
// before `launchBrowser` runs. Callers have to pass `args`, since it is spread.
(chromium as any).launch = (o: any) =>
  plain({
    ...o,
    args: [
      ...o.args,
      '--use-fake-device-for-media-stream',
      '--use-fake-ui-for-media-stream',
      '--use-file-for-fake-video-capture=/tmp/cam.y4m',
    ],
  });
const browser = await launchBrowser();
const context = await openContext(browser);
const page = await context.newPage();
page.on('console', (m) => console.log('  [' + m.type() + ']', m.text().slice(0, 300)));
page.on('pageerror', (e) => console.log('  [pageerror]', e.message));
// The handler connects to no server, so the page's sockets stay silent and the development server
// can't reload the page in mid-run. Like the routes below, it must be set before the page opens.
await page.routeWebSocket(/.*/, () => {});
// The worker's script is read from a file that must have been built beforehand. It carries the
// embedder policy too, because a page under such a policy refuses a worker without it.
await context.route('**/worker.bundle*', (r) =>
  r.fulfill({
    contentType: 'application/javascript',
    headers: {
      'Cross-Origin-Resource-Policy': 'same-origin',
      'Cross-Origin-Embedder-Policy': 'credentialless',
    },
    path: '/tmp/worker.js',
  }),
);
// Both headers together make the page cross-origin isolated, which browsers require for shared
// memory. The bundle's address is escaped because it stands in an HTML attribute.
await page.route('**/probe', (r) =>
  r.fulfill({
    contentType: 'text/html',
    headers: {
      'Cross-Origin-Opener-Policy': 'same-origin',
      'Cross-Origin-Embedder-Policy': 'credentialless',
    },
    body: `<!doctype html><div id=root></div><script src="${URL_.replace(/&/g, '&amp;')}"></script>`,
  }),
);
await page.goto('http://localhost:8090/probe');
// The bundle sets `probe` when it has run, so the steps can rely on it from here on.
await page.waitForFunction(() => (globalThis as any).probe, null, { timeout: 60000 });
/**
 * `fn` is sent to the page as source text: it can't use variables of this script, and whatever it
 * needs comes through `arg`. Argument and result must be serializable. A failure is printed and
 * the run goes on.
 */
const step = async (name: string, fn: any, arg?: any) => {
  const t = Date.now();
  try {
    console.log(name, JSON.stringify(await page.evaluate(fn, arg)), Date.now() - t + 'ms');
  } catch (e: any) {
    console.log(name, 'FAILED', String(e.message).slice(0, 600));
  }
};
const sql = async () => {
  const p = (globalThis as any).probe;
  const db = p.openSqlite('probe.db');
  const out: any = {};
  // Starts from an empty table, so the counts below don't depend on an earlier run.
  await db.run('DROP TABLE IF EXISTS t');
  await db.run('CREATE TABLE t (id INTEGER PRIMARY KEY, name TEXT UNIQUE, b BLOB)');
  out.pragma = await db.rows('PRAGMA table_info(t)').then((r: any) => r.length);
  await db.run('PRAGMA foreign_keys = ON');
  let t = performance.now();
  await db.transaction(async (c: any) => {
    for (let i = 0; i < 1000; i++)
      await c.run('INSERT INTO t (name, b) VALUES (?, ?)', [
        'n' + i,
        new Uint8Array([1, 2, i % 256]),
      ]);
  });
  out.insert1000 = Math.round(performance.now() - t);
  t = performance.now();
  out.count = await db.rows('SELECT COUNT(*), NULL, 1.5 FROM t');
  // The row "n5" was inserted with i = 5, so its blob should read 1, 2, 5.
  out.blob = Array.from((await db.rows('SELECT b FROM t WHERE name = ?', ['n5']))[0][0]);
  // "n1" exists already. Failing twice shows whether the connection still works after the first
  // error, and reports the same one.
  out.unique = await db.run('INSERT INTO t (name) VALUES (?)', ['n1']).catch((e: any) => e.message);
  out.uniqueAgain = await db
    .run('INSERT INTO t (name) VALUES (?)', ['n1'])
    .catch((e: any) => e.message);
  out.missing = await db.rows('SELECT * FROM nope').catch((e: any) => e.message);
  // The delete must be undone when the callback throws, or the count below would lose the 1000
  // rows.
  out.rollback = await db
    .transaction(async (c: any) => {
      await c.run('DELETE FROM t');
      throw new Error('x');
    })
    .catch((e: any) => e.message);
  out.returning = await db.run('INSERT INTO t (name) VALUES (?) RETURNING id', ['r']);
  out.returningRows = await db.rows('INSERT INTO t (name) VALUES (?), (?) RETURNING id', [
    'r2',
    'r3',
  ]);
  // With the 1000 rows back, one from `returning` and two from `returningRows`, this should give
  // 1003.
  out.after = await db.rows('SELECT COUNT(*) FROM t');
  // A hundred different statement texts run between two uses of the same count, which should give
  // the same answer.
  for (let i = 0; i < 100; i++) await db.rows('SELECT ' + i);
  out.again = await db.rows('SELECT COUNT(*) FROM t');
  out.drop = await db.run('ALTER TABLE t ADD COLUMN z TEXT');
  // Three columns before the change, four after it, if the new column is seen.
  out.star = (await db.rows('SELECT * FROM t LIMIT 1'))[0].length;
  // Not dropped here, because the step after the reload counts its rows.
  await db.run('CREATE TABLE IF NOT EXISTS keep (v)');
  await db.run('INSERT INTO keep VALUES (1)');
  out.keep = await db.rows('SELECT COUNT(*) FROM keep');
  return out;
};
await step('sqlite', sql);
const secure = async () => {
  const { secureStore: s } = (globalThis as any).probe;
  const before = await s.get('a:b');
  // Two writes at once, to see that neither loses the other. The key with a colon and the
  // non-ASCII value test the encoding.
  const [x] = await Promise.all([s.set('a:b', 'secret ✓'), s.set('other', '1')]);
  const r = {
    before,
    got: await s.get('a:b'),
    missing: await s.get('zz'),
    prompted: await s.set('bio', 'v', {}).catch((e: any) => e.message),
    ls: JSON.stringify(localStorage),
  };
  // Only "other" is removed; "a:b" has to stay for the step after the reload.
  await s.remove('other');
  return { ...r, removed: await s.get('other') };
};
await step('secure', secure);
await step('kv', () => {
  const k = (globalThis as any).probe.keyValue;
  k.set('x', 'y');
  return [k.get('x'), k.keys(), k.get('q')];
});
await step('crypto', async () => {
  const c = (globalThis as any).probe.platformCrypto;
  const key = c.randomBytes(32),
    iv = c.randomBytes(12);
  const e = await c.aesGcmEncrypt({ key, iv, data: new Uint8Array([1, 2]) });
  const t = performance.now();
  await c.pbkdf2Sha256({ password: key, salt: iv, iterations: 100000, keyLength: 32 });
  return [Array.from(await c.aesGcmDecrypt({ key, iv, data: e })), e.length, performance.now() - t];
});
await step('identity', async () => {
  const i = await (globalThis as any).probe.getDeviceIdentity();
  return [i.publicKey, (await i.signChallenge('x')).length];
});
// Runs before the virtual authenticator is added, so it shows the answers without one.
await step('owner none', async () => {
  const o = (globalThis as any).probe.deviceOwner;
  return [await o.hasBiometrics(), await o.hasOwnerCheck(), await o.authenticate({ title: 't' })];
});
const cdp = await context.newCDPSession(page);
await cdp.send('WebAuthn.enable');
/**
 * Stands for a built-in authenticator that confirms presence and verifies the user by itself, so
 * no prompt blocks the run.
 */
const { authenticatorId } = await cdp.send('WebAuthn.addVirtualAuthenticator', {
  options: {
    protocol: 'ctap2',
    transport: 'internal',
    hasUserVerification: true,
    isUserVerified: true,
    hasResidentKey: true,
    automaticPresenceSimulation: true,
  },
});
// Authenticates twice, as the first call may have to register what the second can reuse.
await step('owner', async () => {
  const o = (globalThis as any).probe.deviceOwner;
  return [
    await o.hasBiometrics(),
    await o.authenticate({ title: 't' }),
    await o.authenticate({ title: 't' }),
  ];
});
await step('bio item', async () => {
  const s = (globalThis as any).probe.secureStore;
  await s.set('bio', 'v', {});
  return s.get('bio', {});
});
// The authenticator stays, but its user now fails verification. The next step reads the "bio" item
// that the step before has written.
await cdp.send('WebAuthn.setUserVerified', { authenticatorId, isUserVerified: false });
await step('owner refused', async () => {
  const { deviceOwner: o, secureStore: s } = (globalThis as any).probe;
  return [
    await o.authenticate({ title: 't' }),
    await s.get('bio', {}).catch((e: any) => e.message),
  ];
});
await step('info', () => {
  const p = (globalThis as any).probe;
  return {
    ...p.appInfo,
    app: p.appState.current(),
    trust: p.deviceTrust,
    diag: p.deviceDiagnostics,
  };
});
// Granted before the steps that need them, so no browser question interrupts those.
await context.grantPermissions(['clipboard-read', 'clipboard-write', 'notifications', 'camera']);
await step('clipboard', async () => {
  const c = (globalThis as any).probe.clipboard;
  await c.write('hello');
  return c.read();
});
await step('alert', () => {
  const p = (globalThis as any).probe;
  // Kept on the page's global object, so the next step can tell which handler Escape has called.
  (globalThis as any).pressed = [];
  p.showSystemAlert('Permission required', 'Open the settings to allow notifications.', [
    { text: 'Cancel', style: 'cancel', onPress: () => (globalThis as any).pressed.push('cancel') },
    { text: 'Settings', onPress: () => (globalThis as any).pressed.push('settings') },
  ]);
});
await page.screenshot({ path: '/tmp/alert.png' });
await page.keyboard.press('Escape');
await step('alert again', () => {
  (globalThis as any).probe.showSystemAlert('Only title');
  return (globalThis as any).pressed;
});
// Outside `step`, so a missing button ends the run instead of being printed as a failure.
await page.getByRole('button', { name: 'OK' }).click();
await step('notifications', async () => {
  const n = (globalThis as any).probe.notifications;
  const r: any = [await n.permission()];
  // Set before `show`: a visible page gets no notification without a decision that allows the
  // banner.
  n.setPresentation(async () => ({ shouldShowBanner: true }));
  await n.show({ id: 'a', title: 't', body: 'b', data: { x: 1 }, channelId: 'c', sound: false });
  r.push(await n.shown());
  await n.dismiss('a');
  return r;
});
/**
 * Made here and handed over as an argument. Its text differs from the camera's, so the two results
 * can't be confused.
 */
const qr = await QR.toDataURL('ethereum:0xabc', { width: 300 });
await step('scan image', (uri: string) => (globalThis as any).probe.scanQrFromImage(uri), qr);
await step('camera permission', async () => [
  await (globalThis as any).probe.cameraPermission.read(),
  await (globalThis as any).probe.cameraPermission.request(),
]);
await step('camera view', async () => {
  const p = (globalThis as any).probe;
  const root = p.createRoot(document.getElementById('root'));
  root.render(
    p.createElement(p.CameraView, {
      onScan: (c: any) => {
        (globalThis as any).seen = c;
      },
      style: { width: 200, height: 200 },
    }),
  );
  // Gives the video time to start and the scanner time to report. If nothing was seen by then, the
  // last entry prints as null.
  await new Promise((r) => setTimeout(r, 800));
  const v = document.querySelector('video')!;
  return [v.videoWidth, v.readyState, (globalThis as any).seen];
});
await step('capture', async () => {
  const p = (globalThis as any).probe;
  const el = document.createElement('div');
  el.textContent = 'Hello';
  el.style.cssText = 'width:100px;height:50px;background:white';
  document.body.append(el);
  return (await p.media.captureView({ current: el })).slice(0, 40);
});
await step('http', async () => {
  const h = (globalThis as any).probe.httpFetch;
  const r = await h('/status');
  return [r.status, await r.text()];
});
// Clears the page's variables but not its storage, and the routes still apply.
await page.reload();
await page.waitForFunction(() => (globalThis as any).probe, null, { timeout: 60000 });
// Should repeat the secret, "y" and the public key printed earlier, and find the row in `keep`.
await step('after reload', async () => {
  const p = (globalThis as any).probe;
  return [
    await p.secureStore.get('a:b'),
    p.keyValue.get('x'),
    (await p.getDeviceIdentity()).publicKey,
    await p.openSqlite('probe.db').rows('SELECT COUNT(*) FROM keep'),
  ];
});
await browser.close();
