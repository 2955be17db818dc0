import type { StandinRequest } from '../../http';
import type { Person } from '../people/People';

/** A path part "*" in a route's name stands for any text and is handed on, decoded. */
export type Route = (person: Person, request: StandinRequest, ...parts: string[]) => unknown;
export type Routes = Record<string, Route>;
