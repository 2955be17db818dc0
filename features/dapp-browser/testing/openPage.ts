import { JSDOM, VirtualConsole } from 'jsdom';

interface PostedMessage {
  type: string;
  id: string;
  payload: { method: string; params: unknown };
}

/** A page as the phone's web view shows it. Its timers run only when the test says so. */
export function openPage(url: string) {
  const posted: PostedMessage[] = [];
  const timers = new Map<number, { run: () => void; delay: number }>();
  const { window } = new JSDOM('<!doctype html><html><body></body></html>', {
    url,
    runScripts: 'outside-only',
    virtualConsole: new VirtualConsole(),
  });
  Object.assign(window, {
    ReactNativeWebView: { postMessage: (text: string) => posted.push(JSON.parse(text)) },
    setTimeout: (run: () => void, delay: number) =>
      timers.set(timers.size + 1, { run, delay }).size,
    clearTimeout: (id: number) => timers.delete(id),
  });
  const run = (script: string): unknown => window.eval(script);
  return {
    posted,
    /** What `injectJavaScript` does, and the page itself. */
    run,
    /** Scripts for new documents come as one text in a function. */
    begin: (script: string) => run(`(function() {\n${script};\n})();`),
    passTime: (milliseconds: number) => {
      for (const [id, timer] of [...timers]) {
        if (timer.delay <= milliseconds && timers.delete(id)) timer.run();
      }
    },
  };
}

export type OpenedPage = ReturnType<typeof openPage>;
