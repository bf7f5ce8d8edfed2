// What a feature adds to the server. Each has one entry, its index.ts, and only server/feature-list.ts knows which there are.
import type { Database } from '#server/store/database.ts';
import type { RecordRules } from '#server/store/kinds.ts';
import type { Routes, Server } from './server.ts';
import type { Source } from './telling.ts';

export interface Feature {
  /** What only a signed-in person reaches. Each route of the office asks for its own right. */
  readonly routes?: readonly Routes[];
  /** What anybody reaches. */
  readonly openRoutes?: readonly Routes[];
  /** Pages and pictures beside the API, by their whole address. */
  readonly pages?: readonly Routes[];
  /** What follows when one of its records changes. */
  readonly records?: RecordRules;
  /** What the clock is to tell people by itself. */
  readonly tells?: readonly Source[];
  /** Does what is due for nobody in particular by this moment, in epoch milliseconds. */
  readonly passes?: (server: Pick<Server, 'db' | 'realtime'>, until: number) => void;
  /** Others see something of these records of a person: their phones hear of a change, too. */
  readonly sharing?: {
    readonly kinds: readonly string[];
    /** What they read again. */
    readonly table: string;
    readonly with: (db: Database, owner: string) => readonly string[];
  };
  /** Runs at each start, before the first question. */
  readonly prepare?: (db: Database) => void;
  /** Runs while the server is there for people; gives what ends it. */
  readonly begins?: (server: Server) => () => void;
}
