export { openAddress as openInAppBrowser } from './openAddress.node';
