import type { SourceMap } from 'node:module';

const IN_BUNDLE = /^\s+at (?:(.*?) \()?.*?index\.android\.bundle:(\d+):(\d+)\)?$/gm;
/** A worklet is evaluated from its text; its name holds the file's and a number. */
const IN_WORKLET = /^\s+at (?:\w+\.)?(\w+(?:Ts|Tsx|Js)\d+) /gm;

/** Of a component only its name is known. */
const IN_COMPONENT = /^\s+in (\w+)$/gm;

const MOST = 8;
/** Lines that a long statement takes. */
const STATEMENT = 20;

/** Finds where in the app's source something happened. */
export class SourcePlaces {
  private readonly lines: readonly string[];

  constructor(
    code: string,
    private readonly readSourceMap: () => SourceMap,
  ) {
    this.lines = code.split('\n');
  }

  /** The app's own places if there are any, else those of its libraries. */
  find(stack: string): string[] {
    const worklets = Array.from(stack.matchAll(IN_WORKLET), ([, name = '']) =>
      this.findBeginning(name, `var ${name} = `),
    );
    const components = Array.from(stack.matchAll(IN_COMPONENT), ([, name = '']) =>
      this.findBeginning(name, `function ${name}(`),
    );
    const places = Array.from(stack.matchAll(IN_BUNDLE), ([, name, line, column]) =>
      this.describe(Number(line), Number(column), name),
    );
    const known = [...worklets, ...components, ...places].filter((place) => place !== null);
    const own = known.filter((place) => !place.includes('node_modules/'));
    return [...new Set(own.length ? own : known)].slice(0, MOST);
  }

  /** The code around the place where a stack begins: what its line says before it, and the rest. */
  readAround(stack: string): [before: string, after: string] {
    const [frame] = stack.matchAll(IN_BUNDLE);
    if (!frame) return ['', ''];
    const [line, column] = [Number(frame[2]) - 1, Number(frame[3]) - 1];
    const text = this.lines.slice(line, line + STATEMENT).join('\n');
    return [text.slice(0, column), text.slice(column)];
  }

  private findBeginning(name: string, definition: string): string | null {
    const line = this.lines.findIndex((text) => text.includes(definition));
    const column = this.lines[line]?.indexOf(definition) ?? -1;
    return column < 0 ? null : this.describe(line + 1, column + 1, name);
  }

  private describe(line: number, column: number, name = ''): string | null {
    const entry = this.readSourceMap().findEntry(line - 1, column - 1);
    if (!('originalSource' in entry)) return null;
    const place = `${entry.originalSource.replace(/^\//, '')}:${entry.originalLine + 1}`;
    return name ? `${name} ${place}` : place;
  }
}
