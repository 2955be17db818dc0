/** Calls a function that is given as text; several of these can stand in one script. */
export function callScript(script: string, input: object): string {
  return `;${script}(${JSON.stringify(input)});true;`;
}
