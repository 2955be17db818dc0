/**
 * While developing, a site "https://a.example" is served at "http://a.example.localhost". The
 * script of its pages uses these patterns, too.
 */
export const PUBLIC_SITE = /^http(s?):\/\/([\w.-]+\.example)(?::\d+)?(?=[/?#]|$)/i;
export const LOCAL_SITE = /^http:\/\/([\w.-]+\.example)(\.http)?\.localhost(?::\d+)?(?=[/?#]|$)/i;
const PUBLIC_SOCKET = /^wss:\/\/([\w.-]+\.example)(?::\d+)?(?=[/?#]|$)/i;

/** Browsers lead any such name to this machine and keep each site's storage apart. */
export function localSiteAddress(url: string, port: string): string {
  return url
    .replace(
      PUBLIC_SITE,
      (_, secure: string, host: string) =>
        `http://${host}${secure ? '' : '.http'}.localhost:${port}`,
    )
    .replace(PUBLIC_SOCKET, (_, host: string) => `ws://${host}.localhost:${port}`);
}

export function publicSiteAddress(url: string): string {
  return url.replace(
    LOCAL_SITE,
    (_, host: string, plain: string | undefined) => `http${plain ? '' : 's'}://${host}`,
  );
}
