export { openAddress as openInAppBrowser } from './openAddress.web';
