import type { AppRun } from './NativeSide';

/** React's own record of a component, as far as it's needed here. */
type Fiber = { pendingProps: object; type: unknown; return: Fiber | null };

/** They are React's, or become others before the view gets them. */
const FOR_REACT = /^(aria-|data-|children$|key$|ref$)/;

/** React drops a property that a view doesn't know, and nobody hears of it. */
export function createPropertyCheck({ specs, report }: AppRun) {
  const known = new Set(specs.viewProperties);
  return (kind: string, instance: unknown): void => {
    const { pendingProps } = instance as Fiber;
    if (typeof pendingProps !== 'object') return;
    for (const [name, value] of Object.entries(pendingProps)) {
      if (value === undefined || known.has(name) || FOR_REACT.test(name)) continue;
      known.add(name);
      const stack = namesAbove(instance as Fiber).map((component) => `    in ${component}`);
      report.add({ message: `No view knows "${name}", given to ${kind}`, stack: stack.join('\n') });
    }
  };
}

function namesAbove(fiber: Fiber): string[] {
  const names: string[] = [];
  for (let above = fiber.return; above; above = above.return) {
    if (typeof above.type === 'function') names.push(above.type.name);
  }
  return names.filter(Boolean);
}
