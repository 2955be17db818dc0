/** A browser keeps its pictures by itself. */
export async function emptyPictureCache(): Promise<void> {}
