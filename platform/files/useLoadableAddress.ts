/** What a picture view can load for a file or a web address; a phone's loads either. */
export const useLoadableAddress = (uri: string | undefined): string | undefined => uri;
