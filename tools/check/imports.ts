/**
 * Holds the rules of ARCHITECTURE.md about who may import whom, that pages load their texts,
 * that no name is used which the phone's engine lacks, and that what is exported has a user; part of
 * npm run check.
 */
import { print } from '../print';
import { findCycles } from './findCycles';
import { findEngineFaults } from './findEngineFaults';
import { findTextFaults } from './findTextFaults';
import { findUnused } from './findUnused';
import { findImportFault, findLayoutFault, findPackageFault, isTest, roomOf } from './importRules';
import { KEPT_INTERFACES } from './keptInterfaces';
import { type Module, readModules } from './readModules';

/**
 * One pass over the modules gathers the faults of single imports and fills two graphs, of modules
 * and of rooms. Circles can be looked for only after the pass, when both graphs are whole.
 */
function findFaults(modules: ReadonlyMap<string, Module>): string[] {
  const faults: (string | null)[] = [];
  const importsOfModule = new Map<string, string[]>();
  const importsOfRoom = new Map<string, string[]>();
  for (const [path, { packages, imports }] of modules) {
    // Under app/ the name index belongs to a page, so it is allowed there.
    if (/(^|\/)index\.tsx?$/.test(path) && !/(^|\/)app\//.test(path)) {
      faults.push(`${path}: import modules by their own names, without an index`);
    }
    faults.push(...packages.map((name) => findPackageFault(path, name)));
    faults.push(...imports.map((imported) => findImportFault(path, imported.path)));
    const loadedWith = imports.filter(({ loaded }) => loaded === 'with');
    faults.push(...loadedWith.map((imported) => findLayoutFault(path, imported.path)));
    // A name can stand for a module and its .web twin. When the twin imports that name, its own
    // path is among the results, and would look like a circle of one.
    const others = imports.map((imported) => imported.path).filter((other) => other !== path);
    const room = roomOf(path);
    if (room) {
      const rooms = others.flatMap((other) => roomOf(other) ?? []);
      const known = importsOfRoom.get(room) ?? [];
      const needed = rooms.filter((other) => other !== room);
      // Many modules share a room, so each adds to what the others found; imports within the room
      // don't count.
      importsOfRoom.set(room, [...new Set([...known, ...needed])]);
    }
    // Tests stay out of the graph of modules, though what they import still counts for their room.
    if (!isTest(path)) importsOfModule.set(path, others);
  }
  for (const cycle of [...findCycles(importsOfRoom), ...findCycles(importsOfModule)]) {
    faults.push(
      `${cycle.join(' → ')}: a circle; move what they share into a module of its own, below them`,
    );
  }
  return [
    ...faults.filter((fault) => fault !== null),
    ...findTextFaults(modules),
    ...findEngineFaults(modules),
    ...findUnused(modules, KEPT_INTERFACES),
  ];
}

const faults = findFaults(readModules());
for (const fault of faults) print(fault);
print(faults.length ? `${faults.length} faults to mend` : 'All modules are in order');
// Setting the code instead of calling process.exit() lets the printed faults get out first.
process.exitCode = faults.length ? 1 : 0;
