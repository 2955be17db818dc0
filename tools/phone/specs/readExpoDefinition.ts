/*
 * Reads an Expo module's Kotlin definition as text and lists its functions, properties, events,
 * classes and views. One pass goes over the definition's calls in order, while a stack of blocks
 * tells which class, view or module each call belongs to. Names held in constants and functions
 * given by reference are looked up in the text of the whole package. It relies on the calls coming
 * in source order, since a block is left as soon as a match lies beyond its end.
 */
import { findClosing, splitList } from './sourceText';
import type { ExpoDefinition, ExpoModuleSpec } from './types';

/**
 * A match ends with the opening bracket or brace, and its position is worked out from that last
 * character.
 */
const CALL =
  /\b(Name|Async|AsyncFunction|Function|SuspendFunction|StaticFunction|StaticAsyncFunction|Property|Constant|Constants|Events|Class|View|Prop|Constructor)\s*(?:<[^(){}]*>)?\s*([({])/g;

/** A stretch of the source that defines the module, one of its classes or one of its views. */
type Block = { end: number; into: ExpoDefinition; owner?: string };

/** Follows a definition in its first file, and what it names elsewhere in its package. */
export function readDefinition(file: string, everything: string): ExpoModuleSpec {
  const begin = file.indexOf('{', file.search(/\bModuleDefinition\s*\{/));
  const source = file.slice(begin, findClosing(file, begin));
  const module: ExpoModuleSpec = { ...emptyDefinition(), classes: {}, views: {} };
  // The innermost block is last. The module itself ends with the source, so it stays at the bottom
  // of the stack.
  const blocks: Block[] = [{ end: source.length, into: module }];

  for (const match of source.matchAll(CALL)) {
    const [call, word = '', opening] = match;
    // Leaves every class or view that closed before this call. Without it, a function after a
    // class would be filed under that class.
    while (match.index > (blocks.at(-1)?.end ?? source.length)) blocks.pop();
    const { into, owner } = blocks.at(-1) ?? { into: module, owner: undefined };
    const open = match.index + call.length - 1;
    if (word === 'Constants') {
      const block = source.indexOf('{', opening === '{' ? open : findClosing(source, open));
      const text = source.slice(open, findClosing(source, block));
      // Constants are read as pairs, so "name" to value gives "name".
      into.properties.push(...Array.from(text.matchAll(/"(\w+)" to/g), ([, name = '']) => name));
      continue;
    }
    if (word === 'Constructor') {
      const from = opening === '{' ? open : findClosing(source, open) + 1;
      // A constructor has no name argument, so only its block can tell the parameters.
      into.constructorParams = readParameters(source.slice(from), [], everything);
      continue;
    }
    // Of the remaining calls, those that open with a brace carry no name and define nothing to
    // list.
    if (opening === '{') continue;
    const close = findClosing(source, open);
    const args = splitList(source.slice(open + 1, close));
    const [first] = args;
    if (!first) continue;
    const name = readText(first, everything);
    if (word === 'Name') into.name = name;
    else if (word === 'Events') {
      into.events.push(...args.map((text) => readText(text, everything)));
    } else if (word === 'Class' || word === 'View') {
      const type = args.map((text) => /(\w+)::class/.exec(text)?.[1]).find(Boolean);
      const block = emptyDefinition();
      const title = args.find((text) => text.startsWith('"'));
      const list = word === 'Class' ? module.classes : module.views;
      // A quoted title comes before the class name: Class("File", FileHandle::class) is filed
      // under "File", while its owner is FileHandle. View(FilmView::class) is filed under
      // "FilmView".
      list[title ? readText(title, everything) : (type ?? name)] = block;
      const end = findClosing(source, source.indexOf('{', close));
      // Without a ::class argument the owner comes from the type in angle brackets, if there is
      // one.
      blocks.push({ end, into: block, owner: type ?? /<(\w+)/.exec(call)?.[1] });
    } else if (word.endsWith('Function')) {
      const isStatic = word.startsWith('Static');
      const params = readParameters(source.slice(close + 1), args, everything);
      // Its object comes first, which the caller doesn't pass.
      if (owner && !isStatic && params?.[0] === owner) params.shift();
      // Async holds for AsyncFunction, StaticAsyncFunction and SuspendFunction.
      into.functions[name] = { params, isStatic, isAsync: /Async|Suspend/.test(word) };
    } else into.properties.push(name);
  }
  return module;
}

const emptyDefinition = (): ExpoDefinition => ({ functions: {}, properties: [], events: [] });

/** A text, or the constant that holds it. */
function readText(expression: string, everything: string): string {
  const literal = /^"([^"]*)"$/.exec(expression);
  if (literal?.[1] !== undefined) return literal[1];
  // Only the part after the last dot is searched for, so Events.CHANGE looks up a val named
  // CHANGE. If no text is found, the name itself is returned, and an expression that isn't a plain
  // name comes back unchanged.
  const name = expression.split('.').at(-1) ?? '';
  if (!/^\w+$/.test(name)) return expression;
  return new RegExp(`val ${name}\\b[^=\\n]*=\\s*"([^"]*)"`).exec(everything)?.[1] ?? name;
}

/** The types that a caller passes to the function whose body follows; null when they can't be told. */
function readParameters(rest: string, args: string[], everything: string): string[] | null {
  // The first argument is the function's name, so a reference such as ::open can only come after
  // it. When there is one, its declaration is read instead of a block.
  const reference = args.slice(1).map((text) => /::(\w+)$/.exec(text)?.[1]);
  const named = reference.find(Boolean);
  const list = named ? listOfFunction(named, everything) : listOfBlock(rest);
  return (
    list
      ?.map((parameter) => parameter.replace(/^(?:@\w+\s*)?\w+\s*:\s*/, '').replace(/=.*/s, ''))
      .map((type) => type.trim())
      .filter((type) => type && type !== 'Promise') ?? null
  );
}

function listOfFunction(name: string, everything: string): string[] | null {
  const start = new RegExp(`fun ${name}\\s*\\(`).exec(everything);
  if (!start) return null;
  const open = start.index + start[0].length - 1;
  return splitList(everything.slice(open + 1, findClosing(everything, open)));
}

function listOfBlock(rest: string): string[] | null {
  const open = /^\s*(?:Coroutine\s*)?(?:@\w+\s*)?\{/.exec(rest)?.[0];
  // No block means that the parameters can't be told, which is null. An empty list means that
  // there are none.
  if (!open) return null;
  const arrow = rest.indexOf('->');
  const list = arrow < 0 ? [] : splitList(rest.slice(open.length, arrow));
  // The first arrow may belong to something inside the body. Then the text before it doesn't look
  // like "uri: String", and the function counts as having no parameters.
  return list.every((item) => /^\w+\s*:\s*[\w.<>?,\s*]+$/.test(item)) ? list : [];
}
