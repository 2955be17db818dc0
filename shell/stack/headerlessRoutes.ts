/** These draw their own header, or need none. */
const HEADERLESS_ROUTES = [
  '(tabs)',
  '(wallet)',
  '(welcome)/create-or-import',
  '(home)/scan',
  '(home)/dapp-browser',
  'config/invitation',
  'spark-miner',
  'ucard',
];

export function isHeaderless(routeName: string): boolean {
  return HEADERLESS_ROUTES.includes(routeName) || routeName.startsWith('ticket/');
}
