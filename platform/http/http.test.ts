import { httpFetch } from '@/platform/http/http';
import { resetHttp, setHttpHandler } from './http.node';

beforeEach(resetHttp);

test('a pending request ends with its signal', async () => {
  setHttpHandler(() => new Promise(() => undefined));
  const controller = new AbortController();
  const request = httpFetch('https://host.example/', { signal: controller.signal });
  controller.abort();
  await expect(request).rejects.toMatchObject({ name: 'AbortError' });
});

test('a redirect is refused when the caller says so', async () => {
  setHttpHandler(() => new Response(null, { status: 302 }));
  await expect(httpFetch('https://host.example/', { redirect: 'error' })).rejects.toThrow(
    TypeError,
  );
});

test('answers carry their body', async () => {
  setHttpHandler((url) => Response.json({ url }, { status: 201 }));
  const response = await httpFetch('https://host.example/a');
  expect(response.status).toBe(201);
  expect(await response.json()).toEqual({ url: 'https://host.example/a' });
});
