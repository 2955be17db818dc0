/** Tests carry them by `rtc.node.ts`. */
export { hasNativeRtc, requireNativeRtc } from './nativeRtc.web';
