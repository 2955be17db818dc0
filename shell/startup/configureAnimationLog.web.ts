/** The start in the browser does without the animation library, which logs in development alone. */
export function configureAnimationLog(): void {}
